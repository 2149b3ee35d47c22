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
    const float FigureShape = 1278f / 568;
    const float SlashX = 930;
    const float SlashWidth = 190;
    const float SlashTilt = -14;

    /// <summary>Of the grounds, which are larger than a window of any shape.</summary>
    const float GroundWidth = 2400;
    const float GroundHeight = 4000;
    const float CardWidth = 1824;
    const float CardHeight = 182;
    const float Side = 40;
    const float ButtonWidth = 380;

    readonly Limelight light = new(AfterX, 420);
    readonly Image before = Figure(BeforeWidth, 0);
    readonly Image after = Figure(AfterWidth, 50);
    readonly StarHeadline headline = new(370);
    readonly BoostMark boosts = new();
    readonly Label level = Text("", Theme.Text.Title, SKColors.White);
    readonly Label percent = new()
    {
        Size = 64,
        Italic = true,
        Color = Theme.Pink,
    };
    readonly Icon noteIcon = new("", 44);
    readonly Label noteName = Small("");
    readonly Label noteBefore = Text("", 44, Theme.SoftInk);
    readonly Label noteAfter = Text("", 44, Theme.Pink);
    readonly Label gold = Text("", Theme.Text.Title);
    readonly Row stones = new() { Gap = Theme.ListGap };
    readonly VL2ButtonDirection awakeButton = new(
        "STARROOM_AWAKEN_TITLE".UiLocalize(),
        Look.Go,
        ButtonWidth,
        Theme.Buttons.MainHeight,
        "wand"
    )
    {
        Label = { Size = Theme.Buttons.MainText },
    };
    readonly TopFrameComponent top = new("STARROOM_AWAKEN_TITLE", TopPart.Gold, TopPart.Prism);
    readonly AwakeningShow show = new();

    protected override void Build()
    {
        awakeButton.Then(OnClickAwake);
        // What she is lies in the dark, what she will be in the light.
        var dark = new Shape(
            GroundWidth,
            GroundHeight,
            new Gradient(90, (0.45f, Theme.Night), (0.83f, Theme.LightNight), (1, Theme.Violet))
        );
        dark.Object.Angles = new(0, 0, SlashTilt);
        var slash = new Shape(SlashWidth, GroundHeight, SKColors.White);
        slash.Object.Angles = new(0, 0, SlashTilt);
        var card = Row(
                0,
                Row(16, noteIcon, Column(0, noteName, Row(12, noteBefore, Arrow(), noteAfter)).AlignStart()),
                Row(Theme.Gap, Row(10, Dot("G", Theme.Gold, 44), gold), stones),
                awakeButton
            )
            .Spread(CardWidth)
            .Sized(CardWidth, CardHeight)
            .Padded(Side, 0)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Popups.SheetShadow] });
        Fill(
            new Widget().With(
                light,
                new Sparkles { Touchable = false },
                dark.At(SlashX - Screen.Width / 2f - GroundWidth / 2, 0),
                slash.At(SlashX - Screen.Width / 2f, 0),
                before.From(BeforeX - BeforeWidth / 2, 130),
                after.From(AfterX - AfterWidth / 2, 96),
                percent.At(SlashX - Screen.Width / 2f + 12, 60),
                Column(Theme.ListGap, headline, Row(Theme.Gap, level, boosts)).AlignStart().From(Theme.Margin, 170),
                card.Hung(bottom: Theme.Margin),
                top,
                show
            )
        );
    }

    void Show(CharacterData star, CharacterData awakened)
    {
        light.Show(star.GetElement().Color());
        CharacterDataExtension.ApplyFullImage(before, star);
        CharacterDataExtension.ApplyFullImage(after, awakened);
        headline.Show(star);
        boosts.Show(star);
        level.ApplyLevelOrMax(star);

        var row = star.CharacterBase!;
        (noteIcon.Name, noteIcon.Color) = (row.Property.Icon(), row.Property.Color());
        StatMapperExtension.ApplyNote(star.GetRawNote(awaken: false), row.Property, noteName, noteBefore);
        noteAfter.Text = $"{star.GetRawNote(awaken: true):N0}";
        percent.Text = $"+{row.AwakeBonusStat}%";
        (gold.Text, gold.Color) = ($"{Price:N0}", Data.UserStatusMapper.Asset.Gold < Price ? Theme.Bad : Theme.Ink);
        foreach (var (item, count) in recipe)
        {
            var stone = new StoneTile(item);
            stone.ShowNeeded(count);
            stones.With(stone);
        }
    }

    static Image Figure(float width, float glow) =>
        new()
        {
            Width = width,
            Height = width * FigureShape,
            Halo = new(0, glow, SKColors.White),
        };
}
