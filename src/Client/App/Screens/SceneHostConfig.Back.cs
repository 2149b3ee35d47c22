using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The back action of a screen, and a function that runs once a minute on all screens except during a song.
partial class SceneHostConfig
{
    /// <summary>Seconds between two runs of the scheduled function.</summary>
    const double SchedulingTime = 60;

    static Action? scheduledAction;
    static double? lastRunTime;

    /// <summary>
    /// Called in order when no popup handles the back action. The first handler that returns true consumes it.
    /// </summary>
    public event Func<bool>? OnPressedBackButtonEvent;

    /// <summary>The function that runs once a minute, except during a song.</summary>
    public static Action? schedulingFunction
    {
        set
        {
            scheduledAction = value;
            lastRunTime = null;
        }
    }

    /// <summary>Removes the function that runs once a minute.</summary>
    public static void ClearScehduling() => scheduledAction = null;

    /// <summary>Calls the handlers of the back action. Returns whether one of them has consumed it.</summary>
    public bool InvokeOnPressedbackButtonEvent()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(OnPressedBackButtonEvent))
            if (handler())
                return true;
        return false;
    }

    /// <summary>
    /// Handles the back action: popups come first, then the event handlers. Otherwise the previous scene opens.
    /// </summary>
    public virtual bool OnPressedBackButton()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn_Back);
        if (ScenePopupTrack.Running)
            return ScenePopupTrack.OnBack();
        if (!InvokeOnPressedbackButtonEvent())
            m_Scene?.BackScene();
        return true;
    }

    static void RunScheduled()
    {
        if (scheduledAction == null || Clock.FrameStartTime - lastRunTime < SchedulingTime)
            return;
        lastRunTime = Clock.FrameStartTime;
        if (SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_INGAME)
            scheduledAction();
    }
}
