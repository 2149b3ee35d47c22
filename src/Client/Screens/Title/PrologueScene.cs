using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The prologue of the story, which is played for players without a name.</summary>
[Scene(GameDefine.ENUM_SCENE_PROLOGUE)]
public sealed class PrologueScene : SceneVL2<PrologueSceneConfig>;

/// <summary>Plays the prologue, lets the player choose a name, and starts the first quest.</summary>
public sealed class PrologueSceneConfig : SceneVL2Config
{
    const int FirstEpisode = 1;

    public override void OnStart() => VariableFrameController.Current?.OverrideFrameRate(true);

    public override void OnFadeOutComplete()
    {
        Debug.Log("TitleScene() - fadeout complete");
        StartScenario();
    }

    /// <summary>Ends the story. Its last background stays visible until then.</summary>
    public override void OnClose()
    {
        ScenarioPlayer.DestroyInstance();
        VL2AudioPlayer.StopBGM();
        base.OnClose();
    }

    /// <summary>Ignores the back action, because there is no previous scene.</summary>
    public override bool OnPressedBackButton() => true;

    /// <summary>Looks like the covers before and after it, so that nothing flickers between the two.</summary>
    protected override void Build() =>
        Object.With(new Shape { Fill = Theme.Sky.Cover }.Anchored(0, 0, 0, 0), new Sparkles());

    /// <summary>
    /// Plays the prologue, which opens the popup for the name. If the prologue can't be played, the popup opens at
    /// once.
    /// </summary>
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

    /// <summary>Starts the first quest of the story.</summary>
    void OpenMainScene() =>
        m_Scene!.OpenScene(
            GameDefine.ENUM_SCENE_STORY_PLAYER,
            [new StoryPlayerSceneParam { MainQuestEpisodeId = FirstEpisode }]
        );
}
