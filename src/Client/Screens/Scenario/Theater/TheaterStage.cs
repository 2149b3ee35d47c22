using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A small stage: stars in large pixels, each at one of four places on one of three layers, and below them who speaks
/// and what.
/// </summary>
public sealed class TheaterStage : Column
{
    public const int Slots = 4;
    public const int PlacesPerLayer = 4;
    const int Layers = 3;
    const int SpeakerDepth = 25;
    const int ListenerDepth = 20;
    const int ScreenDepth = 100;

    /// <summary>What a star still has to go becomes a third smaller in each sixtieth of a second.</summary>
    const double RestOfStep = 2 / 3.0;
    const double StepsPerSecond = 60;
    const double EffectSeconds = 0.2;
    const float ShakeWay = 4.2f;

    public const float StageWidth = 1244;
    const float StageHeight = 480;
    const float Portrait = 192;
    const float FloorHeight = 170;
    const float PlaceGap = 262;
    const float FrontUp = -134;
    const float LayerUp = 56;
    const float LayerSmaller = 0.17f;
    const float Radius = 28;
    const float CurtainWidth = 150;
    const float ValanceHeight = 74;
    const float Scallop = StageWidth / 8;
    const float WordsHeight = 150;
    const float WordsSize = 34;
    const float WordsGap = 44;
    const float TabUp = 70;

    static readonly SKColor grey = new(128, 128, 128);
    internal static readonly Gradient Cloth = new(
        90,
        (0, Theme.Rgb(0x8a2148)),
        (0.3f, Theme.Rgb(0xd93a6e)),
        (0.55f, Theme.Rgb(0x9c2854)),
        (0.8f, Theme.Rgb(0xd93a6e)),
        (1, Theme.Rgb(0x8a2148))
    );

    readonly Image[] stars =
    [
        .. Enumerable
            .Range(0, Slots)
            .Select(static _ => new Image
            {
                Width = Portrait,
                Height = Portrait,
                Touchable = false,
            }),
    ];
    readonly float[] turns = new float[Slots];
    readonly NameTab speaker = new() { Pivot = Pivot.Left };
    readonly Label words = Message("", StageWidth - 2 * Theme.Popups.PaddingSide);
    readonly Shape flash = Cover();
    readonly Shape screen = Cover();

    public TheaterStage()
    {
        const float inside = StageWidth - CurtainWidth; // behind the curtains there is no need for any
        var room = new Panel { Clipping = Clipping.Hard, RegionSize = new(StageWidth, StageHeight) };
        room.With(
                new Shape(
                    inside,
                    StageHeight,
                    new Gradient(180, (0, Theme.Rgb(0x2a1466)), (0.7f, Theme.Rgb(0x9a4ab0)), (1, Theme.Rgb(0xff9fb8)))
                ),
                new Shape(
                    inside,
                    FloorHeight,
                    new Gradient(180, (0, Theme.Rgb(0xb56a72)), (1, Theme.Rgb(0x5a2f64)))
                ).At(0, (FloorHeight - StageHeight) / 2),
                new Shape(inside, 6, Theme.Rgb(0xffe3d6)).At(0, FloorHeight - StageHeight / 2)
            )
            .With(stars)
            .With(Curtain(-1), Curtain(1), Valance(), flash, screen);
        (words.Align, words.Size) = (TextAlign.Left, WordsSize);
        var plate = new Shape(StageWidth, WordsHeight, Theme.Box, Radius).With(
            speaker.At(Radius - StageWidth / 2, TabUp),
            words.At(0, -14)
        );
        Gap = WordsGap;
        this.With(new Widget().Sized(StageWidth, StageHeight).With(room), plate);
        Reset();
    }

    /// <summary>Whether somebody stands in this slot.</summary>
    public bool IsTaken(int slot) => stars[slot].Object.Active;

    /// <summary>Clears the stage.</summary>
    public void Reset()
    {
        screen.Color = SKColors.Transparent;
        flash.SetActive(false);
        foreach (var star in stars)
            star.SetActive(false);
    }

    public void Enter(int slot, NewCharacterBase star)
    {
        stars[slot].ApplyDotImage(star, costume: null);
        stars[slot].SetActive(true);
    }

    public void Say(string name, NewCharacterBase? star, string line)
    {
        speaker.SetActive(name != "");
        if (name != "")
            speaker.Show(name, star?.Element);
        words.Text = line;
    }

    /// <summary>Lets all stars but one stand in the shade; a number beyond them means nobody speaks.</summary>
    public void Light(int speaking)
    {
        for (int i = 0; i < Slots; i++)
            (stars[i].Color, stars[i].Depth) = i == speaking ? (SKColors.White, SpeakerDepth) : (grey, ListenerDepth);
    }

    /// <summary>Black and white stay, until a later change clears them.</summary>
    /// <param name="trembling">What a shake moves about its place in the middle.</param>
    public IEnumerator<object?> CoScreenFX(Component trembling, StageEffects effects)
    {
        var before = screen.Color;
        flash.SetActive(effects.Flash);
        for (double start = Clock.Time; Clock.Time - start < EffectSeconds; )
        {
            if (effects.Shake)
                trembling.At(Chance.Fraction(-ShakeWay, ShakeWay), Chance.Fraction(-ShakeWay, ShakeWay));
            Change((float)((Clock.Time - start) / EffectSeconds));
            yield return null;
        }
        Change(1);
        flash.SetActive(false);
        if (effects.Shake)
            trembling.At(0, 0);

        void Change(float share)
        {
            if (effects.BlackOut)
                screen.Color = SKColors.Black.WithAlpha((byte)(255 * share));
            if (effects.WhiteOut)
                screen.Color = SKColors.White.WithAlpha((byte)(255 * share));
            if (effects.Init)
                screen.Color = before.WithAlpha((byte)(before.Alpha * (1 - share)));
        }
    }

    /// <summary>Brings a star nearer to where she shall stand.</summary>
    /// <param name="layer">0 is the front one. One beyond the stage means the nearest; so does a place.</param>
    /// <param name="degrees">How far she has turned about herself.</param>
    /// <param name="seconds">Null for at once.</param>
    public void Move(int slot, int layer, int place, float degrees, double? seconds = null)
    {
        float share = seconds is { } passed ? (float)(1 - Math.Pow(RestOfStep, passed * StepsPerSecond)) : 1;
        (layer, place) = (Math.Clamp(layer, 0, Layers - 1), Math.Clamp(place, 0, PlacesPerLayer - 1));
        var star = stars[slot].Object;
        float size = 1 - layer * LayerSmaller;
        star.Position = Blend.Mix(
            star.Position,
            new Vector3(
                (place - (PlacesPerLayer - 1) / 2f) * PlaceGap * size,
                FrontUp + layer * LayerUp + Portrait * size / 2,
                0
            ),
            share
        );
        star.Scale = Blend.Mix(star.Scale, new Vector3(size, size, 1), share);
        turns[slot] = Blend.Mix(turns[slot], degrees, share);
        star.Angles = new(0, turns[slot], 0);
    }

    static Shape Cover() => new(StageWidth, StageHeight, SKColors.White) { Depth = ScreenDepth, Touchable = false };

    static Shape Curtain(int side) =>
        new Shape(CurtainWidth, StageHeight, Cloth)
        {
            Rounded = side < 0 ? Corners.TopLeft | Corners.BottomLeft : Corners.TopRight | Corners.BottomRight,
            Radius = Radius,
            Depth = SpeakerDepth + 1,
        }.At(side * (StageWidth - CurtainWidth) / 2, 0);

    static Shape Valance()
    {
        using var edge = new SKPathBuilder();
        edge.MoveTo(Radius, 0);
        edge.QuadTo(0, 0, 0, ValanceHeight / 2);
        for (int i = 0; i < 8; i++)
            edge.QuadTo((i + 0.5f) * Scallop, ValanceHeight * 1.5f, (i + 1) * Scallop, ValanceHeight / 2);
        edge.QuadTo(StageWidth, 0, StageWidth - Radius, 0);
        edge.Close();
        return new Shape(
            StageWidth,
            ValanceHeight,
            new Gradient(180, (0, Theme.Rgb(0x8a2148)), (1, Theme.Rgb(0xe0487c)))
        )
        {
            Path = edge.Detach(),
            PathBox = SKRect.Create(StageWidth, ValanceHeight),
            Stroke = new(6, Theme.Gold),
            Depth = SpeakerDepth + 2,
        }.At(0, (StageHeight - ValanceHeight) / 2);
    }
}

/// <summary>What happens to the whole stage with a line.</summary>
public readonly record struct StageEffects(
    bool Shake = false,
    bool Flash = false,
    bool WhiteOut = false,
    bool BlackOut = false,
    bool Init = false
);
