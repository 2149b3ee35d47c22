/*
 * Covers entering live duels, the users of a room and the data of an opponent. The entry test
 * drives two scripted sessions by calling their callbacks by hand and reads the effect from a
 * headless UI, which is shared through the static WebRequest2.UI. The other tests work directly on
 * a room or a manager.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class LivePvpTests : IDisposable
{
    readonly HeadlessWebUI ui = new();

    public LivePvpTests() => WebRequest2.UI = ui;

    /// <summary>
    /// The UI is static, so a new one replaces it lest later tests see these counts.
    /// </summary>
    public void Dispose() => WebRequest2.UI = new HeadlessWebUI();

    sealed class Session : ILivePVPSession
    {
        public Action? OnRegisteredCallback { get; set; }
        public Action? OnDisconnectedCallback { get; set; }
        public Action? Reject { get; private set; }

        /// <summary>
        /// Nothing is connected here; the callback is kept so that the test can decide when the
        /// connection is rejected.
        /// </summary>
        public void TurnOn(Action rejected) => Reject = rejected;
    }

    [Fact]
    public void The_screen_waits_until_the_connection_is_established_or_has_failed()
    {
        Session lobby = new();
        Session duel = new();
        LivePVPEnterProcessor entry = new(lobby, duel);
        entry.EnterLobby();
        Assert.Equal(1, ui.BusyCount);
        lobby.Reject!();
        // The rejection is followed by a disconnect. The busy count must drop by one for both
        // together, to 0 and not to -1.
        lobby.OnDisconnectedCallback!();
        Assert.Equal((0, 0), (ui.BusyCount, ui.Shown.Count));

        entry.EnterLobby();
        lobby.OnRegisteredCallback!();
        entry.EnterPVP();
        duel.OnRegisteredCallback!();
        Assert.Equal(0, ui.BusyCount);
        Assert.Equal(["scene 48", "scene 49"], ui.Shown); // The lobby and the room for live duels.
    }

    [Fact]
    public void A_player_can_enter_a_room_only_once()
    {
        LivePVPRoom room = new();
        for (var id = 1ul; id <= 3; id++)
            room.EnterUser(new() { Identifier = id });
        Assert.Throws<ArgumentException>(() => room.EnterUser(new() { Identifier = 3 }));
        room.UpdateUserConnectionStatus(3, LivePVPUserConnectionStatus.Connected);
        // User 9 is not in the room. Updating or removing an unknown user is ignored, whereas
        // entering twice throws.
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
        // The stage type takes the high part of the number and the stage the low part: Defense
        // gives 0x20000000, plus 3.
        Assert.Equal(
            (0x20000003, null),
            (VLULivePVPManager.MakeCid(VLULivePVPManager.PVPStageType.Defense, 3), duels.GetStageData(3))
        );
    }
}
