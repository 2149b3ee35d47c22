namespace Velmora.Tests;

public sealed class LivePvpTests : IDisposable
{
    readonly HeadlessFront front = new();

    public LivePvpTests() => WebRequest2.Front = front;

    public void Dispose() => WebRequest2.Front = new HeadlessFront();

    sealed class Session : ILivePVPSession
    {
        public Action? OnRegisteredCallback { get; set; }
        public Action? OnDisconnectedCallback { get; set; }
        public Action? Refuse { get; private set; }

        public void TurnOn(Action refused) => Refuse = refused;
    }

    [Fact]
    public void The_screen_waits_until_the_connection_stands_or_fails()
    {
        Session lobby = new();
        Session duel = new();
        LivePVPEnterProcessor entry = new(lobby, duel);
        entry.EnterLobby();
        Assert.Equal(1, front.Waiting);
        lobby.Refuse!();
        lobby.OnDisconnectedCallback!();
        Assert.Equal((0, 0), (front.Waiting, front.Shown.Count));

        entry.EnterLobby();
        lobby.OnRegisteredCallback!();
        entry.EnterPVP();
        duel.OnRegisteredCallback!();
        Assert.Equal(0, front.Waiting);
        Assert.Equal(["scene 48", "scene 49"], front.Shown);
    }

    [Fact]
    public void Each_player_is_once_in_a_room()
    {
        LivePVPRoom room = new();
        for (var id = 1ul; id <= 3; id++)
            room.EnterUser(new() { Identifier = id });
        Assert.Throws<ArgumentException>(() => room.EnterUser(new() { Identifier = 3 }));
        room.UpdateUserConnectionStatus(3, LivePVPUserConnectionStatus.Connected);
        room.UpdateUserConnectionStatus(9, LivePVPUserConnectionStatus.Connected);
        room.LeaveUser(1);
        room.LeaveUser(9);
        Assert.Equal(
            (null, LivePVPUserConnectionStatus.Waiting, LivePVPUserConnectionStatus.Connected),
            (room.FindUserById(1), room.FindUserById(2)!.Status, room.FindUserById(3)!.Status)
        );
    }

    [Fact]
    public void An_opponent_without_a_deck_has_no_stars()
    {
        VLULivePVPManager duels = new();
        Assert.Null(duels.GetOpponentDeck());
        duels.SelectMatchItem(new PvpMatchInfo());
        Assert.Empty(duels.GetOpponentDeck()!.CharacterInfoList);
        Assert.Equal(
            (0x20000003, null),
            (VLULivePVPManager.MakeCid(VLULivePVPManager.PVPStageType.Defense, 3), duels.GetStageData(3))
        );
    }
}
