using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class AdventureStartPopup
{
    const float CardWidth = 1080;
    const float CardHeight = 760;
    const float HeadHeight = 344;
    const float Side = 44;
    const float Jacket = 272;
    const float NameSize = 44;
    const float NameWidth = 620;
    const float StarSize = 112;
    const float BossSize = 208;
    const float BossUp = 118;
    const float BossRight = 130;
    const float ScoreSize = 52;
    const float ButtonHeight = 120;
    const float QuickWidth = 340;

    readonly Image ThumbnailTexture = new()
    {
        Width = Jacket,
        Height = Jacket,
        Radius = Theme.Cards.Radius,
    };
    readonly Label SeasonNameLabel = Text("", Theme.Text.Small, Theme.White(0xcc));
    readonly Label StageNameLabel = new() { Size = 34, Outline = (SKColors.White, 8) };
    readonly Label SongNameLabel = new()
    {
        Size = NameSize,
        Color = SKColors.White,
        MaxWidth = NameWidth,
    };
    readonly Label HighScore = Text("", ScoreSize);
    readonly Label ClearTicketCount = Text("");
    readonly Mark element = Chip("vocal", "", Theme.Elements.None);
    readonly HandicapInfoComponent HandicapComp = new();
    readonly Shape[] Stars =
    [
        .. Enumerable
            .Range(0, AdventureRules.MostStars)
            .Select(static _ => AdventureStars.One(StarSize, Theme.Stars.Gold)),
    ];
    readonly Label[] StarScores = [.. Enumerable.Range(0, AdventureRules.MostStars).Select(static _ => Small(""))];
    readonly StarPicture boss = new(BossSize, BossSize) { Radius = Shape.Round };
    readonly Shape bossDisc = new(
        BossSize + 2 * Theme.Popups.DiscRing,
        BossSize + 2 * Theme.Popups.DiscRing,
        SKColors.White,
        Shape.Round
    );
    readonly VL2ButtonDirection BtnClear = Button(
        "ADVENTURE_QUICKCLEAR".UiLocalize(),
        width: QuickWidth,
        height: ButtonHeight,
        icon: "fast"
    );
    VL2LabelColorSet colorSet = null!;

    protected override void Build()
    {
        colorSet = Object.Need<VL2LabelColorSet>();
        var start = Button(
                "ADVENTURE_START".UiLocalize(),
                Look.Go,
                CardWidth - 2 * Side - QuickWidth - Theme.Gap,
                ButtonHeight
            )
            .Then(OnClickStartStage);
        start.Label.Size = 52;
        BtnClear.Then(() =>
            (UserStage.StarCount >= AdventureRules.MostStars ? (Action)OnClickClearStage : OnClickClearStageDisable)()
        );

        var head = new Shape(
            CardWidth,
            HeadHeight,
            new Gradient(100, (0, Theme.LightNight), (0.5f, Theme.Rgb(0x8f3a9c)), (1, Theme.Rgb(0xff6fae))),
            Theme.Popups.SheetRadius
        )
        {
            Rounded = Corners.Top,
        };
        head.With(
            ThumbnailTexture.Inside(left: Side),
            Column(16, SeasonNameLabel, StageNameLabel, SongNameLabel, Row(Theme.ListGap, element, HandicapComp))
                .AlignStart()
                .Inside(left: 2 * Side + Jacket)
        );
        var stars = Row(16);
        foreach (var (star, score) in Stars.Zip(StarScores))
            stars.With(Column(0, AdventureStars.One(StarSize, Theme.Marks.Track).With(star), score));

        var card = new Shape(CardWidth, CardHeight, SKColors.White, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        };
        card.With(
            head.At(0, (CardHeight - HeadHeight) / 2),
            stars.Inside(left: Side, top: HeadHeight + 48),
            Column(8, Small("ADVENTURE_BEST_SCORE".UiLocalize()), HighScore, ClearTicketCount)
                .AlignStart()
                .Inside(left: 540, top: HeadHeight + 38),
            Row(Theme.Gap, BtnClear, start).At(0, -CardHeight / 2 + Side + ButtonHeight / 2)
        );
        card.With(bossDisc.With(boss).Inside(top: -BossUp, right: BossRight)); // she looks over the edge
        CloseButton(card).Then(Close);
        Dress(card);
    }

    void UpdateBaseUI()
    {
        SeasonNameLabel.Text = Init.AdventureUI?.StageName ?? "";
        StageNameLabel.ApplyStageName(colorSet, Stage.StageType, Stage.StageId);
        ThumbnailTexture.ApplyAlbumJacketTexture(Stage);
        SongNameLabel.Text =
            $"{Stage.Song?.Name} [{$"COMMON_TEXT_{StageDifficultyConverter.ToDescriptionString(Stage.Difficulty)}".UiLocalize()}]";
        var look = Stage.Song?.Element ?? ElementType.EL_NONE;
        element.Object.Active = look <= ElementType.EL_SESSION;
        element.Change(look.Icon(), CharacterBaseExtension.NameOf(look), look.Color());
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
        BtnClear.Alpha = UserStage.StarCount >= AdventureRules.MostStars ? 1 : 0.5f;
        var star =
            Stage.StageType == AdventureStageType.Normal
                ? null
                : Init.Tables.CharacterManager.GetCharacterBase(Stage.CharacterId);
        bossDisc.Object.Active = star != null;
        if (star != null)
            boss.Show(star, costume: null);
    }
}

/// <summary>The stars of a stage, drawn large.</summary>
static class AdventureStars
{
    public static Shape One(float size, Gradient? color) =>
        new(size, size, color) { Path = Icons.Find("star"), PathBox = SKRect.Create(Icons.Size, Icons.Size) };
}
