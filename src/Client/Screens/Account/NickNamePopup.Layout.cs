/*
 * Lays out the name popup as a white card with three characters looking over its upper edge. Build
 * creates the buttons and arranges them with the input field and labels, and Created attaches the
 * handlers afterwards, so Build must have assigned the button fields by then. The figures join the
 * window before the card, which therefore covers their lower ends.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class NickNamePopup
{
    const float Width = 1020;
    const float Height = 468;
    const float Radius = 52;
    const float Padding = 64;
    const float InnerWidth = Width - 2 * Padding;
    const float DiceIconSize = 48;
    const float CardTop = 24;

    /// <summary>Height of the part of each star that is hidden behind the card.</summary>
    const float HiddenHeight = 40;

    /// <summary>
    /// The stars who look over the upper edge of the card, from back to front: character ID, horizontal center, height
    /// above the card, and width.
    /// </summary>
    static readonly (int Star, float X, float HeightAboveCard, float Width)[] stars =
    [
        (2, -277, 380, 410),
        (5, 277, 380, 410),
        (1, 0, 446, 450),
    ];

    /// <summary>
    /// Leaves room for the square dice button and the gap of 20 in their row, so that both together
    /// fill InnerWidth. A change to that gap in Build must be repeated here.
    /// </summary>
    readonly InputField nameInput = Input(InnerWidth - Theme.Controls.LargeInputHeight - 20, "", MaxNameLength).Large();
    readonly Label titleLabel = Title("");
    readonly Label infoLabel = SmallText("");
    readonly IconLabel ticketLabel = PriceTag("ticket", Theme.Pink, "");
    VL2ButtonDirection randomButton = null!;
    VL2ButtonDirection okButton = null!;
    VL2ButtonDirection closeButton = null!;

    protected override void Build()
    {
        const float buttonSize = Theme.Controls.LargeInputHeight;
        randomButton = new VL2ButtonDirection(
            "",
            ButtonStyles.Plain,
            buttonSize,
            buttonSize,
            "dice",
            DiceIconSize
        ).WithSound(eSoundList.SFX_Com_Btn);
        okButton = Button("COMMON_TEXT_OK".UiLocalize(), ButtonStyles.Primary, 440, Theme.Buttons.MainHeight);
        okButton.Label.Size = Theme.Buttons.MainFontSize;
        infoLabel.Text = "NICKNAME_HINT".UiLocalize();

        // Positions refer to centers, with y pointing up. The center is at 24 - 468 / 2 = -210,
        // which puts the upper edge at -210 + 234 = 24, the value of CardTop.
        var card = Column(
                28,
                titleLabel,
                Column(
                        16,
                        Row(20, nameInput, randomButton),
                        Row(0, infoLabel).Padded(Theme.Controls.LargeInputPadding, 0, 0, 0)
                    )
                    .AlignStart(),
                okButton
            )
            .Sized(Width, Height)
            .WithBackground(new(0, 0, SKColors.White, Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .At(0, CardTop - Height / 2);
        closeButton = CloseButton(card);

        var window = new Widget();
        foreach (var (star, x, heightAboveCard, width) in stars)
        {
            // For star 2, this is 380 + 40 = 420, so its center is at 24 + 380 - 210 = 194. It
            // reaches from 404 down to -16, which is 40 below the card's upper edge. The source
            // rectangle takes the full width of the portrait and only as much height as fits 420 /
            // 410, so the picture is cropped rather than stretched.
            float visibleHeight = heightAboveCard + HiddenHeight;
            float visibleHeightToWidth = visibleHeight / width;
            var figure = new Image
            {
                Width = width,
                Height = visibleHeight,
                SourceRect = SKRect.Create(1, visibleHeightToWidth / StarPortrait.HeightToWidth),
            }.At(x, CardTop + heightAboveCard - visibleHeight / 2);
            VL2Util.SetCharacterFullImage(figure, star, costume: null);
            window.With(figure);
        }
        card.With(ticketLabel.AnchoredInParent(left: Theme.Popups.CloseMargin, top: Theme.Popups.CloseMargin));
        SetContent(window.With(card));
    }
}
