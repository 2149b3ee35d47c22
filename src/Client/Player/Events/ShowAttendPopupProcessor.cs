using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Reports the player's visit to the server, and shows the calendar if it is the first one of the day.
/// </summary>
/// <param name="request">The request to which the commands are added. By default a new one is created.</param>
public sealed class ShowAttendPopupProcessor(
    IUserMenuContentsMapper contentsMapper,
    IUserAttendMapper attendMapper,
    WebRequest2? request = null
)
{
    /// <summary>
    /// Adds the commands to the request, which the caller has to send. Returns the handler for the reply, or null if
    /// the feature is locked and nothing was added.
    /// </summary>
    /// <param name="useScenePopupTrack">Whether the calendar waits until the open popups are closed.</param>
    public Action<string>? Process(bool useScenePopupTrack)
    {
        if (contentsMapper.GetMenuContentsState("ATTENDANCE") != MenuState.ST_UNLOCK)
            return null;
        var commands = (request ?? new()).setUserAttend().getAttendanceEvent();
        if (attendMapper.ShouldRequestRewardList())
            commands.getAttendRewardList();
        return reply =>
        {
            var result = WebResponseProcessor.FindResult<SetUserAttendResponse>(WebProtocol.setUserAttend, reply);
            if (result?.Status == true)
                ShowAttendPopup(useScenePopupTrack);
        };
    }

    /// <summary>
    /// Shows the calendar when no story is running. If the player has left the lobby by then, it is not shown.
    /// </summary>
    public static void ShowAttendPopup(bool useScenePopupTrack) =>
        RoutineTaskManager.AddTask(ShowAfterStory(useScenePopupTrack));

    static IEnumerator<object?> ShowAfterStory(bool useScenePopupTrack)
    {
        // Without a story, don't wait for the next frame: the calendar would come after all other popups of the lobby.
        while (WebRequest2.UI.IsStoryRunning)
            yield return null;
        const string calendar = "DailyeventPopup";
        if (WebRequest2.UI.CurrentScene != GameDefine.ENUM_SCENE_MAIN)
            yield break;
        if (useScenePopupTrack)
            WebRequest2.UI.QueuePopup(calendar);
        else
            WebRequest2.UI.OpenPopup(calendar);
    }
}
