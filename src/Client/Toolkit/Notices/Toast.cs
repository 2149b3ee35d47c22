using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Short messages over every screen: several at once in the middle, and one after another at the bottom.</summary>
public sealed partial class Toast : Component
{
    static Toast? instance;

    public static Toast Instance => instance is { Alive: true } ? instance : instance = Template.Create<Toast>(GameHost.Current!.Ui);

    public void ShowMiddleToast(string message) => ShowMiddleToast(new ToastContext { Message = message });
    public void ShowMiddleToast(ToastContext context) => Debug.Log(context.Message);

    public void ShowBottomToast(string title, string message) => ShowBottomToast(new BottomToastContext { Title = title, Message = message });
    public void ShowBottomToast(BottomToastContext context) => Debug.Log(context.Message);
}
