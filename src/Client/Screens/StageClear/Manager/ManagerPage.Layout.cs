using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ManagerPage
{
    const int ManagerId = 70;
    const float Width = ResultLayout.CardWidth;
    const float FaceSize = 168;
    const float ButtonHeight = 140;
    const float RetryHeight = Theme.Buttons.MaxHeight;
    const float Top = 96;

    readonly Label ManagerRemarkLabel = new()
    {
        Size = 36,
        Color = Theme.TextColor,
        Width = Width - FaceSize - 130,
        Height = 150,
        Align = TextAlign.Left,
        Overflow = Overflow.Shrink,
        Pivot = Pivot.Left,
    };
    readonly Label StaminaCostLabel = Text("", Theme.FontSizes.Message);
    readonly AnimationPlayer clips = new();
    VL2ButtonDirection SelectPatternButton = null!;
    VL2ButtonDirection OtherSongButton = null!;
    VL2ButtonDirection RetryButton = null!;

    protected override void Build()
    {
        var face = new StarFaceTile(FaceSize, Shape.Round);
        if (VL2Util.tableDataManager?.CharacterManager.GetCharacterBase(ManagerId) is { } manager)
            face.Show(manager);
        face.Grade.Object.Active = false;
        var speechBubble = new Shape(Width, 236, SKColors.White, 60) { Shadows = [Theme.Cards.Shadow] }.With(
            face.At(-Width / 2 + FaceSize / 2 + 34, 0),
            ManagerRemarkLabel.At(-Width / 2 + FaceSize + 80, 0)
        );

        RetryButton = new VL2ButtonDirection(
            "STAGECLEAR_AGAIN".UiLocalize(),
            ButtonStyles.Primary,
            Width,
            RetryHeight,
            "retry",
            iconSize: 60
        ).OnClick(OnRetryButtonClick);
        RetryButton.Label.Size = 56;

        SelectPatternButton = CreateButton("chart", "STAGECLEAR_STARS", OnStarDeckButtonClick);
        OtherSongButton = CreateButton("dice", "STAGECLEAR_OTHER_SONG", OnClickNextRandomSong);
        var buttons = new Grid { CellsPerLine = 2, Gap = Theme.Gap }.With(
            CreateButton("home", "STAGECLEAR_HOME", OnHomeButtonClick),
            CreateButton("list", "STAGECLEAR_SONGS", OnSelectStageButtonClick),
            SelectPatternButton,
            OtherSongButton
        );

        clips.Add(
            new Clip("Appear", 0.6)
                .Slide(speechBubble, new(900, 0), default, Ease.OutCubic, (0, 0.35))
                .Slide(RetryButton, new(900, 0), default, Ease.OutCubic, (0.08, 0.43))
                .Slide(buttons, new(900, 0), default, Ease.OutCubic, (0.16, 0.51))
        );
        // All buttons end above the "Next" button of the previous page, so that nothing happens if the player clicks
        // there once too often.
        Object.With(Column(Theme.Gap, speechBubble, RetryButton, buttons).AtTopLeft(ResultLayout.CardLeft, Top), clips);
    }

    /// <summary>Shows the cost of a retry on its button, with the icon of the balance that the mode uses.</summary>
    void ShowPrice(RetryPayment rule) =>
        RetryButton.With(
            new IconLabel(
                Theme.BadgeStyles.PriceSize,
                SKColors.White,
                RoundIcon(rule.Icon, rule.Color, Theme.BadgeStyles.PriceIconSize),
                StaminaCostLabel
            )
                .WithPivot(Pivot.Right)
                .At(Width / 2 - 48, 0)
        );

    static VL2ButtonDirection CreateButton(string icon, string key, Action clicked) =>
        Button(key.UiLocalize(), width: (Width - Theme.Gap) / 2, height: ButtonHeight, icon: icon).OnClick(clicked);
}
