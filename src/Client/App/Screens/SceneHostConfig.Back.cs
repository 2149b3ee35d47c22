using Orrik.Host;

namespace Velmora;

// The back action of a screen, and what runs every minute whichever screen shows.
partial class SceneHostConfig
{
    const double SchedulingTime = 60;

    static Action? scheduledAction;
    static double? lastRunTime;

    /// <summary>
    /// Asked in their order when no popup takes the back action; the first that answers true takes it.
    /// </summary>
    public event Func<bool>? OnPressedBackButtonEvent;

    /// <summary>Runs once a minute, but not during a play.</summary>
    public static Action? schedulingFunction
    {
        set => (scheduledAction, lastRunTime) = (value, null);
    }

    /// <summary>Forgets the function that runs every minute.</summary>
    public static void ClearScehduling() => scheduledAction = null;

    public bool InvokeOnPressedbackButtonEvent()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(OnPressedBackButtonEvent))
            if (handler())
                return true;
        return false;
    }

    /// <summary>The back action: popups first, then handlers, then the scene before this one.</summary>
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
        if (SceneManager.CurrentSceneId != Orrik.Foundation.GameDefine.ENUM_SCENE_INGAME)
            scheduledAction();
    }
}
