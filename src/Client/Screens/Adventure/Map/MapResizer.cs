using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets the player zoom the map with two fingers or the mouse wheel, and shows the zoom on a slider. The map can't be
/// moved or zoomed during talks.
/// </summary>
public sealed class MapResizer : Component
{
    /// <summary>How far the fingers have to move apart to increase the scale by 1.</summary>
    const float UnitsPerScale = 661;
    const double FadeSeconds = 0.5;
    const double FadeDelay = 0.4;

    Zoom zoom = null!;
    float startScale;

    public float zoomMaxScale { get; init; } = 1;
    public float zoomMinScale { get; init; } = 0.5f;

    /// <summary>
    /// Called when the player zooms, with 0 for the smallest scale and 1 for the largest one. The value may also be
    /// beyond that range.
    /// </summary>
    public Action<float>? OnChange { get; set; }

    public ScrollView View { get; set; } = null!;

    /// <summary>Shows the zoom while the player changes it. Can't be touched.</summary>
    public Bar Slider { get; set; } = null!;

    /// <summary>Returns the scale for a value of <see cref="OnChange"/>, limited to the allowed range.</summary>
    public float ScaleAt(float value) => Blend.Lerp(zoomMinScale, zoomMaxScale, Math.Clamp(value, 0, 1));

    protected override void Created()
    {
        zoom = Object.GetOrAdd<Zoom>();
        zoom.Begun.Add(() => startScale = Object.Scale.X);
        zoom.Changed.Add(Change);
        zoom.Ended.Add(() => Slider.FadeTo(0, FadeSeconds, FadeDelay));
        Slider.Alpha = 0;
    }

    protected override void Frame() => View.IsEnabled = !ScenarioDialog.IsOpen;

    void Change()
    {
        bool isPopupOpen = SceneManager.GetCurrentScene() is SceneVL2 { ScenePopupTrack.Running: true };
        if (ScenarioDialog.IsOpen || isPopupOpen)
            return;
        float value = (startScale + zoom.Spread / UnitsPerScale - zoomMinScale) / (zoomMaxScale - zoomMinScale);
        Slider.Object.Get<AlphaTween>()?.Stop();
        Slider.Alpha = 1;
        Slider.Value = value;
        OnChange?.Invoke(value);
    }
}
