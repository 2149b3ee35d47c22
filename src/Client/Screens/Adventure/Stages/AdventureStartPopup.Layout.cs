using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class AdventureStartPopup
{
    const float CardWidth = 1080;
    const float CardHeight = 760;
    const float HeaderHeight = 344;
    const float Padding = 44;
    const float JacketSize = 272;
    const float NameSize = 44;
    const float NameWidth = 620;
    const float StarSize = 112;
    const float BossSize = 208;
    const float BossOverhang = 118;
    const float BossRight = 130;
    const float ScoreSize = 52;
    const float ButtonHeight = 120;
    const float QuickClearWidth = 340;

    readonly Image ThumbnailTexture = new()
    {
        Width = JacketSize,
        Height = JacketSize,
        Radius = Theme.Cards.Radius,
    };
    readonly Label SeasonNameLabel = Text("", Theme.FontSizes.Small, Theme.White(0xcc));
    readonly Label StageNameLabel = new() { Size = 34, Outline = (SKColors.White, 8) };
    readonly Label SongNameLabel = new()
    {
        Size = NameSize,
        Color = SKColors.White,
        MaxWidth = NameWidth,
    };
    readonly Label HighScore = Text("", ScoreSize);
    readonly Label ClearTicketCount = Text("");
    readonly IconLabel elementChip = Chip("vocal", "", Theme.Elements.None);
    readonly HandicapInfoComponent HandicapComp = new();
    readonly Shape[] Stars =
    [
        .. Enumerable
            .Range(0, AdventureRules.MaxStars)
            .Select(static _ => AdventureStars.Create(StarSize, Theme.Stars.GoldFrame)),
    ];
    readonly Label[] StarScores = [.. Enumerable.Range(0, AdventureRules.MaxStars).Select(static _ => SmallText(""))];
    readonly StarFaceImage bossImage = new(BossSize, BossSize) { Radius = Shape.Round };
    readonly Shape bossBorder = new(
        BossSize + 2 * Theme.Popups.PopupIconBorder,
        BossSize + 2 * Theme.Popups.PopupIconBorder,
        SKColors.White,
        Shape.Round
    );
    readonly VL2ButtonDirection BtnClear = Button(
        "ADVENTURE_QUICKCLEAR".UiLocalize(),
        width: QuickClearWidth,
        height: ButtonHeight,
        icon: "fast"
    );
    VL2LabelColorSet colorSet = null!;

    protected override void Build()
    {
        colorSet = Object.GetOrAdd<VL2LabelColorSet>();
        var start = Button(
                "ADVENTURE_START".UiLocalize(),
                ButtonStyles.Primary,
                CardWidth - 2 * Padding - QuickClearWidth - Theme.Gap,
                ButtonHeight
            )
            .OnClick(OnClickStartStage);
        start.Label.Size = 52;
        BtnClear.OnClick(() =>
        {
            if (CanQuickClear)
                OnClickClearStage();
            else
                OnClickClearStageDisable();
        });

        var header = new Shape(
            CardWidth,
            HeaderHeight,
            new Gradient(100, (0, Theme.LightNight), (0.5f, Theme.Rgb(0x8f3a9c)), (1, Theme.Rgb(0xff6fae))),
            Theme.Popups.SheetRadius
        )
        {
            RoundedCorners = Corners.Top,
        };
        header.With(
            ThumbnailTexture.AnchoredInParent(left: Padding),
            Column(16, SeasonNameLabel, StageNameLabel, SongNameLabel, Row(Theme.ListGap, elementChip, HandicapComp))
                .AlignStart()
                .AnchoredInParent(left: 2 * Padding + JacketSize)
        );
        var stars = Row(16);
        foreach (var (star, score) in Stars.Zip(StarScores))
            stars.With(Column(0, AdventureStars.Create(StarSize, Theme.BadgeStyles.TrackColor).With(star), score));

        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        };
        card.With(
            header.At(0, (CardHeight - HeaderHeight) / 2),
            stars.AnchoredInParent(left: Padding, top: HeaderHeight + 48),
            Column(8, SmallText("ADVENTURE_BEST_SCORE".UiLocalize()), HighScore, ClearTicketCount)
                .AlignStart()
                .AnchoredInParent(left: 540, top: HeaderHeight + 38),
            Row(Theme.Gap, BtnClear, start).At(0, -CardHeight / 2 + Padding + ButtonHeight / 2)
        );
        // The boss's image extends beyond the upper edge of the card.
        card.With(bossBorder.With(bossImage).AnchoredInParent(top: -BossOverhang, right: BossRight));
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    void UpdateBaseUI()
    {
        SeasonNameLabel.Text = Init.AdventureUI?.StageName ?? "";
        StageNameLabel.ApplyStageName(colorSet, Stage.StageType, Stage.StageId);
        ThumbnailTexture.ApplyAlbumJacketTexture(Stage);
        string difficultyKey = $"COMMON_TEXT_{StageDifficultyConverter.ToDescriptionString(Stage.Difficulty)}";
        SongNameLabel.Text = $"{Stage.Song?.Name} [{difficultyKey.UiLocalize()}]";
        var elementType = Stage.Song?.Element ?? ElementType.EL_NONE;
        elementChip.Object.Active = elementType <= ElementType.EL_SESSION;
        elementChip.SetContent(
            elementType.GetIcon(),
            CharacterBaseExtension.GetDisplayName(elementType),
            elementType.GetColor()
        );
        HandicapComp.UpdateUI(Stage.HandiCap);
        for (int i = 0; i < Stars.Length; i++)
        {
            Stars[i].Object.Active = i < UserStage.StarCount;
            StarScores[i].Text = i < Stage.StarScore.Length ? $"{Stage.StarScore[i]:N0}" : "";
        }
        HighScore.Text = $"{Record.Score:N0}";
        ClearTicketCount.Text = "ADVENTURE_STAFF_QUICKCLEAR_LIMIT".UiLocalize(
            Math.Max(0, Stage.PlayLimit - Record.PlayCount),
            Stage.PlayLimit
        );
        BtnClear.Alpha = CanQuickClear ? 1 : 0.5f;
        var bossStar =
            Stage.StageType == AdventureStageType.Normal
                ? null
                : Init.Tables.CharacterManager.GetCharacterBase(Stage.CharacterId);
        bossBorder.Object.Active = bossStar != null;
        if (bossStar != null)
            bossImage.Show(bossStar, costume: null);
    }
}

/// <summary>Creates the large stars that show how well a stage was played.</summary>
static class AdventureStars
{
    public static Shape Create(float size, Gradient? color) =>
        new(size, size, color) { Path = Icons.Find("star"), PathBox = SKRect.Create(Icons.Size, Icons.Size) };
}
