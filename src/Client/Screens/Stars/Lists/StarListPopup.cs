using Orrik.Host;

namespace Velmora;

/// <summary>Lets the player pick one of her stars.</summary>
[LoadingBlockDefinition(typeof(StarListPopupLoadingBlock))]
public sealed partial class StarListPopup : DataPopup
{
    public enum OpenType { RepresentiveChar, Tour, Combination }

    protected override void Build()
    {
        var window = PopupCard("star");
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() { }
    protected override void OnClose() { }
}
