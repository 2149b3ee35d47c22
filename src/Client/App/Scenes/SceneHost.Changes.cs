using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Changes to other scenes, always behind a transition cover.
partial class SceneHost
{
    /// <summary>
    /// Covers the screen and changes to another scene. The current scene can also be requested: it starts again,
    /// without its popups.
    /// </summary>
    /// <param name="isUpdateGC">Whether to release textures that nothing uses anymore.</param>
    /// <param name="beforeOpenScene">Called once the screen is covered.</param>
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

    /// <summary>Covers the screen with the default fade and changes to another scene.</summary>
    public void OpenBackScene(int sceneId, object?[]? param = null, bool isUpdateGC = true) =>
        GoBack(sceneId, param, isUpdateGC, accepted: null);

    /// <summary>Returns to the previous scene in the history, or to the lobby if there is none.</summary>
    public void BackScene()
    {
        Debug.Log("BackScene");
        var previous = SceneStack.Instance.Previous;
        int previousSceneId = previous?.SceneId ?? GameDefine.ENUM_SCENE_MAIN;
        object param = (object?)previous ?? new MainSceneParam { WentBack = true };
        GoBack(
            previousSceneId,
            [param],
            isUpdateGC: true,
            accepted: () =>
            {
                // Removes the current and the previous scene, which is added again when it opens. If the change is
                // rejected, the history stays as it is.
                SceneStack.Instance.Pop();
                SceneStack.Instance.Pop();
            }
        );
    }

    /// <summary>Covers the screen with the selected transition cover.</summary>
    public void FadeOut(Action? covered = null) => InternalSceneTransition.OpenFadeOut(covered);

    /// <summary>Removes the transition cover if there is one.</summary>
    public void FadeIn()
    {
        if (InternalSceneTransition.IsFadeOut)
            InternalSceneTransition.CloseFadeOut();
    }

    /// <summary>Handles the back action.</summary>
    public virtual bool OnBack()
    {
        SceneConfig?.OnPressedBackButton();
        return true;
    }

    /// <summary>
    /// Handles an event. <see cref="Scene.EVENT_BACK"/> calls <see cref="OnBack"/>; all others are ignored.
    /// </summary>
    public bool OnEvent(int what) => what == EVENT_BACK && OnBack();

    /// <summary>Passes the back key on to the current scene. Called in every frame.</summary>
    public static void UpdateBackBtn()
    {
        if (
            Keys.Back
            && !InputLock.LockInputState
            && SceneManager.GetCurrentScene() is SceneHost { SceneConfig.BackBtnEnabled: true } scene
        )
            scene.OnBack();
    }

    /// <summary>
    /// Calls the action if the player may leave for another scene. Derived classes can first ask the player to confirm
    /// it.
    /// </summary>
    protected virtual void CheckSceneWhiteListState(int sceneId, Action nextAction) => nextAction();

    /// <summary>Selects the transition cover that the next scene requests.</summary>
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
