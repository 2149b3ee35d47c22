using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>A story as players see it, with the pills for speed and skip.</summary>
/// <param name="taps">
/// When it is tapped for its picture, in seconds after the first words: one tap shows the whole line, the next goes on.
/// </param>
abstract class StoryPage(int quest, params double[] taps)
    : ScenePage(BackdropScene.Id, new BackdropSceneParam(() => PlayDialogue(quest)))
{
    static StoryControls? controls;
    double? start;
    int tapCount;

    protected internal override double SecondsBeforeScreenshot => 6 + taps.LastOrDefault();

    protected override void Frame()
    {
        base.Frame();
        if (Clock.Source is not ManualClock || ScenarioDialog.IsClose)
            return;
        start ??= Clock.Time;
        if (tapCount >= taps.Length || Clock.Time - start < taps[tapCount])
            return;
        Touches.Release(Touches.Press(new(Screen.Width / 2f, Screen.Height / 2f)));
        tapCount++;
    }

    protected override void Destroyed()
    {
        ScenarioPlayer.DestroyInstance();
        controls?.Object.Destroy();
        base.Destroyed();
    }

    static void PlayDialogue(int quest)
    {
        controls = StoryControls.Create();
        var story = ScenarioPlayer.Init(quest);
        story.ShowSkipButton = true;
        story.ActiveSkipButtonEvent = controls.Show;
        story.PlayTalkSequence(story.MainQuestData!.MainQuestBase.ResourceKey);
    }
}

/// <summary>
/// Two stars, and a line that the last verse runs away from. Above them any other script can be played.
/// </summary>
sealed class TalkPage() : StoryPage(32, 0.5, 1.2)
{
    ScenarioViewer? viewer;

    protected override void Frame()
    {
        base.Frame();
        if (viewer != null || ScenarioDialog.IsClose)
            return;
        viewer = new() { Key = "story_3_5", Object = { Parent = WidgetScreen.Inst.CameraTrans } };
    }

    protected override void Destroyed()
    {
        viewer?.Object.Destroy();
        base.Destroyed();
    }
}

/// <summary>Somebody calls, and the title of the story still stands.</summary>
sealed class PhoneCallPage() : StoryPage(4);
