/*
 * Builds two mirrored player panels and a half-round gauge with a hand. ShowScores gives both
 * panels the same lead with opposite signs and sets the angle that the hand aims for, and Frame
 * turns the hand there step by step. Everything stays hidden from Build until InitializeScoreData
 * is called.
 */
using Orrik.Host;
using SkiaSharp;
using static Velmora.InGameLayout;

namespace Velmora;

partial class UIInGame_PVPScore
{
    static readonly SKColor winningColor = Theme.Rgb(0xd8246f);
    static readonly SKColor losingColor = Theme.Rgb(0x41537e);

    readonly DuelPanel mine = new(isRight: false);
    readonly DuelPanel rival = new(isRight: true);
    readonly GainedValueLabel gain = new();
    readonly Widget battleGaugeObj = new();
    readonly Widget battleGaugeHandObj = new();

    protected override void Build()
    {
        // The pivot is at the bottom, so the hand turns around its lower end instead of its
        // middle.
        battleGaugeHandObj.With(
            new Shape(8, 50, SKColors.White, Shape.Round) { Pivot = Pivot.Bottom, Shadows = [new(2, 6, Theme.Night)] }
        );
        battleGaugeObj.With(
            new Shape(
                0,
                0,
                new Gradient(
                    90,
                    (0, Theme.Pink),
                    (0.47f, Theme.Rgb(0xff9cc8)),
                    (0.53f, Theme.Rgb(0x8fc8ff)),
                    (1, Theme.Rgb(0x2f7fe6))
                )
            )
            {
                // Half a circle with radius 66 around the origin, which is also the point that the
                // hand turns around.
                Path = SKPath.ParseSvgPathData("M-66 0 A66 66 0 0 1 66 0 Z"),
                Stroke = new(4, SKColors.White),
            },
            battleGaugeHandObj,
            new Shape(22, 22, Theme.Night, Shape.Round).WithBorder(new(4, SKColors.White))
        );
        // As a child of the player's panel, the gain is hidden and shown with it.
        mine.With(gain.At(DuelPanel.PanelWidth + 60, -DuelPanel.PanelHeight / 2));
        // The gauge is above the most distant notes, so that it doesn't hide them.
        Object.With(mine.AtTopLeft(48, 28), rival.AtTopLeft(1308, 28), battleGaugeObj.At(0, 460));
        SetVisible(false);
    }

    void SetVisible(bool on)
    {
        mine.Object.Active = on;
        rival.Object.Active = on;
        battleGaugeObj.Object.Active = on;
    }

    /// <summary>
    /// The target is at most about 58 degrees to either side, as tanh(2) * 60 is 57.8. The hand can
    /// briefly swing past it, because Frame moves it like a spring.
    /// </summary>
    void SetHandRotation(float degrees) => battleGaugeHandObj.Object.EulerAngles = new(0, 0, degrees);

    /// <summary>
    /// Shows the leader's face as pixel art, the score, and the difference to the other player's score.
    /// </summary>
    sealed class DuelPanel : Widget
    {
        public const float PanelWidth = 464;
        public const float PanelHeight = 80;
        const float FaceSize = 72;

        readonly Image face = new Image().Sized(FaceSize, FaceSize);
        readonly Label score;
        readonly Label lead;

        public DuelPanel(bool isRight)
        {
            this.Sized(PanelWidth, PanelHeight).WithPivot(Pivot.TopLeft);
            // Each text is anchored at the end nearest its edge of the panel, so longer numbers
            // grow inwards. The score starts at 96 on the left panel, and ends at 464 - 96 = 368
            // on the right one.
            score = ValueLabel(40, SKColors.White, isRight ? Pivot.Right : Pivot.Left);
            lead = ValueLabel(Theme.FontSizes.Tab, SKColors.White, isRight ? Pivot.Left : Pivot.Right);
            this.With(
                InGamePanel(PanelWidth, PanelHeight),
                new Shape(FaceSize, FaceSize, isRight ? Theme.Rgb(0x2f6fc9) : Theme.Rgb(0xd8468d), 24)
                    .With(face)
                    .At(FromOuterEdge(PanelHeight / 2), -PanelHeight / 2),
                score.At(FromOuterEdge(96), -PanelHeight / 2),
                lead.At(FromOuterEdge(PanelWidth - 22), -PanelHeight / 2)
            );

            // The right panel is a mirror image of the left one.
            float FromOuterEdge(float x) => isRight ? PanelWidth - x : x;
        }

        /// <summary>
        /// Without a star, the face stays as it is.
        /// </summary>
        public void ShowFace(CharacterImageBase? star)
        {
            if (star != null)
                VL2Util.SetCharacterDotSprite(face, star);
        }

        public void Reset()
        {
            score.Text = "0";
            lead.Text = "";
        }

        /// <summary>
        /// The caller decides who is ahead, because the difference can't tell in a tie: both panels
        /// then show +0, but only the player's gets the winning color.
        /// </summary>
        public void Show(int points, int difference, bool isAhead)
        {
            score.Text = $"{points:N0}";
            // A negative number brings its own sign, so only the plus has to be added.
            lead.Text = difference >= 0 ? $"+{difference:N0}" : $"{difference:N0}";
            lead.Outline = (isAhead ? winningColor : losingColor, 5);
        }
    }
}
