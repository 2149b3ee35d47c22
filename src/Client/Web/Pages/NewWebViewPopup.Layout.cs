using Orrik.Host;

namespace Velmora;

partial class NewWebViewPopup
{
    readonly Label titleLabel = Title("");
    readonly Label addressLabel = new("") { Size = Theme.Text.Message, Bold = false, Width = InnerWidth, Height = Theme.Text.MessageLine, Overflow = Overflow.Shrink, Color = Theme.SoftInk };
    readonly VL2ButtonDirection openButton = Button("Open", Look.Go, Theme.Popups.ButtonWidth).Localized("WEB_PAGE_OPEN");
    VL2ButtonDirection closeButton = null!;

    protected override void Build()
    {
        var card = PopupCard("info", Column(TextDown, titleLabel, addressLabel), openButton);
        card.Gap = ButtonsDown;
        closeButton = CloseButton(card);
        Dress(card);
    }
}
