using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The ways from this scene to others, always behind a cover.
partial class SceneHost
{
    /// <summary>
    /// Covers the screen, then changes to another scene. One that is open already starts again, without the popups that
    /// lay over it.
    /// </summary>
    /// <param name="beforeOpenScene">Runs once the screen is covered.</param>
    public void OpenScene(
        int sceneId,
        object?[]? param = null,
        bool isUpdateGC = true,
        Action? beforeOpenScene = null
    ) =>
        CheckSceneWhiteListState(
            sceneId,
            () =>
            {
                SelectTransition(sceneId);
                CoverAndChange(() =>
                {
                    beforeOpenScene?.Invoke();
                    if (SceneManager.OpenScene(sceneId, isUpdateGC, param) && sceneId == SceneId)
                        SceneConfig?.ScenePopupTrack.CloseAll(atOnce: true);
                });
            }
        );

    /// <summary>The same under a plain fade.</summary>
    public void OpenBackScene(int sceneId, object?[]? param = null, bool isUpdateGC = true) =>
        GoBack(sceneId, param, isUpdateGC, accepted: null);

    /// <summary>Back to where the player came from, or to the lobby.</summary>
    public void BackScene()
    {
        Debug.Log("BackScene");
        var previous = SceneStack.Instance.Previous;
        GoBack(
            previous?.SceneId ?? GameDefine.ENUM_SCENE_MAIN,
            [previous as object ?? new MainSceneParam { WentBack = true }],
            isUpdateGC: true,
            accepted: () =>
            {
                // Only now: who stays after all keeps the way that he came.
                SceneStack.Instance.Pop();
                SceneStack.Instance.Pop();
            }
        );
    }

    public void FadeOut(Action? covered = null) => InternalSceneTransition.OpenFadeOut(covered);

    public void FadeIn()
    {
        if (InternalSceneTransition.IsFadeOut)
            InternalSceneTransition.CloseFadeOut();
    }

    /// <summary>The back action of this scene.</summary>
    public virtual bool OnBack()
    {
        SceneConfig?.OnPressedBackButton();
        return true;
    }

    /// <summary>For <see cref="Scene.EVENT_BACK"/> the same as <see cref="OnBack"/>; nothing else is known.</summary>
    public bool OnEvent(int what) => what == EVENT_BACK && OnBack();

    /// <summary>Once a frame: the back key of the current scene.</summary>
    public static void UpdateBackBtn()
    {
        if (
            Keys.Back
            && !InputLock.LockInputState
            && SceneManager.GetCurrentScene() is SceneHost { SceneConfig.BackBtnEnabled: true } scene
        )
            scene.OnBack();
    }

    /// <summary>Goes on at once, later, or never, where something holds the player here.</summary>
    protected virtual void CheckSceneWhiteListState(int sceneId, Action nextAction) => nextAction();

    /// <summary>Chooses what covers the screen on the way to a scene.</summary>
    static void SelectTransition(int sceneId)
    {
        var attribute = SceneManager.GetSceneAttribute<TransitionOverrideAttribute>(sceneId);
        InternalSceneTransition.SelectTransition(attribute?.Key ?? InternalSceneTransition.Default, attribute?.Param);
    }

    void GoBack(int sceneId, object?[]? param, bool isUpdateGC, Action? accepted) =>
        CheckSceneWhiteListState(
            sceneId,
            () =>
            {
                InternalSceneTransition.SelectTransition(InternalSceneTransition.Default);
                CoverAndChange(() =>
                {
                    if (SceneManager.OpenScene(sceneId, isUpdateGC, param))
                        accepted?.Invoke();
                });
            }
        );

    static void CoverAndChange(Action changeScene) =>
        InternalSceneTransition.OpenFadeOut(() =>
        {
            try
            {
                changeScene();
            }
            catch (Exception error)
            {
                SceneManager.RollBackChange(error);
            }
        });
}
