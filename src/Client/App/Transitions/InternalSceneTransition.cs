using Orrik.Host;

namespace Velmora;

/// <summary>Covers the screen while scenes change, and locks input meanwhile.</summary>
public static class InternalSceneTransition
{
    /// <summary>The plain fade.</summary>
    public const string Default = "DEFAULT";

    static readonly SceneTransitionManager sceneTransitionManager = new();
    static FadeTransition? fade;

    /// <summary>Whether a cover stands, comes or goes.</summary>
    public static bool IsFadeOut => sceneTransitionManager.Running;

    /// <summary>Grows with every cover: who lifts one can see whether it is still the same.</summary>
    public static int CoverId => sceneTransitionManager.CoverId;

    /// <summary>Makes the covers, unless they are there.</summary>
    public static void Open()
    {
        if (fade is { IsAlive: true })
            return;
        CleanUp();
        var ui = WidgetScreen.Inst.CameraTrans;
        sceneTransitionManager.AddTransition(Default, fade = Template.Create<FadeTransition>(ui, active: false));
        sceneTransitionManager.AddTransition("TYPE_A", Template.Create<TransitionTypeA>(ui, active: false));
        sceneTransitionManager.AddTransition("TYPE_B", Template.Create<TransitionTypeB>(ui, active: false));
    }

    public static void CleanUp()
    {
        sceneTransitionManager.Cleanup();
        InputLock.ClearLockInput();
    }

    /// <summary>An unknown key changes nothing.</summary>
    public static void SelectTransition(string key, object? param = null) =>
        sceneTransitionManager.SelectTransition(key, param);

    /// <summary>Covers the screen.</summary>
    public static void OpenFadeOut(Action? covered = null) => sceneTransitionManager.StartTransitionOpening(covered);

    /// <summary>Covers it from the first moment.</summary>
    public static void Cover() => sceneTransitionManager.Cover();

    /// <summary>Takes the cover away.</summary>
    public static void CloseFadeOut(Action? uncovered = null) =>
        sceneTransitionManager.StartTransitionClosing(uncovered);

    /// <summary>Ends it at once, whatever it waits for.</summary>
    public static void Finish() => sceneTransitionManager.TerminateTransition();
}
