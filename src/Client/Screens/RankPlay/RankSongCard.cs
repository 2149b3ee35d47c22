using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Details of the selected song of the week: difficulty, the best score of the player, and the cost of another play.
/// </summary>
public sealed class RankSongCard : Shape
{
    public const float CardWidth = 1026;
    public const float CardHeight = 562;
    const float CardRadius = 44;
    const float Padding = 36;
    const float PaddingBottom = 44;
    const float JacketSize = 306;
    const float JacketRadius = 36;
    const float RecordSize = 282;
    const float RecordRight = 92;
    const float TextWidth = CardWidth - 2 * Padding - JacketSize - 100;
    const float NameSize = 46;
    const float BoxHeight = 130;
    const float BoxRadius = 32;
    const float BoxPadding = 26;
    const float BoxValueSize = 48;
    const float CostWidth = 226;
    const float BoxGap = 16;
    const float LinkButtonWidth = 236;
    const float ButtonHeight = 112;
    const float StartTextSize = 48;

    readonly QuickPlayStageSlotViewBase song = new()
    {
        ThumbnailTexture = new()
        {
            Width = JacketSize,
            Height = JacketSize,
            Radius = JacketRadius,
        },
        SongNameLabel = new()
        {
            Size = NameSize,
            Color = Theme.TextColor,
            MaxWidth = TextWidth,
        },
        ArtistNameLabel = SmallText(""),
        ElementLabel = Chip("vocal", "", Theme.Elements.None),
    };
    readonly IconLabel difficulty = new(
        Theme.BadgeStyles.TextChipSize,
        Theme.Difficulties.Normal,
        image: null,
        Text("", Theme.FontSizes.Chip, SKColors.White)
    );
    readonly Label highScore = Text("", BoxValueSize);
    readonly Label costLabel = SmallText("");
    readonly Label cost = Text("", BoxValueSize);

    public RankSongCard()
        : base(CardWidth, CardHeight, SKColors.White, CardRadius) => Shadows = [Theme.Popups.SheetShadow];

    public VL2ButtonDirection BoardButton { get; } = CreateLinkButton("CONTESTS_BOARD", "chart");
    public VL2ButtonDirection RewardsButton { get; } = CreateLinkButton("CONTESTS_REWARDS", "gift");
    public VL2ButtonDirection StartButton { get; } =
        new(
            "GP_RANK_START".UiLocalize(),
            ButtonStyles.Primary,
            CardWidth - 2 * (Padding + LinkButtonWidth + Theme.Lists.ListRowGap),
            ButtonHeight
        )
        {
            Label = { Size = StartTextSize, Italic = true },
        };

    public void Show(RankPlayStageDataListItem row)
    {
        var stage = row.Data.StageBase;
        song.SongNameLabel!.Text = "-";
        song.ThumbnailTexture!.Object.Active = stage.Song != null;
        if (stage.Song is { } songBase)
        {
            song.UpdateBaseUI(songBase);
            song.UpdateBaseThumbnailTexture(songBase);
        }
        difficulty.Object.Active = stage.CurrentPattern != null;
        difficulty.Text = $"{StageDifficultyConverter.ToDescriptionString(stage.Difficulty)} {stage.Level}";
        difficulty.SetPlateColor(stage.Difficulty.GetColor());
        highScore.ApplyBestScore(row.Data);
        costLabel.Text = (row.IsToday ? "GP_RANK_LABEL_STAMINA_TODAY" : "GP_RANK_LABEL_STAMINA_PAST").UiLocalize();
        cost.Text = $"{row.NeedsStamina}";
    }

    protected override void Build()
    {
        var cover = new Shape(JacketSize, JacketSize, Theme.BoxColor, JacketRadius)
        {
            Shadows = [Theme.Cards.Shadow],
        }.With(song.ThumbnailTexture!);
        var facts = Row(
            BoxGap,
            CreateFactBox(TextWidth - CostWidth - BoxGap, SmallText("GP_RANK_BEST_SCORE".UiLocalize()), highScore),
            CreateFactBox(CostWidth, costLabel, Row(10, new Icon("ticket", BoxValueSize - 2, Theme.Notes.Flick), cost))
        );
        this.With(
            new SpinningRecord(RecordSize).At(
                Padding + RecordRight + RecordSize / 2 - CardWidth / 2,
                CardHeight / 2 - Padding - JacketSize / 2
            ),
            cover.AnchoredInParent(left: Padding, top: Padding),
            new Column
            {
                Width = TextWidth,
                Gap = Theme.Lists.ListRowGap,
                Align = Align.Start,
            }
                .With(
                    song.SongNameLabel!,
                    Row(Theme.Buttons.IconGap, song.ElementLabel!, difficulty, song.ArtistNameLabel!),
                    facts
                )
                .AnchoredInParent(top: Padding + 10, right: Padding),
            Row(Theme.Lists.ListRowGap, BoardButton, RewardsButton, StartButton)
                .AnchoredInParent(left: Padding, bottom: PaddingBottom)
        );
    }

    static Column CreateFactBox(float width, params ReadOnlySpan<Component> contents) =>
        new Column { Gap = 2, Align = Align.Start }
            .Sized(width, BoxHeight)
            .Padded(BoxPadding, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, BoxRadius))
            .With(contents);

    static VL2ButtonDirection CreateLinkButton(string key, string icon) =>
        Button(key.UiLocalize(), width: LinkButtonWidth, height: ButtonHeight, icon: icon);
}
