using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarRoomSceneStarAwakenPage
{
    const float BeforeX = 560;
    const float AfterX = 1330;
    const float BeforeWidth = 430;
    const float AfterWidth = 500;
    const float SlashX = 930;
    const float SlashWidth = 190;
    const float SlashTilt = -14;

    // The dark half of the background extends beyond windows of any shape.
    const float GroundWidth = 2400;
    const float GroundHeight = 4000;
    const float CardWidth = 1824;
    const float CardHeight = 182;
    const float Side = 40;
    const float ButtonWidth = 380;
    const float HeaderWidth = 370;

    readonly ElementBackdrop light = new(AfterX, 420);
    readonly Image currentFigure = CreateFigure(BeforeWidth, 0);
    readonly Image awakenedFigure = CreateFigure(AfterWidth, 50);
    readonly StarHeader headline = new(HeaderWidth);
    readonly BoostBadge boosts = new();
    readonly Label level = Text("", Theme.FontSizes.Title, SKColors.White);
    readonly Label bonusPercent = new()
    {
        Size = 64,
        Italic = true,
        Color = Theme.Pink,
    };
    readonly Icon noteIcon = new("", 44);
    readonly Label noteName = SmallText("");
    readonly Label noteBefore = Text("", 44, Theme.SecondaryTextColor);
    readonly Label noteAfter = Text("", 44, Theme.Pink);
    readonly Label gold = Text("", Theme.FontSizes.Title);
    readonly Row stones = new() { Gap = Theme.ListGap };
    readonly VL2ButtonDirection awakeButton = new(
        "STARROOM_AWAKEN_TITLE".UiLocalize(),
        ButtonStyles.Primary,
        ButtonWidth,
        Theme.Buttons.MainHeight,
        "wand"
    )
    {
        Label = { Size = Theme.Buttons.MainFontSize },
    };
    readonly Label instructions = Message(StarRoomMode.Awaken.GetInstructions(), HeaderWidth, SKColors.White);
    readonly TopFrameComponent top = new("STARROOM_AWAKEN_TITLE", TopBarItem.Gold, TopBarItem.Prism);
    readonly AwakeningAnimation animation = new();

    protected override void Build()
    {
        instructions.Align = TextAlign.Left;
        awakeButton.OnClick(OnClickAwake);

        // The current star is in front of the dark half of the background, and the awakened one in front of the light
        // half. A white line separates them.
        var dark = new Shape(
            GroundWidth,
            GroundHeight,
            new Gradient(90, (0.45f, Theme.Night), (0.83f, Theme.LightNight), (1, Theme.Violet))
        );
        dark.Object.EulerAngles = new(0, 0, SlashTilt);
        var slash = new Shape(SlashWidth, GroundHeight, SKColors.White);
        slash.Object.EulerAngles = new(0, 0, SlashTilt);
        var card = Row(
                0,
                Row(16, noteIcon, Column(0, noteName, Row(12, noteBefore, Arrow(), noteAfter)).AlignStart()),
                Row(Theme.Gap, Row(10, RoundIcon("G", Theme.Gold, 44), gold), stones),
                awakeButton
            )
            .Spread(CardWidth)
            .Sized(CardWidth, CardHeight)
            .Padded(Side, 0)
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Popups.SheetShadow] });
        SetPageContent(
            new Widget().With(
                light,
                new Sparkles { IsTouchable = false },
                dark.At(SlashX - Screen.Width / 2f - GroundWidth / 2, 0),
                slash.At(SlashX - Screen.Width / 2f, 0),
                currentFigure.AtTopLeft(BeforeX - BeforeWidth / 2, 130),
                awakenedFigure.AtTopLeft(AfterX - AfterWidth / 2, 96),
                bonusPercent.At(SlashX - Screen.Width / 2f + 12, 60),
                Column(Theme.ListGap, headline, Row(Theme.Gap, level, boosts), instructions)
                    .AlignStart()
                    .AtTopLeft(Theme.Margin, 170),
                card.Anchored(bottom: Theme.Margin),
                top,
                animation
            )
        );
    }

    protected override void Frame()
    {
        // The figures end behind the card. Otherwise, their feet would show below it.
        float cardTop = Theme.Margin + CardHeight - Screen.VisibleHeight / 2;
        foreach (var figure in (ReadOnlySpan<Image>)[currentFigure, awakenedFigure])
        {
            float localTop = cardTop - figure.Object.Position.Y;
            figure.Fade = (localTop - CardHeight / 4, localTop - CardHeight / 2);
        }
    }

    void Show(CharacterData star, CharacterData awakened)
    {
        light.Show(star.GetElement().GetColor());
        CharacterDataExtension.ApplyFullImage(currentFigure, star);
        CharacterDataExtension.ApplyFullImage(awakenedFigure, awakened);
        headline.Show(star);
        boosts.Show(star);
        level.ApplyLevelOrMax(star);

        var row = star.CharacterBase!;
        noteIcon.Name = row.Property.GetIcon();
        noteIcon.Color = row.Property.GetColor();
        StatMapperExtension.ApplyNote(star.GetRawNote(awaken: false), row.Property, noteName, noteBefore);
        noteAfter.Text = $"{star.GetRawNote(awaken: true):N0}";
        bonusPercent.Text = $"+{row.AwakeBonusStat}%";
        gold.Text = $"{Price:N0}";
        gold.Color = Data.UserStatusMapper.Asset.Gold < Price ? Theme.TextColors.Red : Theme.TextColor;
        foreach (var (item, count) in materials)
        {
            var stone = new StoneTile(item);
            stone.ShowNeeded(count);
            stones.With(stone);
        }
    }

    static Image CreateFigure(float width, float glow) =>
        new()
        {
            Width = width,
            Height = width * StarPortrait.HeightToWidth,
            Halo = new(0, glow, SKColors.White),
        };
}
