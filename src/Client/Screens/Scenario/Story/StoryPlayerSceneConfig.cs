using Orrik.Host;

namespace Velmora;

/// <summary>Starts a story, continues it after a play, and ends it.</summary>
public sealed partial class StoryPlayerSceneConfig : SceneVL2Config
{
    /// <summary>The mode of the empty deck that replaces the player's own while a quest is running.</summary>
    internal const string DeckMode = "mainquest";

    /// <summary>
    /// The quests whose songs explain types of notes. The necessary animations are downloaded while the story is
    /// running.
    /// </summary>
    static readonly int[] noteLessonQuests = [1, 3, 5];
    static readonly string[] noteTypes = ["Tap", "Long", "Slide", "Flick", "SuperFlick", "Vibrato"];

    StoryControls? controls;

    StoryPlayerSceneInitData InitData => (StoryPlayerSceneInitData)SceneVL2!.InitData!;

    public override void OnStart()
    {
        controls = StoryControls.Create();
        if (InitData.MainQuestData == null)
            return;
        InitData.Player.DeckManager.ApplyDeck(DeckMode, new());
        ScenarioDialog.IsDoubleSpeed = false;
    }

    public override void OnFadeOutComplete()
    {
        if (InitData.ForEndProcess)
            ProcessEnd();
        else
            StartScenario();
    }

    public override void OnClose()
    {
        base.OnClose();
        VL2AudioPlayer.StopOutgameBGM();
        ScenarioPlayer.Inst?.ActiveSkipButtonEvent = null;
        controls?.Object.Destroy();
    }

    /// <summary>
    /// The scene looks like the cover of the transition and that of the story's background, so that nothing flickers
    /// between the two.
    /// </summary>
    protected override void Build() =>
        Object.With(new Shape { Fill = Theme.Sky.Cover }.Anchored(0, 0, 0, 0), new Sparkles());

    void StartScenario()
    {
        if (InitData.MainQuestData is not { } quest)
            PlayScript();
        else if (ScenarioPlayer.Inst is { MainQuestData: not null } story)
            ContinueStory(story);
        else
            StartQuest(quest);
    }

    void StartQuest(MainQuestData quest)
    {
        BackBtnEnabled = true;
        new MainQuestPlayProcessor(InitData.Player.MainQuestManager).StartMainQuest(quest);
        if (quest.MainQuestBase.EpisodeID == 1 && noteLessonQuests.Contains(quest.MainQuestBase.MainQuestID))
            foreach (var note in noteTypes)
                Object
                    .GetOrAdd<LoadingCommon>()
                    .LoadOnDemandAtlas($"Atlas_Ingame_Tutorial_{note}", success: null, failure: null);
        ConnectControls(ScenarioPlayer.Inst);
    }

    /// <summary>Continues the story when the player returns from a scene to which it had led.</summary>
    void ContinueStory(ScenarioPlayer story)
    {
        BackBtnEnabled = false;
        story.ActiveSkipButtonEvent = controls!.Show;
        story.ReloadCharacterTexture();
        story.SendScenarioMessage("INGAME_CLEAR_RESULT");
    }

    /// <summary>
    /// Plays a script without a quest. If another script is already running, this one counts as played, because the
    /// caller waits for its end.
    /// </summary>
    void PlayScript()
    {
        if (ScenarioPlayer.IsOpen)
        {
            ProcessEnd();
            return;
        }
        var player = ScenarioPlayer.Init();
        ConnectControls(player);
        player.AllSequenceEndEvent.Add(ProcessEnd);
        player.OnSequenceCancelEvent.Add(ProcessEnd);
        player.PlayTalkSequence(InitData.ScenarioResourceKey);
    }

    void ConnectControls(ScenarioPlayer? player)
    {
        player?.ShowSkipButton = InitData.ShowSkipButton;
        player?.ActiveSkipButtonEvent = controls!.Show;
    }
}
