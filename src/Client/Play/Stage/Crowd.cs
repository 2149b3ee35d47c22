using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The audience on both sides of the lanes: its light sticks swing with the beat, the more wildly the better the play
/// goes.
/// </summary>
public sealed class Crowd : Widget
{
    const int Rows = 13;
    const float SideStep = 0.56f;
    const float FarthestX = 20;

    static readonly SKColor[] colors =
    [
        Theme.Rgb(0xff7ab8),
        Theme.Rgb(0x5ec8ff),
        Theme.Rgb(0xffd75e),
        Theme.Rgb(0x9d7bff),
        Theme.Rgb(0x6fe0b0),
    ];

    readonly List<Fan> sticks = [];
    SKRect[] pictures = [];
    SKRotationScaleMatrix[] places = [];
    SKColor[] tints = [];

    /// <summary>Everybody, the farthest first.</summary>
    public static Fan[] Fans { get; } = [.. Gather()];

    /// <summary>From 0, calm, to 4.</summary>
    public int Level { get; set; }

    /// <summary>
    /// Somebody in the audience: where the head is seen, how large a unit is there, and how near to the player the row
    /// is.
    /// </summary>
    public readonly record struct Fan(Vector2 Place, float Scale, float Lean, float Near, SKColor? Stick);

    protected override void Created()
    {
        (Depth, Touchable) = (PlayDepth.Crowd, false);
        sticks.AddRange(Fans.Where(static fan => fan.Stick != null));
        (pictures, places) = (new SKRect[sticks.Count], new SKRotationScaleMatrix[sticks.Count]);
        tints = [.. sticks.Select(static fan => fan.Stick!.Value.WithAlpha((byte)(255 * (0.85f - 0.3f * fan.Near))))];
    }

    protected override void Paint(SKCanvas canvas)
    {
        var sheet = NoteSheet.Image;
        var stick = NoteSheet.Stick;
        if (pictures[0].IsEmpty)
            Array.Fill(pictures, stick.Pixels);

        // Everybody swings to the other side at each beat, and hops on it.
        float swing = MathF.Sin((float)(PlayBeat.Count * Math.PI % (2 * Math.PI)));
        float wild = 0.12f + 0.1f * Level;
        float hop = (0.02f + 0.035f * Level) * PlayBeat.Strength;
        for (int i = 0; i < places.Length; i++)
        {
            var fan = sticks[i];
            float own = 0.75f + 0.25f * MathF.Sin(i * 2.4f);
            float angle = fan.Lean + swing * wild * own;
            var hand = fan.Place + new Vector2(0.2f, 0.3f + hop * own) * fan.Scale;
            places[i] = SKRotationScaleMatrix.Create(
                fan.Scale / NoteSheet.Detail,
                angle,
                hand.X,
                -hand.Y,
                -stick.Box.Left * NoteSheet.Detail,
                stick.Box.Bottom * NoteSheet.Detail
            );
        }
        canvas.DrawAtlas(
            sheet,
            pictures,
            places,
            tints,
            SKBlendMode.Modulate,
            NoteSheet.Plain,
            NoteInk.Faded(Shade.Alpha / 255f)
        );
    }

    static IEnumerable<Fan> Gather()
    {
        int seed = 7;
        for (int row = 0; row < Rows; row++)
            foreach (int side in (int[])[-1, 1])
                for (float x = 4.35f + row % 2 * 0.28f; x < FarthestX; x += SideStep)
                {
                    var (place, scale) = PlayView.See(
                        side * (x + Next() * 0.16f),
                        -2.2f + Next() * 0.14f,
                        7.6f - row * 0.7f
                    );
                    float lean = (Next() - 0.5f) * 0.6f;
                    var color = colors[(int)(Next() * colors.Length)];
                    yield return new(place, scale, lean, row / (Rows - 1f), Next() > 0.5f ? color : null);
                }

        float Next() => (seed = (int)(seed * 16807L % int.MaxValue)) / (float)int.MaxValue;
    }
}
