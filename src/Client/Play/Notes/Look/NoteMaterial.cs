using SkiaSharp;

namespace Velmora;

/// <summary>
/// How notes fade along their lane: in at its far end, out behind the player, and wherever an effect hides them. All
/// notes share one.
/// </summary>
public sealed class NoteMaterial
{
    const int Steps = 40;
    const float NearZ = -2;
    const float FarZ = PlayField.LaneLength * PlayField.FarRatio;

    readonly Dictionary<SKColor, SKShader> along = [];

    public static NoteMaterial Shared { get; } = new();

    // Along the way d, from 0 at the far end to 1 where notes are hit, a note loses bias + slope x (d - pos) of its
    // alpha.
    public float Bias { get; private set; }
    public float Slope { get; private set; } = 1;
    public float Pos { get; private set; } = 1;

    public void Set(float bias, float slope, float pos)
    {
        if ((bias, slope, pos) == (Bias, Slope, Pos))
            return;
        (Bias, Slope, Pos) = (bias, slope, pos);
        foreach (var shader in along.Values)
            shader.Dispose();
        along.Clear();
    }

    /// <summary>From 0 to 1, by the place along the lane.</summary>
    public float AlphaAt(float z)
    {
        float d = 1 - z / FarZ;
        float shown = 1 - Math.Clamp(Bias + Slope * (d - Pos), 0, 1);
        return shown * Math.Clamp((FarZ - z) / Theme.Notes.FadeIn, 0, 1) * Math.Clamp((z - NearZ) / -NearZ, 0, 1);
    }

    /// <summary>A colour that fades like this over the whole lane, y being the place along it.</summary>
    public SKShader Along(SKColor color)
    {
        if (along.TryGetValue(color, out var known))
            return known;
        var colors = new SKColor[Steps + 1];
        for (int i = 0; i <= Steps; i++)
            colors[i] = color.WithAlpha((byte)(color.Alpha * AlphaAt(NearZ + (FarZ - NearZ) * i / Steps) + 0.5f));
        return along[color] = SKShader.CreateLinearGradient(
            new(0, NearZ),
            new(0, FarZ),
            colors,
            null,
            SKShaderTileMode.Clamp
        );
    }
}
