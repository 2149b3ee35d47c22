using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Base class of pages that play a dialogue of the story, with the buttons that change its speed or skip it.
/// </summary>
/// <param name="taps">
/// When the tests tap the screen, in seconds after the first line has appeared. One tap completes the current line, and
/// the next one continues.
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

    static void PlayDialogue(int questId)
    {
        controls = StoryControls.Create();
        var story = ScenarioPlayer.Init(questId);
        story.ShowSkipButton = true;
        story.ActiveSkipButtonEvent = controls.Show;
        story.PlayTalkSequence(story.MainQuestData!.MainQuestBase.ResourceKey);
    }
}

/// <summary>A dialogue of two stars. A tool for developers above it plays any other script.</summary>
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

/// <summary>A phone call, while the title of the episode is still visible.</summary>
sealed class PhoneCallPage() : StoryPage(4);
