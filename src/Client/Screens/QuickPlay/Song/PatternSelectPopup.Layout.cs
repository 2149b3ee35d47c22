using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class PatternSelectPopup
{
    const float Width = 750;
    const float Height = 894;
    const float HeaderHeight = 376;
    const float Radius = 36;
    const float SidePadding = 32;
    const float InnerWidth = Width - 2 * SidePadding;
    const float JacketSize = 300;
    const float RecordSize = 268;
    const float TextLeft = 462;
    const float TextWidth = 264;
    const float NameFontSize = 42;
    const int EqualizerBarCount = 24;
    const int EqualizerHeight = 38;
    const int EqualizerBarWidth = 5;
    const float LampSize = 12;
    const float LampOffset = 20;
    const float LampGlow = 12;
    const float LampIdleAlpha = 0.5f;
    const float ScoreSize = 44;
    const float MissionsWidth = 208;
    const float ToolButtonWidth = 128;
    const float ToolButtonHeight = 116;
    const float StartFontSize = 46;
    const float ButtonGap = 18;
    const float RecordHeight = 74;
    const float BadgeGap = 6;
    static readonly Gradient perfectGradient = new(90, (0, Theme.Rgb(0xff8cc6)), (1, Theme.Gem));

    readonly QuickPlayStageSlotViewBase view;
    readonly Shape header = new(Width, HeaderHeight, null) { Radius = Radius, RoundedCorners = Corners.Top };
    readonly Image jacket = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = Theme.Cards.Radius,
    };
    readonly SpinningRecord record = new(RecordSize);
    readonly DifficultyTiles tiles = new(InnerWidth, SongCharts.RegularDifficulties);
    readonly DifficultyTile hiddenTile = new(InnerWidth, StageDifficulty.SD_SC);
    readonly Widget lampRow = new Widget().Sized(InnerWidth, DifficultyTile.TileHeight);
    readonly Shape[] lamps;
    readonly Label bestRecordLabel = Text("", ScoreSize);
    readonly Label missionStatusLabel = Text("", Theme.FontSizes.Small);
    readonly Label hiddenCommandHint = Text(
        "QUICKPLAY_HIDDEN_HINT".UiLocalize(),
        Theme.FontSizes.Small,
        SKColors.White
    );
    readonly Bar missionBar = ProgressBar(MissionsWidth, 0);
    readonly ClassLetter bestClassLetter = new(ScoreSize);
    readonly IconLabel comboBadge = Chip("star", "ALL COMBO", Theme.BadgeStyles.GoldGradient);
    readonly IconLabel perfectBadge = Chip("star", "PERFECT", perfectGradient);

    public PatternSelectPopup()
    {
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = CreateWrappedLabel(NameFontSize),
            ArtistNameLabel = CreateWrappedLabel(Theme.FontSizes.Input),
            ElementLabel = Chip("vocal", "", Theme.Elements.None),
            SongBpmLabel = Text("", Theme.FontSizes.Small, SKColors.White),
        };
        lamps =
        [
            .. tiles.Tiles.Select(static tile => new Shape(LampSize, LampSize, tile.Difficulty.GetColor(), Shape.Round)
            {
                Alpha = LampIdleAlpha,
                Shadows = [new(0, LampGlow, tile.Difficulty.GetColor())],
            }),
        ];
        tiles.DifficultyClicked += OnClickPattern;
        tiles.LockedDifficultyClicked += _ => OnClickLockedPattern();
    }

    protected override void Build()
    {
        ShowPopupTutorial = true;
        hiddenTile.Object.Active = false;
        hiddenCommandHint.Object.Active = false;
        float step = InnerWidth / lamps.Length;
        for (int i = 0; i < lamps.Length; i++)
            lampRow.With(lamps[i].At((i + 0.5f) * step - InnerWidth / 2, DifficultyTile.TileHeight / 2 + LampOffset));
        lampRow.IsTouchable = false;

        var card = new Column { MainAlign = Align.Start }
            .Sized(Width, Height)
            .WithBackground(new(0, 0, SKColors.White, Radius) { Shadows = [Theme.Popups.SheetShadow] })
            .With(BuildHeader(), BuildBody());
        SetSlidingContent(card.Anchored(right: Theme.Margin, screenTop: Theme.ContentTop), Pivot.Right);
    }

    Shape BuildHeader()
    {
        var texts = new Column { Gap = 10, Align = Align.Start }.With(
            view.SongNameLabel!,
            view.ArtistNameLabel!,
            view.ElementLabel!,
            Equalizer(EqualizerBarCount, EqualizerHeight, SKColors.White, EqualizerBarWidth),
            view.SongBpmLabel!
        );
        var cover = new Shape(JacketSize, JacketSize, Theme.BoxColor, Theme.Cards.Radius)
        {
            Shadows = [Theme.Cards.Shadow],
        }.With(jacket);
        cover.Object.Add<Trigger>().Clicked.Add(OnClickSongAlbumTexture);
        return header.With(
            record.At(SidePadding + 136 + RecordSize / 2 - Width / 2, 0),
            cover.At(SidePadding + JacketSize / 2 - Width / 2, 0),
            hiddenCommandHint.At(SidePadding + JacketSize / 2 - Width / 2, -JacketSize / 2 - 20),
            new Widget()
                .Sized(TextWidth, JacketSize)
                .With(texts.AnchoredInParent(left: 0))
                .At(TextLeft + TextWidth / 2 - Width / 2, 0)
        );
    }

    Column BuildBody()
    {
        var badges = Row(Theme.ListGap, bestClassLetter, Column(BadgeGap, comboBadge, perfectBadge));
        var missions = Column(
            10,
            Row(0, SmallText("QUICKPLAY_MISSIONS".UiLocalize()), missionStatusLabel).Spread(MissionsWidth),
            missionBar
        );
        return new Column { Gap = SidePadding }
            .Padded(SidePadding, SidePadding)
            .With(
                Stack(tiles.Named("Difficulties"), hiddenTile, lampRow),
                Row(
                        0,
                        Column(0, SmallText("QUICKPLAY_BEST_SCORE".UiLocalize()), bestRecordLabel).AlignStart(),
                        badges,
                        missions
                    )
                    .Spread(InnerWidth)
                    .Sized(InnerWidth, RecordHeight),
                Row(
                    ButtonGap,
                    TileButton("QUICKPLAY_MISSIONS".UiLocalize(), "list", ToolButtonWidth, ToolButtonHeight)
                        .OnClick(OnClickShowMissionTab),
                    TileButton("QUICKPLAY_RECORD".UiLocalize(), "chart", ToolButtonWidth, ToolButtonHeight)
                        .OnClick(OnClickGrowthRecordButton),
                    new VL2ButtonDirection(
                        "QUICKPLAY_START".UiLocalize(),
                        ButtonStyles.Primary,
                        InnerWidth - 2 * (ToolButtonWidth + ButtonGap),
                        ToolButtonHeight
                    )
                    {
                        Label = { Size = StartFontSize, Italic = true },
                    }.OnClick(OnClickGameStart)
                )
            );
    }

    void ShowMissions()
    {
        int completedCount = Param.UserQuickPlayMapper.GetQuickPlayMissionCompleteCount(Song.SongId);
        int totalCount = InitData!.Tables.QuickPlayManager.GetTotalMissionCount();
        missionStatusLabel.Text = $"{completedCount}/{totalCount}";
        missionBar.Value = Data.MissionClearRate;
        var color = Song.Element.GetColor();
        header.Fill = new(
            120,
            (0, Blend.Lerp(Theme.Night, color, 0.25f)),
            (0.6f, Blend.Lerp(Theme.LightNight, color, 0.55f)),
            (1, color)
        );
    }

    void ShowRecord(IGameRecord? best)
    {
        bestRecordLabel.ApplyBestScore(best);
        bestClassLetter.Show(best?.Class ?? ClassType.MaxClassType);
        bestClassLetter.Object.Active = bestClassLetter.Text != "";
        comboBadge.Object.Active = best is { ClearType: >= PlayRecordRules.FullCombo };
        perfectBadge.Object.Active = best is { ClearType: PlayRecordRules.Perfect };
    }

    static Label CreateWrappedLabel(float size) =>
        new()
        {
            Size = size,
            Width = TextWidth,
            Align = TextAlign.Left,
            Overflow = Overflow.GrowVertically,
            MaxLines = 2,
            Color = SKColors.White,
        };
}
