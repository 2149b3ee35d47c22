using Orrik.Host;

namespace Velmora;

/// <summary>
/// A box with a reward. While it can be opened, it hops at regular intervals. It shakes when it is clicked, until the
/// server has answered.
/// </summary>
public sealed class LuckyBoxSlot : Widget
{
    public const float Size = 290;

    const string Atlas = "Atlases/Atlas_LuckyBox";
    const double HopSeconds = 0.55;
    const double RestSeconds = 0.35;
    const double TurnSeconds = HopSeconds + RestSeconds;
    const double ShakeSeconds = 0.2;
    const float HopHeight = 44;
    const float ShakeAngle = 6;
    const float WaitingSaturation = 0.25f;

    const float StandWidth = 270;
    const float StandHeight = 54;
    const float StandOffset = 22;
    const float StandDepth = 20;
    const float StandBorderWidth = 4;
    static readonly Gradient standFill = new(180, (0, Theme.Rgb(0x8c7bff)), (1, Theme.Rgb(0x5b35c8)));

    readonly Image image = new()
    {
        Width = Size,
        Height = Size,
        Pivot = Pivot.Bottom,
    };
    readonly int index;
    readonly int boxCount;
    State state;

    enum State
    {
        Waiting,
        Ready,
        Shaking,
        Open,
    }

    /// <param name="index">Index of the box, which determines its color and when it hops.</param>
    /// <param name="boxCount">Number of boxes on the screen.</param>
    public LuckyBoxSlot(int index, int boxCount, Action<LuckyBoxSlot> clicked)
    {
        this.index = index;
        this.boxCount = boxCount;
        SetSize(Size, Size);
        Object.Add<Trigger>().Clicked.Add(() => clicked(this));
        this.With(
            new Shape(StandWidth, StandHeight, Theme.Rgb(0x2c1a78), Shape.Round) { Shadows = [Theme.Cards.Shadow] }.At(
                0,
                StandOffset - StandDepth - Size / 2
            ),
            new Shape(StandWidth, StandHeight, standFill, Shape.Round)
                .WithBorder(new(StandBorderWidth, Theme.White(0xc0)))
                .At(0, StandOffset - Size / 2),
            image.At(0, -Size / 2)
        );
        Close(isReady: false);
    }

    public void Shake() => state = State.Shaking;

    public void Open()
    {
        state = State.Open;
        image.ApplySprite(Atlas, $"open_{index + 1}");
    }

    /// <param name="isReady">Whether the player can open the box now.</param>
    public void Close(bool isReady)
    {
        if (state == State.Open || image.SpriteName == "")
            image.ApplySprite(Atlas, $"closed_{index + 1}");
        state = isReady ? State.Ready : State.Waiting;
        image.Saturation = isReady ? 1 : WaitingSaturation;
        IsTouchable = isReady;
    }

    protected override void Frame()
    {
        // The boxes hop one after another, so each one waits until those before it are done.
        double elapsed = Clock.Time % (boxCount * TurnSeconds) - index * TurnSeconds;
        bool isHopping = state == State.Ready && elapsed is > 0 and < HopSeconds;
        float height = isHopping ? HopHeight * MathF.Sin((float)(elapsed / HopSeconds * Math.PI)) : 0;
        image.Object.Y = -Size / 2 + height;

        bool isShaking = state == State.Shaking;
        float angle = isShaking ? ShakeAngle * MathF.Sin((float)(Clock.Time / ShakeSeconds * Math.Tau)) : 0;
        image.Object.EulerAngles = new(0, 0, angle);
    }
}
