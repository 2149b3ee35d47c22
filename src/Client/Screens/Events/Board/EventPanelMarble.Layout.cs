using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class EventPanelMarble
{
    const float CenterWidth = 622;
    const float CenterHeight = 300;
    const float DiceSize = 300;
    const float RollButtonWidth = 304;
    const float RollButtonHeight = 118;
    const float RollFontSize = 50;

    /// <summary>How far the button is above the middle, so that a star in the lower row covers no text.</summary>
    const float RollOffsetY = 22;
    const float CardWidth = 274;
    const float RewardAreaHeight = 300;
    const float RewardImageSize = 236;
    const float ButtonWidth = 222;

    static readonly Gradient centerFill = new(180, (0, Theme.Rgb(0x7fe3b4)), (1, Theme.Rgb(0x3cc291)));
    static readonly Gradient rewardFill = new(180, (0, Theme.Rgb(0xffdf6b)), (1, Theme.Rgb(0xff9a3c)));

    /// <summary>Also readable on the lower part of the center, which is darker than its middle.</summary>
    static readonly SKColor centerTextColor = Contrast.GetTextColor(centerFill.Stops[^1].Color);

    readonly MarbleDice dice = new(DiceSize);
    readonly Label curDiceCount = Text("", Theme.FontSizes.Message, centerTextColor);
    readonly Label allDiceCount = Text("", Theme.FontSizes.Tab, centerTextColor);
    readonly Label lapCount = SmallText("");
    readonly MarbleRewardToolTip tooltip = new();

    /// <summary>Active while the dice roll and the star moves. Toasts wait until this has ended.</summary>
    readonly SceneObject animationMarker = new("Show") { Active = false };
    MarbleBoard board = null!;
    VL2ButtonDirection rewardBtn = null!;

    protected override bool HasFullPageImage => true;

    protected override void Build()
    {
        base.Build();
        rewardBtn = Button("MISSION_CLAIM".UiLocalize(), ButtonStyles.Primary, ButtonWidth).OnClick(OnClickGetReward);
        var rewardListButton = Button("EVENT_ALL_GIFTS".UiLocalize(), width: ButtonWidth, height: 72, icon: "list")
            .OnClick(OnClickRewardList);
        var rewardImage = new Image().Sized(RewardImageSize, RewardImageSize);
        rewardImage.ApplySprite("Atlases/Atlas_LuckyBox", "closed_5");
        var rollButton = Button("EVENT_ROLL".UiLocalize(), ButtonStyles.Primary, RollButtonWidth, RollButtonHeight)
            .OnClick(OnClickThrowDice);
        rollButton.Label.Size = RollFontSize;
        rollButton.Label.Italic = true;
        rollButton.Radius = Shape.Round;
        board = new(
            new Shape(CenterWidth, CenterHeight, centerFill, Theme.Cards.LargeRadius).With(
                new Shape(170, 36, Theme.TextColor.WithAlpha(0x38)) { IsEllipse = true }.At(-165, -112),
                dice.At(-165, 0),
                Column(10, Row(12, new Icon("dice", 40, centerTextColor), curDiceCount), rollButton, allDiceCount)
                    .At(136, RollOffsetY)
            ),
            (cell, name) => tooltip.Show(name, cell)
        );
        Object.With(
            board.At((MarbleBoard.BoardWidth - Width) / 2 + 22, -BodyOffset),
            PageCard(CardWidth, MarbleBoard.BoardHeight)
                .With(
                    new Shape(CardWidth, RewardAreaHeight, rewardFill, Theme.Cards.Radius)
                    {
                        RoundedCorners = Corners.Top,
                    }
                        .WithGlow()
                        .With(rewardImage)
                        .AnchoredInParent(top: 0),
                    Column(6, Text("EVENT_LAP_GIFT".UiLocalize(), Theme.FontSizes.Message), lapCount).At(0, -22),
                    Column(18, rewardBtn, rewardListButton).AnchoredInParent(bottom: 40)
                )
                .At((Width - CardWidth) / 2 - SideMargin, -BodyOffset),
            tooltip
        );
        animationMarker.Parent = Object;
        Toast.SuspendWhile(animationMarker.Add<Widget>());
    }
}
