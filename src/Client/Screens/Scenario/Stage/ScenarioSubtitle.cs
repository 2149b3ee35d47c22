using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows subtitles at the bottom of the screen, one at a time. Their times are in unscaled time, so they stay in sync
/// with the music.
/// </summary>
sealed class ScenarioSubtitle : Component
{
    const double FadeSeconds = 0.4;
    const float TextSize = 44;
    const float TextWidth = 1500;
    const float TextY = -496;

    readonly Label label = new()
    {
        Size = TextSize,
        Width = TextWidth,
        Overflow = Overflow.GrowVertically,
        Outline = (Theme.Night.WithAlpha(0x70), 3),
        Shadow = (Theme.Night, 0, 2, 14),
        Alpha = 0,
    };
    AlphaTween fade = null!;
    AlphaTween labelFade = null!;
    Action? closeHandler;
    bool isTextVisible;

    public static ScenarioSubtitle? Inst
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    /// <summary>Opens the subtitles. If they are already open, only replaces the handler.</summary>
    /// <param name="onClose">Called before the subtitles are destroyed.</param>
    public static void Open(Action? onClose)
    {
        var subtitle = Inst ??= Template.Create<ScenarioSubtitle>(WidgetScreen.Inst.CameraTrans);
        subtitle.fade.Stop();
        subtitle.fade.Value = 1;
        subtitle.closeHandler = onClose;
    }

    public static void Close() => Inst?.StartFadeOut();

    /// <summary>Shows a text at a point in unscaled time. The previous text disappears just before.</summary>
    public IEnumerator<object?> PlaySubText(string text, double time)
    {
        double startTime = isTextVisible ? time - FadeSeconds : time;
        while (Clock.UnscaledTime < startTime)
            yield return null;
        if (isTextVisible)
            yield return labelFade.PlayTo(0, FadeSeconds);
        isTextVisible = true;
        label.Text = Markup.Strip(text);
        yield return labelFade.PlayTo(1, FadeSeconds);
    }

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Subtitles;
        fade = Object.Add<AlphaTween>();
        labelFade = label.Object.Add<AlphaTween>();
        fade.UsesUnscaledTime = labelFade.UsesUnscaledTime = true;
        // Anchored to the bottom edge, so that the text stays below the lanterns in taller windows, too.
        Object.With(new Widget().Sized(Screen.Width, Screen.Height).Anchored(bottom: 0).With(label.At(0, TextY)));
    }

    void StartFadeOut() =>
        fade.PlayTo(0, FadeSeconds).Ended += playback =>
        {
            // The subtitles were opened again meanwhile.
            if (!playback.Completed || !IsAlive)
                return;
            if (closeHandler is { } handler)
                Log.TryRun(handler, $"{this}, closing");
            Object.Destroy();
        };
}
