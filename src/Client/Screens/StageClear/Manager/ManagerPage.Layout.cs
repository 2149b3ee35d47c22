using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ManagerPage
{
    const int ManagerId = 70;
    const float Width = ResultLook.CardWidth;
    const float FaceSize = 168;
    const float ButtonHeight = 140;
    const float AgainHeight = Theme.Buttons.LargestHeight;

    readonly Label ManagerRemarkLabel = new()
    {
        Size = 36,
        Color = Theme.Ink,
        Width = Width - FaceSize - 130,
        Height = 150,
        Align = TextAlign.Left,
        Overflow = Overflow.Shrink,
        Pivot = Pivot.Left,
    };
    readonly Label StaminaCostLabel = Text("", Theme.Text.Message);
    readonly ClipPlayer clips = new();
    VL2ButtonDirection SelectPatternButton = null!;
    VL2ButtonDirection OtherSongButton = null!;
    VL2ButtonDirection RetryButton = null!;

    protected override void Build()
    {
        var face = new StarFace(FaceSize, Shape.Round);
        if (VL2Util.tableDataManager?.CharacterManager.GetCharacterBase(ManagerId) is { } manager)
            face.Show(manager);
        face.Grade.Object.Active = false;
        var balloon = new Shape(Width, 236, SKColors.White, 60) { Shadows = [Theme.Cards.Shadow] }.With(
            face.At(-Width / 2 + FaceSize / 2 + 34, 0),
            ManagerRemarkLabel.At(-Width / 2 + FaceSize + 80, 0)
        );

        RetryButton = new VL2ButtonDirection(
            "STAGECLEAR_AGAIN".UiLocalize(),
            Look.Go,
            Width,
            AgainHeight,
            "retry",
            60
        ).Then(OnRetryButtonClick);
        RetryButton.Label.Size = 56;

        var buttons = new Grid
        {
            PerLine = 2,
            Gap = Theme.Gap,
            Width = Width,
            Height = 2 * ButtonHeight + Theme.Gap,
        }.With(
            Way("home", "STAGECLEAR_HOME", OnHomeButtonClick),
            Way("list", "STAGECLEAR_SONGS", OnSelectStageButtonClick),
            SelectPatternButton = Way("deck", "STAGECLEAR_STARS", OnStarDeckButtonClick),
            OtherSongButton = Way("dice", "STAGECLEAR_OTHER_SONG", OnClickNextRandomSong)
        );

        clips.Add(
            new Clip("Appear", 0.6)
                .Slide(balloon, new(900, 0), default, Ease.OutCubic, (0, 0.35))
                .Slide(buttons, new(900, 0), default, Ease.OutCubic, (0.08, 0.43))
                .Slide(RetryButton, new(900, 0), default, Ease.OutCubic, (0.16, 0.51))
        );
        Object.With(balloon.From(812, 132), buttons.From(812, 440), RetryButton.From(812, 818), clips);
    }

    /// <summary>Each mode takes its own balance.</summary>
    void ShowPrice(RetryRule rule) =>
        RetryButton.With(
            new Mark(
                Theme.Marks.PriceSize,
                SKColors.White,
                Dot(rule.Icon, rule.Color, Theme.Marks.PriceDot),
                StaminaCostLabel
            )
                .Standing(Pivot.Right)
                .At(Width / 2 - 48, 0)
        );

    static VL2ButtonDirection Way(string icon, string key, Action clicked) =>
        Button(key.UiLocalize(), width: (Width - Theme.Gap) / 2, height: ButtonHeight, icon: icon).Then(clicked);
}
