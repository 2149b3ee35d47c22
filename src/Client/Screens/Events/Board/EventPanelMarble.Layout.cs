using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class EventPanelMarble
{
    const float MeadowWidth = 622;
    const float MeadowHeight = 300;
    const float DiceSize = 300;
    const float RollWidth = 304;
    const float RollHeight = 118;
    const float RollSize = 50;
    const float CardWidth = 274;
    const float GiftHeight = 300;
    const float GiftSize = 236;
    const float ButtonWidth = 222;
    const Corners Upper = Corners.Top;

    static readonly Gradient meadow = new(180, (0, Theme.Rgb(0x7fe3b4)), (1, Theme.Rgb(0x3cc291)));
    static readonly Gradient sunrise = new(180, (0, Theme.Rgb(0xffdf6b)), (1, Theme.Rgb(0xff9a3c)));

    readonly MarbleDice dice = new(DiceSize);
    readonly Label curDiceCount = Text("", Theme.Text.Message, SKColors.White);
    readonly Label allDiceCount = Text("", Theme.Text.Tab, SKColors.White);
    readonly Label lapCount = Small("");
    readonly MarbleRewardToolTip tooltip = new();

    /// <summary>Is there while the die rolls and the star moves: toasts wait for it.</summary>
    readonly SceneObject show = new("Show") { Active = false };
    MarbleBoard board = null!;
    VL2ButtonDirection rewardBtn = null!;

    protected override bool IsPictureWhole => true;

    protected override void Build()
    {
        base.Build();
        rewardBtn = Button("MISSION_CLAIM".UiLocalize(), Look.Go, ButtonWidth).Then(OnClickGetReward);
        var gift = new Image().Sized(GiftSize, GiftSize);
        gift.ApplySprite("Atlases/Atlas_LuckyBox", "closed_5");
        var roll = Button("EVENT_ROLL".UiLocalize(), Look.Go, RollWidth, RollHeight).Then(OnClickThrowDice);
        (roll.Label.Size, roll.Label.Italic, roll.Radius) = (RollSize, true, Shape.Round);
        board = new(
            new Shape(MeadowWidth, MeadowHeight, meadow, Theme.Cards.LargeRadius).With(
                new Shape(170, 36, Theme.Ink.WithAlpha(0x38)) { Oval = true }.At(-165, -112),
                dice.At(-165, 0),
                Column(14, Row(12, new Icon("dice", 40), curDiceCount), roll, allDiceCount).At(136, 0)
            ),
            (cell, name) => tooltip.Show(name, cell)
        );
        Object.With(
            board.At((MarbleBoard.BoardWidth - Width) / 2 + 22, -BodyDown),
            Plate(CardWidth, MarbleBoard.BoardHeight)
                .With(
                    new Shape(CardWidth, GiftHeight, sunrise, Theme.Cards.Radius) { Rounded = Upper }
                        .Lit()
                        .With(gift)
                        .Inside(top: 0),
                    Column(6, Text("EVENT_LAP_GIFT".UiLocalize(), Theme.Text.Message), lapCount).At(0, -22),
                    Column(
                            18,
                            rewardBtn,
                            Button("EVENT_ALL_GIFTS".UiLocalize(), width: ButtonWidth, height: 72, icon: "list")
                                .Then(OnClickRewardList)
                        )
                        .Inside(bottom: 40)
                )
                .At((Width - CardWidth) / 2 - Side, -BodyDown),
            tooltip
        );
        show.Parent = Object;
        Toast.WaitFor(show.Add<Widget>());
    }
}
