using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// All about the song in the middle of the week: how hard it is, how well the player did, and what another try costs.
/// </summary>
public sealed class RankSongCard : Shape
{
    public const float CardWidth = 1026;
    public const float CardHeight = 562;
    const float CardRadius = 44;
    const float Side = 36;
    const float Foot = 44;
    const float Jacket = 306;
    const float RecordSize = 282;
    const float RecordRight = 92;
    const float WordsWidth = CardWidth - 2 * Side - Jacket - 100;
    const float NameSize = 46;
    const float BoxHeight = 130;
    const float BoxRadius = 32;
    const float BoxSide = 26;
    const float BoxValue = 48;
    const float CostWidth = 226;
    const float BoxGap = 16;
    const float WayWidth = 236;
    const float ButtonHeight = 112;
    const float StartSize = 48;

    readonly QuickPlayStageSlotViewBase song = new()
    {
        ThumbnailTexture = new()
        {
            Width = Jacket,
            Height = Jacket,
            Radius = Side,
        },
        SongNameLabel = new()
        {
            Size = NameSize,
            Color = Theme.Ink,
            MaxWidth = WordsWidth,
        },
        ArtistNameLabel = Small(""),
        ElementMark = Chip("vocal", "", Theme.Elements.None),
    };
    readonly Mark difficulty = new(
        Theme.Marks.ChipSize with
        {
            Left = Theme.Marks.ChipSize.Right,
        },
        Theme.Difficulties.Normal,
        null,
        Text("", Theme.Text.Chip, SKColors.White)
    );
    readonly Label highScore = Text("", BoxValue);
    readonly Label costKind = Small("");
    readonly Label cost = Text("", BoxValue);

    public RankSongCard()
        : base(CardWidth, CardHeight, SKColors.White, CardRadius) => Shadows = [Theme.Popups.SheetShadow];

    public VL2ButtonDirection BoardButton { get; } = Way("CONTESTS_BOARD", "chart");
    public VL2ButtonDirection RewardsButton { get; } = Way("CONTESTS_REWARDS", "gift");
    public VL2ButtonDirection StartButton { get; } =
        new(
            "GP_RANK_START".UiLocalize(),
            Look.Go,
            CardWidth - 2 * (Side + WayWidth + Theme.Lists.LineGap),
            ButtonHeight
        )
        {
            Label = { Size = StartSize, Italic = true },
        };

    public void Show(RankPlayStageDataListItem row)
    {
        var stage = row.Data.StageBase;
        song.SongNameLabel!.Text = "-";
        song.ThumbnailTexture!.Object.Active = stage.Song != null;
        if (stage.Song is { } known)
        {
            song.UpdateBaseUI(known);
            song.UpdateBaseThumbnailTexture(known);
        }
        difficulty.Object.Active = stage.CurrentPattern != null;
        (difficulty.Text, difficulty.Plate.Fill) = (
            $"{StageDifficultyConverter.ToDescriptionString(stage.Difficulty)} {stage.Level}",
            stage.Difficulty.Color()
        );
        highScore.ApplyBestScore(row.Data);
        costKind.Text = (row.IsToday ? "GP_RANK_LABEL_STAMINA_TODAY" : "GP_RANK_LABEL_STAMINA_PAST").UiLocalize();
        cost.Text = $"{row.NeedsStamina}";
    }

    protected override void Build()
    {
        var cover = new Shape(Jacket, Jacket, Theme.Box, Side) { Shadows = [Theme.Cards.Shadow] }.With(
            song.ThumbnailTexture!
        );
        var facts = Row(
            BoxGap,
            FactBox(WordsWidth - CostWidth - BoxGap, Small("GP_RANK_BEST_SCORE".UiLocalize()), highScore),
            FactBox(CostWidth, costKind, Row(10, new Icon("ticket", BoxValue - 2, Theme.Notes.Flick), cost))
        );
        this.With(
            new TurningRecord(RecordSize).At(
                Side + RecordRight + RecordSize / 2 - CardWidth / 2,
                CardHeight / 2 - Side - Jacket / 2
            ),
            cover.Inside(left: Side, top: Side),
            new Column
            {
                Width = WordsWidth,
                Gap = Theme.Lists.LineGap,
                Align = Align.Start,
            }
                .With(
                    song.SongNameLabel!,
                    Row(Theme.Buttons.IconGap, song.ElementMark!, difficulty, song.ArtistNameLabel!),
                    facts
                )
                .Inside(top: Side + 10, right: Side),
            Row(Theme.Lists.LineGap, BoardButton, RewardsButton, StartButton).Inside(left: Side, bottom: Foot)
        );
    }

    static Column FactBox(float width, params ReadOnlySpan<Component> contents) =>
        new Column { Gap = 2, Align = Align.Start }
            .Sized(width, BoxHeight)
            .Padded(BoxSide, 0)
            .On(new(0, 0, Theme.Box, BoxRadius))
            .With(contents);

    static VL2ButtonDirection Way(string key, string icon) =>
        Button(key.UiLocalize(), width: WayWidth, height: ButtonHeight, icon: icon);
}
