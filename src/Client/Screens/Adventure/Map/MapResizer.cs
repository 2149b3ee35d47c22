using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets two fingers or the wheel zoom the map below its object, and shows how far. While somebody talks the map rests.
/// </summary>
public sealed class MapResizer : Component
{
    /// <summary>The fingers spread so far for one unit of scale.</summary>
    const float UnitsPerScale = 661;
    const double FadeSeconds = 0.5;
    const double FadeDelay = 0.4;

    Zoom zoom = null!;
    float startScale;

    public float zoomMaxScale { get; init; } = 1;
    public float zoomMinScale { get; init; } = 0.5f;

    /// <summary>
    /// Gets where the scale stands between the least and the largest, from 0 to 1, and what lies beyond.
    /// </summary>
    public Action<float>? OnChange { get; set; }

    public ScrollView View { get; set; } = null!;

    /// <summary>Tells the same to the player; it takes no touch.</summary>
    public Bar Slider { get; set; } = null!;

    public float ScaleAt(float value) => Blend.Lerp(zoomMinScale, zoomMaxScale, Math.Clamp(value, 0, 1));

    protected override void Created()
    {
        zoom = Object.GetOrAdd<Zoom>();
        zoom.Begun.Add(() => startScale = Object.Scale.X);
        zoom.Changed.Add(Change);
        zoom.Ended.Add(() => Slider.FadeTo(0, FadeSeconds, FadeDelay));
        Slider.Alpha = 0;
    }

    protected override void Frame()
    {
        if (View.IsEnabled == ScenarioDialog.IsOpen)
            View.IsEnabled = !ScenarioDialog.IsOpen;
    }

    void Change()
    {
        if (ScenarioDialog.IsOpen || SceneManager.GetCurrentScene() is SceneVL2 { ScenePopupTrack.Running: true })
            return;
        float value = (startScale + zoom.Spread / UnitsPerScale - zoomMinScale) / (zoomMaxScale - zoomMinScale);
        Slider.Object.Get<AlphaTween>()?.Stop();
        (Slider.Alpha, Slider.Value) = (1, value);
        OnChange?.Invoke(value);
    }
}
