namespace Velmora;

/// <summary>Lets a story begin, go on after its play, and come to its end.</summary>
public sealed partial class StoryPlayerSceneConfig : SceneVL2Config
{
    const string DeckMode = "mainquest";

    /// <summary>The quests whose songs explain notes: the pictures for that are fetched meanwhile.</summary>
    static readonly int[] lessons = [1, 3, 5];
    static readonly string[] lessonNotes = ["Tap", "Long", "Slide", "Flick", "SuperFlick", "Vibrato"];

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

    protected override void Build() => Object.With(new NightSky());

    void StartScenario()
    {
        if (InitData.MainQuestData is not { } quest)
            PlayScript();
        else if (ScenarioPlayer.Inst is { MainQuestData: not null } story)
            GoOn(story);
        else
            Begin(quest);
    }

    void Begin(MainQuestData quest)
    {
        BackBtnEnabled = true;
        new MainQuestPlayProcessor(InitData.Player.MainQuestManager).StartMainQuest(quest);
        if (quest.MainQuestBase.EpisodeID == 1 && lessons.Contains(quest.MainQuestBase.MainQuestID))
            foreach (var note in lessonNotes)
                Object
                    .Need<LoadingCommon>()
                    .LoadOnDemandAtlas($"Atlas_Ingame_Tutorial_{note}", success: null, failure: null);
        Show(ScenarioPlayer.Inst);
    }

    /// <summary>The player comes back from where the story had sent her.</summary>
    void GoOn(ScenarioPlayer story)
    {
        BackBtnEnabled = false;
        story.ActiveSkipButtonEvent = controls!.Show;
        story.ReloadCharacterTexture();
        story.SendScenarioMessage("INGAME_CLEAR_RESULT");
    }

    /// <summary>While another script runs, this one counts as seen: somebody waits for its end.</summary>
    void PlayScript()
    {
        if (ScenarioPlayer.IsOpen)
        {
            ProcessEnd();
            return;
        }
        var player = ScenarioPlayer.Init();
        Show(player);
        player.AllSequenceEndEvent.Add(ProcessEnd);
        player.OnSequenceCancelEvent.Add(ProcessEnd);
        player.PlayTalkSequence(InitData.ScenarioResourceKey);
    }

    void Show(ScenarioPlayer? player)
    {
        player?.ShowSkipButton = InitData.ShowSkipButton;
        player?.ActiveSkipButtonEvent = controls!.Show;
    }
}
