using Orrik.Host;

namespace Velmora;

/// <summary>A box with a gift. It hops when its turn comes, shakes when it is touched, and opens.</summary>
public sealed class LuckyBoxSlot : Widget
{
    public const float Size = 290;

    const string Atlas = "Atlases/Atlas_LuckyBox";
    const double HopSeconds = 0.55;
    const double RestSeconds = 0.35;
    const double ShakeSeconds = 0.2;
    const float HopHeight = 44;
    const float ShakeAngle = 6;
    const float Faded = 0.25f;

    const float StandWidth = 270;
    const float StandHeight = 54;
    const float StandUp = 22;
    const float StandThick = 20;
    const float StandRing = 4;
    static readonly Gradient stand = new(180, (0, Theme.Rgb(0x8c7bff)), (1, Theme.Rgb(0x5b35c8)));

    readonly Image picture = new()
    {
        Width = Size,
        Height = Size,
        Pivot = Pivot.Bottom,
    };
    readonly int place;
    readonly int count;
    State state;

    enum State
    {
        Waiting,
        Ready,
        Shaking,
        Open,
    }

    /// <param name="place">From 0: its colour, and when it hops.</param>
    /// <param name="count">Of all boxes.</param>
    public LuckyBoxSlot(int place, int count, Action<LuckyBoxSlot> clicked)
    {
        (this.place, this.count) = (place, count);
        SetSize(Size, Size);
        Object.Add<Trigger>().Clicked.Add(() => clicked(this));
        this.With(
            new Shape(StandWidth, StandHeight, Theme.Rgb(0x2c1a78), Shape.Round) { Shadows = [Theme.Cards.Shadow] }.At(
                0,
                StandUp - StandThick - Size / 2
            ),
            new Shape(StandWidth, StandHeight, stand, Shape.Round)
                .Ringed(new(StandRing, Theme.White(0xc0)))
                .At(0, StandUp - Size / 2),
            picture.At(0, -Size / 2)
        );
        Close(isReady: false);
    }

    public void Shake() => state = State.Shaking;

    public void Open()
    {
        state = State.Open;
        picture.ApplySprite(Atlas, $"open_{place + 1}");
    }

    /// <param name="isReady">It can be opened again.</param>
    public void Close(bool isReady)
    {
        if (state == State.Open || picture.SpriteName == "")
            picture.ApplySprite(Atlas, $"closed_{place + 1}");
        state = isReady ? State.Ready : State.Waiting;
        picture.Saturation = isReady ? 1 : Faded;
        Touchable = isReady;
    }

    protected override void Frame()
    {
        double turn = Clock.Time % (count * (HopSeconds + RestSeconds)) - place * (HopSeconds + RestSeconds);
        bool hops = state == State.Ready && turn is > 0 and < HopSeconds;
        picture.Object.Y = -Size / 2 + (hops ? HopHeight * MathF.Sin((float)(turn / HopSeconds * Math.PI)) : 0);
        picture.Object.Angles = new(
            0,
            0,
            state == State.Shaking ? ShakeAngle * MathF.Sin((float)(Clock.Time / ShakeSeconds * Math.Tau)) : 0
        );
    }
}
