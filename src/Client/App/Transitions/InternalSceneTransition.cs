using Orrik.Host;

namespace Velmora;

/// <summary>Covers the screen during scene changes and locks input meanwhile.</summary>
public static class InternalSceneTransition
{
    /// <summary>Key of the plain fade.</summary>
    public const string Default = "DEFAULT";

    static readonly SceneTransitionManager sceneTransitionManager = new();
    static FadeTransition? fade;

    /// <summary>Whether the screen is covered, or a cover is appearing or disappearing.</summary>
    public static bool IsFadeOut => sceneTransitionManager.Running;

    /// <summary>
    /// Identifies the current cover. It changes with every new one, so that callers can check whether theirs still
    /// exists.
    /// </summary>
    public static int CoverId => sceneTransitionManager.CoverId;

    /// <summary>Creates the covers unless they exist.</summary>
    public static void Open()
    {
        if (fade is { IsAlive: true })
            return;
        CleanUp();
        var ui = WidgetScreen.Inst.CameraTrans;
        fade = Template.Create<FadeTransition>(ui, active: false);
        sceneTransitionManager.AddTransition(Default, fade);
        sceneTransitionManager.AddTransition("TYPE_A", Template.Create<TransitionTypeA>(ui, active: false));
        sceneTransitionManager.AddTransition("TYPE_B", Template.Create<TransitionTypeB>(ui, active: false));
    }

    /// <summary>Destroys the covers and releases all input locks.</summary>
    public static void CleanUp()
    {
        sceneTransitionManager.Cleanup();
        InputLock.ClearLockInput();
    }

    /// <summary>Selects the next cover by its key. An unknown key changes nothing.</summary>
    public static void SelectTransition(string key, object? param = null) =>
        sceneTransitionManager.SelectTransition(key, param);

    /// <summary>Covers the screen.</summary>
    public static void OpenFadeOut(Action? covered = null) => sceneTransitionManager.StartTransitionOpening(covered);

    /// <summary>Covers the screen immediately, without an animation.</summary>
    public static void Cover() => sceneTransitionManager.Cover();

    /// <summary>Removes the cover.</summary>
    public static void CloseFadeOut(Action? uncovered = null) =>
        sceneTransitionManager.StartTransitionClosing(uncovered);

    /// <summary>Removes the cover immediately, without calling any callbacks.</summary>
    public static void Finish() => sceneTransitionManager.TerminateTransition();
}
