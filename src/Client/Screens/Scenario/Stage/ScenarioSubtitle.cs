using Orrik.Host;

namespace Velmora;

/// <summary>One line at a time at the foot of the picture, each at its moment on the wall clock.</summary>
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

    /// <summary>Makes it, unless it is there; then it goes on with another handler.</summary>
    public static void Open(Action? onClose)
    {
        var subtitle = Inst ??= Template.Create<ScenarioSubtitle>(WidgetScreen.Inst.CameraTrans);
        subtitle.fade.Stop();
        subtitle.fade.Value = 1;
        subtitle.closeHandler = onClose;
    }

    public static void Close() => Inst?.StartFadeOut();

    /// <summary>Lets a text come at this moment of the unscaled time. The one before it goes just in time.</summary>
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
        Object.With(new Widget().Sized(Screen.Width, Screen.Height).Anchored(bottom: 0).With(label.At(0, TextY))); // in a higher window, too, below the lanterns
    }

    void StartFadeOut() =>
        fade.PlayTo(0, FadeSeconds).Ended += playback =>
        {
            if (!playback.Completed || !IsAlive)
                return; // it was opened again
            if (closeHandler is { } handler)
                Log.TryRun(handler, $"{this}, closing");
            Object.Destroy();
        };
}
