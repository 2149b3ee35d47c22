using Orrik.Host;

namespace Velmora;

/// <summary>Shows and hides objects with buttons. The same button can control several objects.</summary>
public sealed class ZQDUMMY_BtnPopupTEST : Component
{
    public sealed record Inputs(SceneObject PopupObj, VL2ButtonDirection OpenBtn, VL2ButtonDirection CloseBtn);

    public List<Inputs> inputs { get; } = [];

    public void OnClick(SceneObject buttonObject)
    {
        var pressed = buttonObject.Get<VL2ButtonDirection>();
        if (pressed == null)
            return;
        foreach (var input in inputs)
            if (pressed == input.OpenBtn || pressed == input.CloseBtn)
                input.PopupObj.Active = pressed == input.OpenBtn;
    }
}
