using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Attack = Velmora.Server.Attack;
using Player = Velmora.Server.Player;
using Rival = Velmora.Server.Rival;

namespace Velmora.Tests;

/// <summary>
/// Tests the ghost PVP screen with a real server. The sample account has lost against one opponent, beaten another one,
/// and not yet challenged the other two.
/// </summary>
public sealed class DuelScreenTests : IDisposable
{
    const string NewRivals = "New rivals?";
    const string AllBeaten = "You beat them all!";
    const string CannotAfford = "Not enough gems";

    readonly DeckScreenFixture screen = new(new SettableClock { Time = new(2026, 12, 23, 12, 0, 0, TimeSpan.Zero) });

    public void Dispose() => screen.Dispose();

    static GhostPVPSceneConfig Duels => BootedGame.GetConfig<GhostPVPSceneConfig>();
    static GhostPvpMatchListData[] Rivals =>
        [
            .. Duels
                .Object.FindAllInChildren<GhostPVPBattleListItemSlot>()
                .Select(static slot => slot.GetData())
                .OfType<GhostPvpMatchListData>()
                .OrderBy(static row => row.Index),
        ];

    static string[] GetButtonTexts<T>()
        where T : Component =>
        [
            .. Duels
                .Object.FindAllInChildren<T>()
                .OrderByDescending(static slot => slot.Object.Y)
                .ThenBy(static slot => slot.Object.X)
                .Select(static slot =>
                    string.Join(
                        ' ',
                        slot.Object.FindAllInChildren<VL2ButtonDirection>().Select(static button => button.Text)
                    )
                ),
        ];

    /// <summary>Opens the screen like the lobby does.</summary>
    void Enter(int page = 0)
    {
        GameStateManager.Instance.Bubble(new GhostPVPSceneState { LastTabIndex = page });
        new GhostPVPEnterProcessor(DeckScreenFixture.Player.GhostPVPManager).Enter(fromMainLobby: true);
        screen.Await(GameDefine.ENUM_SCENE_PVP);
        screen.Settle();
    }

    void ChangeRivals(Action<Rival> change) =>
        screen.Server.UpdateAccounts(player =>
        {
            foreach (var rival in player.GetAll<Rival>())
            {
                change(rival);
                player.Put(rival);
            }
        });

    [Fact]
    public void Opponents_are_sorted_by_result_and_beaten_ones_cannot_be_challenged()
    {
        ChangeRivals(static rival =>
        {
            if (rival.WinStatus)
                rival.PlayCount = 1;
            else
                rival.PlayCount = rival.Sequence == 1 ? 3 : 0;
        });
        Enter();
        Assert.Equal(["Once more", "Duel", "Duel"], GetButtonTexts<GhostPVPBattleListItemSlot>()[..3]);
        Assert.Equal((true, true), (Rivals[^2].PvpMatchListItem!.WinStatus, Rivals[^1].RefreshCell));
        var page = Duels.Object.FindInChildren<GhostPVPBattleListPage>()!;
        foreach (
            var (row, message) in (ReadOnlySpan<(int, string)>)
                [(0, "No tries left"), (Rivals.Length - 2, "Already beaten")]
        )
        {
            page.OnClickListSlot(Rivals[row]);
            screen.Advance();
            Assert.Equal(message, DeckScreenFixture.Messages);
            screen.Answer();
        }
        var selected = Rivals[1];
        page.OnClickListSlot(selected);
        screen.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal(
            (selected.StageId, "pvp"),
            (
                ((StarDeckSettingSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!).StageKey.StageId,
                DeckScreenFixture.Player.DeckManager.Mode
            )
        );
    }

    /// <param name="order">-1 if the played duel comes before the open one, and 1 if it comes after it.</param>
    [Theory]
    [InlineData(-1, 0, 7)] // A lost duel, before an open one.
    [InlineData(1, 7, 0)] // A won duel, after an open one.
    public void Lost_duels_come_first_and_won_ones_last_whatever_the_tier(int order, int openTier, int playedTier)
    {
        PvpMatchInfo open = new() { OpponentRankingGrade = openTier, OpponentElo = 2000 };
        PvpMatchInfo played = new()
        {
            PlayStatus = true,
            WinStatus = order > 0,
            OpponentRankingGrade = playedTier,
            OpponentElo = 2000,
        };
        Assert.Equal(
            order,
            Math.Sign(GhostPVPBattleListPage.GetSortKey(played) - GhostPVPBattleListPage.GetSortKey(open))
        );
    }

    /// <param name="rivals">Number of opponents. Either all of them are beaten or none.</param>
    [Theory]
    [InlineData(4, true, 1, 2000, AllBeaten)]
    [InlineData(2, true, 1, 2000, NewRivals)] // Too few for free opponents.
    [InlineData(0, true, 1, 2000, NewRivals)]
    [InlineData(2, true, 1, 9, CannotAfford)]
    [InlineData(4, false, 1, 2000, "")]
    public void New_opponents_appear_without_a_question_only_if_they_are_free(
        int rivals,
        bool areBeaten,
        int refreshes,
        int gems,
        string message
    )
    {
        screen.Server.UpdateAccounts(player =>
        {
            foreach (var rival in player.GetAll<Rival>())
            {
                player.Remove<Rival>(rival.Sequence);
                rival.PlayStatus = areBeaten;
                rival.WinStatus = areBeaten;
                if (rival.Sequence <= rivals)
                    player.Put(rival);
            }
            var duelist = player.Duelist;
            duelist.Refreshes = refreshes;
            player.Put(duelist);
            player.Account.Cash = gems;
            player.Account.ChargedCash = 0;
        });
        bool hasReply = false;
        new WebRequest2().getGameAssetCash().Request(_ => hasReply = true);
        screen.Await(() => hasReply);
        Enter();
        Assert.Equal(message, DeckScreenFixture.Messages);
        if (message is "" or CannotAfford)
            return;
        screen.Answer();
        screen.Settle();
        // There are four new opponents, and a row with the button for others.
        Assert.Equal(
            (5, "", gems - (message == NewRivals ? 10 : 0)),
            (Rivals.Length, DeckScreenFixture.Messages, DeckScreenFixture.Player.User.PrismPoint)
        );
        Assert.DoesNotContain(Rivals, static row => row.PvpMatchListItem is { PlayStatus: true });
    }

    [Fact]
    public void The_ranking_starts_around_the_player_and_a_touch_shows_the_top()
    {
        Enter(page: 2);
        Assert.Contains(GetRanking(), static row => row.Focused);
        var top = Duels.Object.FindAllInChildren<Label>().Single(static label => label.Text == "Top 50").Object;
        var point = Camera.FindFor(top)!.ToScreen(top.ToWorld(default));
        int finger = Touches.Press(new(point.X, point.Y));
        screen.Advance(0.1);
        Touches.Release(finger);
        screen.Advance(0.2);
        screen.Settle();
        Assert.Equal(
            (1, false),
            (GetRanking().Min(static row => row.PvpRankingItem.Ranking), GetRanking().Exists(static row => row.Focused))
        );

        static List<GhostPvpRankingListData> GetRanking() =>
            [
                .. Duels
                    .Object.FindAllInChildren<GhostPVPRankingListItemSlot>()
                    .Select(static slot => slot.GetData())
                    .OfType<GhostPvpRankingListData>(),
            ];
    }

    [Fact]
    public void Only_a_lost_attack_can_be_answered_and_only_once()
    {
        screen.Server.UpdateAccounts(static player =>
        {
            foreach (var attack in player.GetAll<Attack>())
                player.Remove<Attack>(attack.PvpDefenseSequence);
            Add(player, isDefended: true);
            Add(player, isAnswered: true, isAvenged: true);
            Add(player, isAnswered: true);
            Add(player);
            var duelist = player.Duelist;
            duelist.AttackedUntil = player.Now;
            player.Put(duelist);
        });
        Enter(page: 1);
        var rows = Duels
            .Object.FindAllInChildren<GhostPVPBattleResultItemSlot>()
            .Select(static slot => slot.GetData())
            .OfType<GhostPvpDefenseListData>()
            .OrderBy(static row => row.Index)
            .ToArray();
        string[] outcomes =
        [
            .. Duels
                .Object.FindAllInChildren<GhostPVPBattleResultItemSlot>()
                .Where(static slot => slot.GetData() != null)
                .OrderBy(static slot => slot.Index)
                .Select(static slot =>
                    slot.Object.FindAllInChildren<Label>()
                        .Select(static label => label.Text)
                        .First(static text => text is "Revenge" or "Defended" or "Avenged" or "Lost again")
                ),
        ];
        Assert.Equal(["Revenge", "Lost again", "Avenged", "Defended"], outcomes);

        var page = Duels.Object.FindInChildren<GhostPVPBattleResultPage>()!;
        foreach (
            var (row, message) in (ReadOnlySpan<(int, string)>)
                [(1, "Already answered"), (2, "Already answered"), (3, "Well defended")]
        )
        {
            page.OnClickListSlot(rows[row]);
            screen.Advance();
            Assert.Equal(message, DeckScreenFixture.Messages);
            screen.Answer();
        }
        page.OnClickListSlot(rows[0]);
        screen.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal(
            StageSubModeType.GhostPvp_Revenge,
            ((StarDeckSettingSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!).StageKey.StageSubMode
        );

        static void Add(Player player, bool isDefended = false, bool isAnswered = false, bool isAvenged = false) =>
            player.ReceiveAttack(
                new()
                {
                    SongId = 1,
                    Difficulty = StageDifficulty.SD_HARD,
                    Nickname = "Bram",
                    OpponentScore = 500,
                    WinStatus = isDefended,
                    RevengeStatus = isAnswered,
                    RevengeWin = isAvenged,
                }
            );
    }

    public enum Moment
    {
        BeforeTheStart,
        InAPopup,
        DuringARequest,
    }

    /// <summary>
    /// The player sees one message and returns to the lobby, whatever was open and whichever reply of the server is
    /// still pending.
    /// </summary>
    [Theory]
    [InlineData(Moment.BeforeTheStart), InlineData(Moment.InAPopup), InlineData(Moment.DuringARequest)]
    public void The_end_of_the_duels_leads_to_the_lobby_whatever_the_player_is_doing(Moment moment)
    {
        bool isReleased = false;
        if (moment == Moment.BeforeTheStart)
        {
            DeckScreenFixture.Player.GhostPVPManager.ReceivePvpInfo(
                new()
                {
                    IsOpen = true,
                    CalTime = 0,
                    EndTime = 9000,
                }
            );
            screen.OpenScene(GameDefine.ENUM_SCENE_PVP);
        }
        else
        {
            Enter();
            if (moment == Moment.InAPopup)
            {
                Duels.ShowPopup<GhostPVPRewardListPopup>();
                screen.Advance();
                WebRequest2.UI.ShowMessage("GHOST_ALREADY_WON");
            }
            else
            {
                screen.Connection.DelayedReplies["getPvpPlayList"] = () => isReleased;
                Duels.FindButton("Records").OnClickTrigger();
            }
            screen.Advance();
            DeckScreenFixture.Player.GhostPVPManager.ReceivePvpInfo(
                new()
                {
                    IsOpen = true,
                    CalTime = 2,
                    EndTime = 9000,
                }
            );
            screen.Advance(5);
        }
        isReleased = true;
        screen.Settle();
        Assert.Equal(("The duels are over", false), (DeckScreenFixture.Messages, InputLock.LockInputState));
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Null(SceneStack.Instance.Previous);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_back_button_leads_from_the_duels_to_the_lobby(bool throughRehearsal)
    {
        if (throughRehearsal)
        {
            // Loads the data of the week.
            new GhostPVPEnterProcessor(DeckScreenFixture.Player.GhostPVPManager).Enter(fromMainLobby: true);
            screen.Await(GameDefine.ENUM_SCENE_PVP);
            screen.OpenScene(GameDefine.ENUM_SCENE_MAIN);
            GameStateManager.Instance.Bubble(new RehearsalFromMainLobbyState { FromMainLobby = true });
            screen.OpenScene(GameDefine.ENUM_SCENE_PVP_REHEARSAL, new GhostPVPRehearsalSceneParam());
            BootedGame.GetConfig<GhostPVPRehearsalSceneConfig>().OnPVPEnterButtonClick();
            screen.Await(GameDefine.ENUM_SCENE_PVP);
            screen.Settle();
        }
        else
            Enter();
        Duels.OnPressedBackButton();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    [Fact]
    public void The_back_button_leads_from_the_rehearsal_to_the_duels()
    {
        Enter();
        Duels.FindButton("Rehearsal").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_PVP_REHEARSAL);
        BootedGame.GetConfig<GhostPVPRehearsalSceneConfig>().OnPressedBackButton();
        screen.Await(GameDefine.ENUM_SCENE_PVP);
    }
}
