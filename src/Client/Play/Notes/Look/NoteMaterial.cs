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
    const float FarZ = PlayField.LaneLength * PlayField.DrawDistanceRatio;

    readonly Dictionary<SKColor, SKShader> shaders = [];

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
        foreach (var shader in shaders.Values)
            shader.Dispose();
        shaders.Clear();
    }

    /// <summary>From 0 to 1, by the place along the lane.</summary>
    public float GetAlpha(float z)
    {
        float d = 1 - z / FarZ;
        float effectAlpha = 1 - Math.Clamp(Bias + Slope * (d - Pos), 0, 1);
        return effectAlpha
            * Math.Clamp((FarZ - z) / Theme.Notes.FadeInLength, 0, 1)
            * Math.Clamp((z - NearZ) / -NearZ, 0, 1);
    }

    /// <summary>A colour that fades like this over the whole lane, y being the place along it.</summary>
    public SKShader GetShader(SKColor color)
    {
        if (shaders.TryGetValue(color, out var existing))
            return existing;
        var colors = new SKColor[Steps + 1];
        for (int i = 0; i <= Steps; i++)
            colors[i] = color.WithAlpha((byte)(color.Alpha * GetAlpha(NearZ + (FarZ - NearZ) * i / Steps) + 0.5f));
        return shaders[color] = SKShader.CreateLinearGradient(
            new(0, NearZ),
            new(0, FarZ),
            colors,
            null,
            SKShaderTileMode.Clamp
        );
    }
}
