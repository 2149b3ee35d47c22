namespace Velmora.Tests;

/// <summary>All commands that the lobby can send when the player enters it.</summary>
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
