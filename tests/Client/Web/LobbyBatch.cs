namespace Velmora.Tests;

/// <summary>Everything that the lobby can ask for when the player comes to it.</summary>
static class LobbyBatch
{
    public static void Add(WebRequest2 request) =>
        MainSceneConfig
            .AddLobbyCommands(request)
            .setUserAttend()
            .getAttendanceEvent()
            .getAttendRewardList()
            .getAccessEventReward(1)
            .getScrollEventList()
            .getMailCount();
}
