using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Counts today's visit, and shows the calendar when it is a new day.</summary>
/// <param name="request">Where the commands go along; without one they get their own.</param>
public sealed class ShowAttendPopupProcessor(
    IUserMenuContentsMapper contentsMapper,
    IUserAttendMapper attendMapper,
    WebRequest2? request = null
)
{
    /// <summary>
    /// Adds the commands. Whoever sends them hands the reply to the answer; null when there is nothing to do.
    /// </summary>
    /// <param name="useScenePopupTrack">The calendar waits behind the popups that are open.</param>
    public Action<string>? Process(bool useScenePopupTrack)
    {
        if (contentsMapper.GetMenuContentsState("ATTENDANCE") != MenuState.ST_UNLOCK)
            return null;
        var commands = (request ?? new()).setUserAttend().getAttendanceEvent();
        if (attendMapper.ShouldRequestRewardList())
            commands.getAttendRewardList();
        return reply =>
        {
            if (
                WebResponseProcessor.FindResult<SetUserAttendResponse>(WebProtocol.setUserAttend, reply)?.Status == true
            )
                ShowAttendPopup(useScenePopupTrack);
        };
    }

    /// <summary>Lets a story end first. If the player is elsewhere by then, she sees it another time.</summary>
    public static void ShowAttendPopup(bool useScenePopupTrack) =>
        RoutineTaskManager.RunDeferred(
            Wait.Until(static () => !WebRequest2.UI.IsStoryRunning),
            () =>
            {
                const string calendar = "DailyeventPopup";
                if (WebRequest2.UI.CurrentScene != GameDefine.ENUM_SCENE_MAIN)
                    return;
                if (useScenePopupTrack)
                    WebRequest2.UI.QueuePopup(calendar);
                else
                    WebRequest2.UI.OpenPopup(calendar);
            }
        );
}
