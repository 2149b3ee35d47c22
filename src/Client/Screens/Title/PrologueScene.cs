using Orrik.Foundation;

namespace Velmora;

/// <summary>How the story begins for a player without a name.</summary>
[Scene(2)]
public sealed class PrologueScene : SceneVL2<PrologueSceneConfig>;

/// <summary>The player chooses a name, and the story goes on.</summary>
public sealed class PrologueSceneConfig : SceneVL2Config
{
    const int FirstEpisode = 1;

    public override void OnStart() => VariableFrameController.Current?.OverrideFrameRate(true);

    public override void OnFadeOutComplete()
    {
        Debug.Log("TitleScene() - fadeout complete");
        StartScenario();
    }

    /// <summary>The story's last picture stays until here.</summary>
    public override void OnClose()
    {
        ScenarioPlayer.DestroyInstance();
        VL2AudioPlayer.StopBGM();
        base.OnClose();
    }

    /// <summary>There is no way back.</summary>
    public override bool OnPressedBackButton() => true;

    protected override void Build() => Object.With(new NightSky(), new Mountains());

    /// <summary>The story asks for the name. Where it can't be told, there is still the question.</summary>
    void StartScenario()
    {
        var story = ScenarioPlayer.Init();
        story.PreActionEverySequence += static row => Debug.Log($"sp_PreActionEverySequence : {row}");
        story.AllSequenceEndEvent.Add(static () => Debug.Log("sp_AllSequenceEndEvent"));
        story.AddCall("NICKNAME", CR_ShowNicknameInputPopup);
        story.OnSequenceCancelEvent.Add(() => Run(CR_ShowNicknameInputPopup()));
        story.PlayTalkSequence("prologue");
    }

    IEnumerator<object?> CR_ShowNicknameInputPopup()
    {
        yield return null;
        ScenePopupTrack.Show(
            NickNamePopup.Create(
                new()
                {
                    OnSetNickNameComplete = _ =>
                    {
                        FA.LogScreen("NicknameComplete");
                        OpenMainScene();
                    },
                }
            )
        );
    }

    /// <summary>The game begins with the story's first quest.</summary>
    void OpenMainScene() =>
        m_Scene!.OpenScene(
            GameDefine.ENUM_SCENE_STORY_PLAYER,
            [new StoryPlayerSceneParam { MainQuestEpisodeId = FirstEpisode }]
        );
}
