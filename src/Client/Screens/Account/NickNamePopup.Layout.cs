using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class NickNamePopup
{
    const float Width = 1020;
    const float Height = 468;
    const float Radius = 52;
    const float Side = 64;
    const float Inside = Width - 2 * Side;
    const float DiceIcon = 48;
    const float CardTop = 24;
    const float Behind = 40;
    const float FigureHeight = 2.25f; // of a figure, for each unit of its width

    /// <summary>
    /// They look over the card's edge, the one in front last: who, where her middle is, how far her head rises above
    /// the card, and how wide she is.
    /// </summary>
    static readonly (int Star, float X, float Up, float Width)[] company =
    [
        (2, -277, 380, 410),
        (5, 277, 380, 410),
        (1, 0, 446, 450),
    ];

    readonly InputField nameInput = Input(Inside - Theme.Controls.LargeInputHeight - 20, "", LongestName).Large();
    readonly Label titleLabel = Title("");
    readonly Label infoLabel = Small("");
    readonly Mark ticketMark = Pill("ticket", Theme.Pink, "");
    VL2ButtonDirection randomButton = null!;
    VL2ButtonDirection okButton = null!;
    VL2ButtonDirection closeButton = null!;

    protected override void Build()
    {
        const float round = Theme.Controls.LargeInputHeight;
        randomButton = new VL2ButtonDirection("", Look.Plain, round, round, "dice", DiceIcon).Sounding(
            eSoundList.SFX_Com_Btn
        );
        okButton = Button("COMMON_TEXT_OK".UiLocalize(), Look.Go, 440, Theme.Buttons.MainHeight);
        okButton.Label.Size = Theme.Buttons.MainText;
        infoLabel.Text = "NICKNAME_HINT".UiLocalize();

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
            .On(new(0, 0, SKColors.White, Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .At(0, CardTop - Height / 2);
        closeButton = CloseButton(card);

        var window = new Widget();
        foreach (var (star, x, up, width) in company)
        {
            float shown = up + Behind;
            var figure = new Image
            {
                Width = width,
                Height = shown,
                Part = SKRect.Create(1, shown / width / FigureHeight),
            }.At(x, CardTop + up - shown / 2);
            VL2Util.SetCharacterFullImage(figure, star, costume: null);
            window.With(figure);
        }
        card.With(ticketMark.Inside(Theme.Popups.CloseMargin, Theme.Popups.CloseMargin));
        Dress(window.With(card));
    }
}
