using Orrik.Host;

namespace Velmora;

/// <summary>One line at a time at the foot of the picture, each at its moment on the wall clock.</summary>
sealed class ScenarioSubtitle : Component
{
    const double FadeSeconds = 0.4;
    const float TextSize = 44;
    const float TextWidth = 1500;
    const float Foot = -496;

    readonly Label words = new()
    {
        Size = TextSize,
        Width = TextWidth,
        Overflow = Overflow.GrowDown,
        Outline = (Theme.Night.WithAlpha(0x70), 3),
        Shadow = (Theme.Night, 0, 2, 14),
        Alpha = 0,
    };
    AlphaTween fade = null!;
    AlphaTween wordsFade = null!;
    Action? closed;
    bool isOn;

    public static ScenarioSubtitle? Inst
    {
        get => field is { Alive: true } ? field : null;
        private set;
    }

    /// <summary>Makes it, unless it is there; then it goes on with another handler.</summary>
    public static void Open(Action? onClose)
    {
        var subtitle = Inst ??= Template.Create<ScenarioSubtitle>(WidgetScreen.Inst.CameraTrans);
        subtitle.fade.Stop();
        subtitle.fade.Value = 1;
        subtitle.closed = onClose;
    }

    public static void Close() => Inst?.StartFadeOut();

    /// <summary>Lets a text come at this moment of the unscaled time. The one before it goes just in time.</summary>
    public IEnumerator<object?> PlaySubText(string text, double sync)
    {
        double start = isOn ? sync - FadeSeconds : sync;
        while (Clock.UnscaledTime < start)
            yield return null;
        if (isOn)
            yield return wordsFade.PlayTo(0, FadeSeconds);
        isOn = true;
        words.Text = Markup.Strip(text);
        yield return wordsFade.PlayTo(1, FadeSeconds);
    }

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Subtitles;
        fade = Object.Add<AlphaTween>();
        wordsFade = words.Object.Add<AlphaTween>();
        fade.Unscaled = wordsFade.Unscaled = true;
        Object.With(new Widget().Sized(Screen.Width, Screen.Height).Hung(bottom: 0).With(words.At(0, Foot))); // in a higher window, too, below the lanterns
    }

    void StartFadeOut() =>
        fade.PlayTo(0, FadeSeconds).Ended += play =>
        {
            if (!play.Completed || !Alive)
                return; // it was opened again
            if (closed is { } told)
                Log.Guard(told, $"{this}, closing");
            Object.Destroy();
        };
}
