using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Attack = Velmora.Server.Attack;
using Player = Velmora.Server.Player;
using Rival = Velmora.Server.Rival;

namespace Velmora.Tests;

/// <summary>
/// The duels on screen, with the real server and Lumi's week: a rival who has won, three who wait, and one who is
/// beaten.
/// </summary>
public sealed class DuelScreenTests : IDisposable
{
    const string NewRivals = "New rivals?";
    const string AllBeaten = "You beat them all!";
    const string TooDear = "Not enough to search";

    readonly DeckScreen screen = new(new SettableClock { Time = new(2026, 12, 23, 12, 0, 0, TimeSpan.Zero) });

    public void Dispose() => screen.Dispose();

    static GhostPVPSceneConfig Duels => BootedGame.Screen<GhostPVPSceneConfig>();
    static GhostPvpMatchListData[] Rivals =>
        [
            .. Duels
                .Object.AllBelow<GhostPVPBattleListItemSlot>()
                .Select(static slot => slot.GetData())
                .OfType<GhostPvpMatchListData>()
                .OrderBy(static row => row.Index),
        ];

    static string[] ButtonsOf<T>()
        where T : Component =>
        [
            .. Duels
                .Object.AllBelow<T>()
                .OrderByDescending(static slot => slot.Object.Y)
                .ThenBy(static slot => slot.Object.X)
                .Select(static slot =>
                    string.Join(' ', slot.Object.AllBelow<VL2ButtonDirection>().Select(static button => button.Text))
                ),
        ];

    /// <summary>As the lobby does it.</summary>
    void Enter(int page = 0)
    {
        GameStateManager.Instance.Bubble(new GhostPVPSceneState { LastTabIndex = page });
        new GhostPVPEnterProcessor(DeckScreen.Player.GhostPVPManager).Enter(fromMainLobby: true);
        screen.Await(GameDefine.ENUM_SCENE_PVP);
        screen.Settle();
    }

    void Change(Action<Rival> change) =>
        screen.Server.Change(player =>
        {
            foreach (var rival in player.All<Rival>())
            {
                change(rival);
                player.Put(rival);
            }
        });

    [Fact]
    public void Rivals_stand_in_their_order_and_each_answers_in_her_way()
    {
        Change(static rival =>
            rival.PlayCount =
                rival.WinStatus ? 1
                : rival.Sequence == 1 ? 3
                : 0
        );
        Enter();
        Assert.Equal(["Once more", "Duel", "Duel", "Duel"], ButtonsOf<GhostPVPBattleListItemSlot>()[..4]);
        Assert.Equal((true, true), (Rivals[^2].PvpMatchListItem!.WinStatus, Rivals[^1].RefreshCell));
        var page = Duels.Object.Below<GhostPVPBattleListPage>()!;
        foreach (
            var (row, message) in (ReadOnlySpan<(int, string)>)
                [(0, "No tries left"), (Rivals.Length - 2, "Already beaten")]
        )
        {
            page.OnClickListSlot(Rivals[row]);
            screen.Pass();
            Assert.Equal(message, DeckScreen.Messages);
            screen.Answer();
        }
        var chosen = Rivals[1];
        page.OnClickListSlot(chosen);
        screen.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal(
            (chosen.StageId, "pvp"),
            (
                ((StarDeckSettingSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!).StageKey.StageId,
                DeckScreen.Player.DeckManager.Mode
            )
        );
    }

    [Theory]
    [InlineData(-1, 0, 0)] // lost, before one whom she hasn't met
    [InlineData(1, 7, 0)] // beaten, behind all others
    public void What_is_lost_comes_first_whatever_the_tier(int sign, int openTier, int otherTier)
    {
        PvpMatchInfo open = new() { OpponentRankingGrade = openTier, OpponentElo = 2000 };
        PvpMatchInfo other = new()
        {
            PlayStatus = true,
            WinStatus = sign > 0,
            OpponentRankingGrade = sign < 0 ? 7 : otherTier,
            OpponentElo = 2000,
        };
        Assert.Equal(sign, Math.Sign(GhostPVPBattleListPage.SortKey(other) - GhostPVPBattleListPage.SortKey(open)));
    }

    /// <param name="rivals">So many are there, all beaten or none.</param>
    [Theory]
    [InlineData(5, true, 1, 2000, AllBeaten)]
    [InlineData(2, true, 1, 2000, NewRivals)] // too few to be free
    [InlineData(0, true, 1, 2000, NewRivals)]
    [InlineData(2, true, 1, 9, TooDear)]
    [InlineData(5, false, 1, 2000, "")]
    public void New_rivals_come_by_themselves_only_when_they_are_free(
        int rivals,
        bool areBeaten,
        int refreshes,
        int gems,
        string message
    )
    {
        screen.Server.Change(player =>
        {
            foreach (var rival in player.All<Rival>())
            {
                player.Remove<Rival>(rival.Sequence);
                (rival.PlayStatus, rival.WinStatus) = (areBeaten, areBeaten);
                if (rival.Sequence <= rivals)
                    player.Put(rival);
            }
            var duelist = player.Duelist;
            duelist.Refreshes = refreshes;
            player.Put(duelist);
            (player.Account.Cash, player.Account.ChargedCash) = (gems, 0);
        });
        bool isKnown = false;
        new WebRequest2().getGameAssetCash().Request(_ => isKnown = true);
        screen.Await(() => isKnown);
        Enter();
        Assert.Equal(message, DeckScreen.Messages);
        if (message is "" or TooDear)
            return;
        screen.Answer();
        screen.Settle();
        Assert.Equal(
            (7, "", gems - (message == NewRivals ? 10 : 0)),
            (Rivals.Length, DeckScreen.Messages, DeckScreen.Player.User.PrismPoint)
        );
        Assert.DoesNotContain(Rivals, static row => row.PvpMatchListItem is { PlayStatus: true });
    }

    [Fact]
    public void The_ranking_begins_around_the_player_and_a_touch_shows_the_best()
    {
        Enter(page: 2);
        Assert.Contains(Places(), static row => row.Focused);
        var top = Duels.Object.AllBelow<Label>().Single(static label => label.Text == "Top 50").Object;
        var point = Camera.Of(top)!.ToScreen(top.ToWorld(default));
        int finger = Touches.Press(new(point.X, point.Y));
        screen.Pass(0.1);
        Touches.Release(finger);
        screen.Pass(0.2);
        screen.Settle();
        Assert.Equal(
            (1, false),
            (Places().Min(static row => row.PvpRankingItem.Ranking), Places().Exists(static row => row.Focused))
        );

        static List<GhostPvpRankingListData> Places() =>
            [
                .. Duels
                    .Object.AllBelow<GhostPVPRankingListItemSlot>()
                    .Select(static slot => slot.GetData())
                    .OfType<GhostPvpRankingListData>(),
            ];
    }

    [Fact]
    public void An_attack_is_answered_once()
    {
        screen.Server.Change(static player =>
        {
            foreach (var attack in player.All<Attack>())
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
            .Object.AllBelow<GhostPVPBattleResultItemSlot>()
            .Select(static slot => slot.GetData())
            .OfType<GhostPvpDefenseListData>()
            .OrderBy(static row => row.Index)
            .ToArray();
        string[] looks =
        [
            .. Duels
                .Object.AllBelow<GhostPVPBattleResultItemSlot>()
                .Where(static slot => slot.GetData() != null)
                .OrderBy(static slot => slot.Index)
                .Select(static slot =>
                    slot.Object.AllBelow<Label>()
                        .Select(static label => label.Text)
                        .First(static text => text is "Revenge" or "Defended" or "Avenged" or "Lost again")
                ),
        ];
        Assert.Equal(["Revenge", "Lost again", "Avenged", "Defended"], looks);

        var page = Duels.Object.Below<GhostPVPBattleResultPage>()!;
        foreach (
            var (row, message) in (ReadOnlySpan<(int, string)>)
                [(1, "Already answered"), (2, "Already answered"), (3, "Well defended")]
        )
        {
            page.OnClickListSlot(rows[row]);
            screen.Pass();
            Assert.Equal(message, DeckScreen.Messages);
            screen.Answer();
        }
        page.OnClickListSlot(rows[0]);
        screen.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal(
            StageSubModeType.GhostPvp_Revenge,
            ((StarDeckSettingSceneInitData)((SceneVL2)SceneManager.GetCurrentScene()!).InitData!).StageKey.StageSubMode
        );

        static void Add(Player player, bool isDefended = false, bool isAnswered = false, bool isAvenged = false) =>
            player.Suffer(
                new()
                {
                    SongId = 1,
                    Difficulty = StageDifficulty.SD_HARD,
                    Nickname = "Bram",
                    MatchScore = 500,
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

    /// <summary>One message, and from it the lobby: whatever was open, and whatever the server still says.</summary>
    [Theory]
    [InlineData(Moment.BeforeTheStart), InlineData(Moment.InAPopup), InlineData(Moment.DuringARequest)]
    public void The_duels_close_wherever_the_player_is(Moment moment)
    {
        bool isFree = false;
        if (moment == Moment.BeforeTheStart)
        {
            DeckScreen.Player.GhostPVPManager.ReceivePvpInfo(
                new()
                {
                    IsOpen = true,
                    CalTime = 0,
                    EndTime = 9000,
                }
            );
            screen.Go(GameDefine.ENUM_SCENE_PVP);
        }
        else
        {
            Enter();
            if (moment == Moment.InAPopup)
            {
                Duels.Show<GhostPVPRewardListPopup>();
                screen.Pass();
                WebRequest2.Front.ShowMessage("GHOST_ALREADY_WON");
            }
            else
            {
                screen.Line.Held["getPvpPlayList"] = () => isFree;
                Duels.Button("Records").OnClickTrigger();
            }
            screen.Pass();
            DeckScreen.Player.GhostPVPManager.ReceivePvpInfo(
                new()
                {
                    IsOpen = true,
                    CalTime = 2,
                    EndTime = 9000,
                }
            );
            screen.Pass(5);
        }
        isFree = true;
        screen.Settle();
        Assert.Equal(("The duels are over", false), (DeckScreen.Messages, InputLock.LockInputState));
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Null(SceneStack.Instance.Previous);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void From_the_duels_the_way_back_leads_to_the_lobby(bool throughRehearsal)
    {
        if (throughRehearsal)
        {
            new GhostPVPEnterProcessor(DeckScreen.Player.GhostPVPManager).Enter(fromMainLobby: true); // knows the week
            screen.Await(GameDefine.ENUM_SCENE_PVP);
            screen.Go(GameDefine.ENUM_SCENE_MAIN);
            GameStateManager.Instance.Bubble(new RehearsalFromMainLobbyState { FromMainLobby = true });
            screen.Go(GameDefine.ENUM_SCENE_PVP_REHEARSAL, new GhostPVPRehearsalSceneParam());
            BootedGame.Screen<GhostPVPRehearsalSceneConfig>().OnPVPEnterButtonClick();
            screen.Await(GameDefine.ENUM_SCENE_PVP);
            screen.Settle();
        }
        else
            Enter();
        Duels.OnPressedBackButton();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    [Fact]
    public void From_the_rehearsal_of_the_duels_the_way_back_leads_to_them()
    {
        Enter();
        Duels.Button("Rehearsal").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_PVP_REHEARSAL);
        BootedGame.Screen<GhostPVPRehearsalSceneConfig>().OnPressedBackButton();
        screen.Await(GameDefine.ENUM_SCENE_PVP);
    }
}
