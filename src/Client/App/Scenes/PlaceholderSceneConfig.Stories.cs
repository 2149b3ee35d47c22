using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Until stories have their screen: a button for each script.
partial class PlaceholderSceneConfig
{
    const string Story = "STORY";

    StoryControls? controls;

    public override void OnClose()
    {
        base.OnClose();
        if (controls == null) return;
        VL2AudioPlayer.StopOutgameBGM();
        ScenarioPlayer.Inst?.ActiveSkipButtonEvent = null;
        controls.Object.Destroy();
    }

    /// <summary>A story that comes back from its play goes on.</summary>
    void ShowStories()
    {
        controls = StoryControls.Create();
        if (ScenarioPlayer.Inst is { } story)
        {
            story.ActiveSkipButtonEvent = controls.Show;
            story.ReloadCharacterTexture();
            story.SendScenarioMessage("INGAME_CLEAR_RESULT");
        }
        else Run(ShowScripts());
    }

    IEnumerator<object?> ShowScripts()
    {
        var scripts = new ScenarioTableManager("Scenario", "Scenario");
        yield return scripts.LoadingFirstWave();
        sceneGrid.Object.DestroyAllChildren();
        foreach (var script in scripts.Scripts) sceneGrid.With(SmallButton(script.ResourceKey, () => Play(script)));
    }

    void Play(ScenarioInfo script)
    {
        if (script.TriggerKey == Story) new MainQuestPlayProcessor(VL2Util.User.MainQuestManager).StartMainQuest(script.TriggerParam1);
        else ScenarioPlayer.Init().PlayTalkSequence(script.ResourceKey);
        ScenarioPlayer.Inst?.ShowSkipButton = true;
        ScenarioPlayer.Inst?.ActiveSkipButtonEvent = controls!.Show;
    }
}
