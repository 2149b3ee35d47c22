using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class PatternSelectPopup
{
    const float Width = 750;
    const float Height = 894;
    const float HeadHeight = 376;
    const float Radius = 36;
    const float Side = 32;
    const float Inner = Width - 2 * Side;
    const float Jacket = 300;
    const float Record = 268;
    const float WordsLeft = 462;
    const float WordsWidth = 264;
    const float NameSize = 42;
    const int SoundBars = 24;
    const int SoundHeight = 38;
    const int SoundWidth = 5;
    const float Lamp = 12;
    const float LampUp = 20;
    const float LampGlow = 12;
    const float LampRest = 0.5f;
    const float ScoreSize = 44;
    const float MissionsWidth = 208;
    const float ToolWidth = 128;
    const float ToolHeight = 116;
    const float StartSize = 46;
    const float Space = 18;
    const float RecordHeight = 74;
    const float MarkGap = 6;
    static readonly Gradient perfect = new(90, (0, Theme.Rgb(0xff8cc6)), (1, Theme.Gem));

    readonly QuickPlayStageSlotViewBase view;
    readonly Shape head = new(Width, HeadHeight, null) { Radius = Radius, Rounded = Corners.Top };
    readonly Image jacket = new()
    {
        Width = Jacket,
        Height = Jacket,
        Radius = Theme.Cards.Radius,
    };
    readonly TurningRecord record = new(Record);
    readonly DifficultyTiles tiles = new(Inner, SongCharts.Ordinary);
    readonly DifficultyTile hiddenTile = new(Inner, StageDifficulty.SD_SC);
    readonly Widget lampRow = new Widget().Sized(Inner, DifficultyTile.TileHeight);
    readonly Shape[] lamps;
    readonly Label bestRecordLabel = Text("", ScoreSize);
    readonly Label missionStatusLabel = Text("", Theme.Text.Small);
    readonly Label hiddenCommandHint = Text("QUICKPLAY_HIDDEN_HINT".UiLocalize(), Theme.Text.Small, SKColors.White);
    readonly Bar missionBar = Progress(MissionsWidth, 0);
    readonly GradeLetter gradeMark = new(ScoreSize);
    readonly Mark comboMark = Chip("star", "ALL COMBO", Theme.Marks.Honour);
    readonly Mark perfectMark = Chip("star", "PERFECT", perfect);

    public PatternSelectPopup()
    {
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = Wrapped(NameSize),
            ArtistNameLabel = Wrapped(Theme.Text.Input),
            ElementMark = Chip("vocal", "", Theme.Elements.None),
            SongBpmLabel = Text("", Theme.Text.Small, SKColors.White),
        };
        lamps =
        [
            .. tiles.Tiles.Select(static tile => new Shape(Lamp, Lamp, tile.Difficulty.Color(), Shape.Round)
            {
                Alpha = LampRest,
                Shadows = [new(0, LampGlow, tile.Difficulty.Color())],
            }),
        ];
        tiles.Tapped += OnClickPattern;
        tiles.LockedTapped += _ => OnClickLockedPattern();
    }

    protected override void Build()
    {
        ShowPopupTutorial = true;
        hiddenCommandHint.Object.Active = hiddenTile.Object.Active = false;
        float step = Inner / lamps.Length;
        for (int i = 0; i < lamps.Length; i++)
            lampRow.With(lamps[i].At((i + 0.5f) * step - Inner / 2, DifficultyTile.TileHeight / 2 + LampUp));
        lampRow.Touchable = false;

        var card = new Column { Along = Align.Start }
            .Sized(Width, Height)
            .On(new(0, 0, SKColors.White, Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .With(BuildHead(), BuildChoice());
        SlideIn(card.Hung(right: Theme.Margin, level: Theme.ContentTop), Pivot.Right);
    }

    Shape BuildHead()
    {
        var words = new Column { Gap = 10, Align = Align.Start }.With(
            view.SongNameLabel!,
            view.ArtistNameLabel!,
            view.ElementMark!,
            Equalizer(SoundBars, SoundHeight, SKColors.White, SoundWidth),
            view.SongBpmLabel!
        );
        var cover = new Shape(Jacket, Jacket, Theme.Box, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] }.With(
            jacket
        );
        cover.Object.Add<Trigger>().Clicked.Add(OnClickSongAlbumTexture);
        return head.With(
            record.At(Side + 136 + Record / 2 - Width / 2, 0),
            cover.At(Side + Jacket / 2 - Width / 2, 0),
            hiddenCommandHint.At(Side + Jacket / 2 - Width / 2, -Jacket / 2 - 20),
            new Widget()
                .Sized(WordsWidth, Jacket)
                .With(words.Inside(left: 0))
                .At(WordsLeft + WordsWidth / 2 - Width / 2, 0)
        );
    }

    Column BuildChoice()
    {
        var marks = Row(Theme.ListGap, gradeMark, Column(MarkGap, comboMark, perfectMark));
        var missions = Column(
            10,
            Row(0, Small("QUICKPLAY_MISSIONS".UiLocalize()), missionStatusLabel).Spread(MissionsWidth),
            missionBar
        );
        return new Column { Gap = Side }
            .Padded(Side, Side)
            .With(
                Stack(tiles, hiddenTile, lampRow),
                Row(
                        0,
                        Column(0, Small("QUICKPLAY_BEST_SCORE".UiLocalize()), bestRecordLabel).AlignStart(),
                        marks,
                        missions
                    )
                    .Spread(Inner)
                    .Sized(Inner, RecordHeight),
                Row(
                    Space,
                    TileButton("QUICKPLAY_MISSIONS".UiLocalize(), "list", ToolWidth, ToolHeight)
                        .Then(OnClickShowMissionTab),
                    TileButton("QUICKPLAY_RECORD".UiLocalize(), "chart", ToolWidth, ToolHeight)
                        .Then(OnClickGrowthRecordButton),
                    new VL2ButtonDirection(
                        "QUICKPLAY_START".UiLocalize(),
                        Look.Go,
                        Inner - 2 * (ToolWidth + Space),
                        ToolHeight
                    )
                    {
                        Label = { Size = StartSize, Italic = true },
                    }.Then(OnClickGameStart)
                )
            );
    }

    void ShowMissions()
    {
        int done = Param.UserQuickPlayMapper.GetQuickPlayMissionCompleteCount(Song.SongId);
        int all = InitData!.Tables.QuickPlayManager.GetTotalMissionCount();
        missionStatusLabel.Text = $"{done}/{all}";
        missionBar.Value = Data.MissionClearRate;
        var color = Song.Element.Color();
        head.Fill = new(
            120,
            (0, Blend.Mix(Theme.Night, color, 0.25f)),
            (0.6f, Blend.Mix(Theme.LightNight, color, 0.55f)),
            (1, color)
        );
    }

    void ShowRecord(IGameRecord? best)
    {
        bestRecordLabel.ApplyBestScore(best);
        gradeMark.Show(best?.Class ?? ClassType.MaxClassType);
        gradeMark.Object.Active = gradeMark.Text != "";
        comboMark.Object.Active = best is { ClearType: >= Records.AllCombo };
        perfectMark.Object.Active = best is { ClearType: Records.Perfect };
    }

    static Label Wrapped(float size) =>
        new()
        {
            Size = size,
            Width = WordsWidth,
            Align = TextAlign.Left,
            Overflow = Overflow.GrowDown,
            MaxLines = 2,
            Color = SKColors.White,
        };
}
