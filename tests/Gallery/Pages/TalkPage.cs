using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>A story as players see it, with the pills for speed and skip. For its picture it is read up to the line that runs away.</summary>
sealed class TalkPage() : ScenePage(StillScene.Id, new StillParam(Tell))
{
    /// <summary>In seconds after the first words: one shows the whole line, the next goes on.</summary>
    static readonly double[] taps = [0.5, 1.2];

    static StoryControls? controls;
    double? start;
    int tapped;

    protected internal override double Seconds => 8;

    protected override void Frame()
    {
        base.Frame();
        if (Clock.Source is not ManualClock || ScenarioDialog.IsClose) return;
        start ??= Clock.Time;
        if (tapped < taps.Length && Clock.Time - start > taps[tapped])
        {
            Touches.Release(Touches.Press(new(Screen.Width / 2f, Screen.Height / 2f)));
            tapped++;
        }
    }

    protected override void Destroyed()
    {
        ScenarioPlayer.DestroyInstance();
        controls?.Object.Destroy();
        base.Destroyed();
    }

    static void Tell()
    {
        controls = StoryControls.Create();
        var story = ScenarioPlayer.Init();
        story.ShowSkipButton = true;
        story.ActiveSkipButtonEvent = controls.Show;
        story.PlayTalkSequence("story_3_2");
    }
}
