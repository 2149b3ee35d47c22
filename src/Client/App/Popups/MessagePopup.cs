using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A popup that says something and tells by which button it was answered.</summary>
public abstract class MessagePopup<TResult> : Popup
    where TResult : struct, Enum
{
    Action? openAction;

    protected Action<TResult>? onResultCallback { get; set; }
    protected TResult selectedResult { get; set; }

    /// <summary>Told when it opens.</summary>
    public void SetOpenListener(Action? action) => openAction = action;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        openAction?.Invoke();
    }

    protected override void OnClose() => onResultCallback?.Invoke(selectedResult);

    /// <summary>The first answer counts.</summary>
    protected void SetResult(TResult result)
    {
        if (IsClosing)
            return;
        selectedResult = result;
        Close();
    }

    /// <summary>
    /// The label, and with it the box, grows with its text up to this height; from there on the text shrinks.
    /// </summary>
    protected static void SetText(Label? label, string text, float maxHeight)
    {
        if (label == null)
            return;
        label.Text = text;
        label.SetActive(text != "");
        (label.Width, label.Overflow) = (ContentWidth, Overflow.GrowVertically);
        if (label.TextSize.Height > maxHeight)
            (label.Height, label.Overflow) = (maxHeight, Overflow.Shrink);
    }
}
