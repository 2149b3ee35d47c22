using SkiaSharp;

namespace Velmora;

/// <summary>
/// Determines the opacity of notes along the lanes: they fade in at the far end, fade out behind the hit positions, and
/// disappear where an effect hides them.
/// </summary>
public sealed class NoteMaterial
{
    const int Steps = 40;
    const float NearZ = -2;
    const float FarZ = PlayField.LaneLength * PlayField.DrawDistanceRatio;

    /// <summary>The shaders that have been created for the current settings.</summary>
    readonly Dictionary<(SKColor Color, int LayerCount), SKShader> shaders = [];

    public static NoteMaterial Shared { get; } = new();

    // Effects hide notes by bias + slope * (d - pos), limited to 0 (visible) to 1 (hidden). d is the progress of a
    // note, from 0 at the far end to 1 at the hit position.
    public float Bias { get; private set; }
    public float Slope { get; private set; } = 1;
    public float Pos { get; private set; } = 1;

    public void Set(float bias, float slope, float pos)
    {
        if ((bias, slope, pos) == (Bias, Slope, Pos))
            return;
        Bias = bias;
        Slope = slope;
        Pos = pos;
        foreach (var shader in shaders.Values)
            shader.Dispose();
        shaders.Clear();
    }

    /// <summary>Returns the opacity of a note from 0 to 1.</summary>
    /// <param name="z">Distance to the hit position in units of the lanes.</param>
    public float GetAlpha(float z)
    {
        float d = 1 - z / FarZ;
        float effectAlpha = 1 - Math.Clamp(Bias + Slope * (d - Pos), 0, 1);
        return effectAlpha
            * Math.Clamp((FarZ - z) / Theme.Notes.FadeInLength, 0, 1)
            * Math.Clamp((z - NearZ) / -NearZ, 0, 1);
    }

    /// <summary>
    /// Returns a shader with a color whose opacity follows <see cref="GetAlpha"/>. Its y axis is the distance to the
    /// hit position. The shader is reused until the settings change.
    /// </summary>
    /// <param name="layerCount">
    /// The opacity is that of this many layers on top of each other. More layers look more solid where notes fade.
    /// </param>
    public SKShader GetShader(SKColor color, int layerCount = 1)
    {
        if (shaders.TryGetValue((color, layerCount), out var existing))
            return existing;
        var colors = new SKColor[Steps + 1];
        for (int i = 0; i <= Steps; i++)
        {
            float transparency = 1 - GetAlpha(NearZ + (FarZ - NearZ) * i / Steps);
            float alpha = 1 - MathF.Pow(transparency, layerCount);
            colors[i] = color.WithAlpha((byte)(color.Alpha * alpha + 0.5f));
        }
        return shaders[(color, layerCount)] = SKShader.CreateLinearGradient(
            new(0, NearZ),
            new(0, FarZ),
            colors,
            null,
            SKShaderTileMode.Clamp
        );
    }
}
