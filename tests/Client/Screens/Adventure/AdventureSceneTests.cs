using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

using Server = Velmora.Server;

/// <summary>Checks the map of the adventure with the real server, most of all what it shows after plays.</summary>
public sealed class AdventureSceneTests : IDisposable
{
    const int Season = 1;
    const int Kit = 101;
    const int Rue = 102;
    const int Legend = 201;
    const int NextLegend = 202;

    readonly TestServer server = new(Repository.GeneratedContent);
    readonly StartedGame game;

    public AdventureSceneTests()
    {
        game = new(server, GameDefine.ENUM_SCENE_ADVENTURE_SELECT);
        GameStateManager.Instance.GetState<AdventureTalkPlayProcessor.AdventureIntroHolder>().Set(Season, true);
        GameStateManager.Instance.GetState<OutGameTutorialHolder>().SceneIdBool[GameDefine.ENUM_SCENE_ADVENTURE_MAIN] =
            true;
        new UserPrefsWrapBool("ADVENTURE_NO_DIALOG").Set(true);
    }

    static SceneVL2 Scene => (SceneVL2)SceneManager.GetCurrentScene()!;
    static AdventureMap Map => ((AdventureSceneConfig)Scene.SceneConfig!).Map;
    static VLUAdventureManager Adventures => VL2Util.userDataManager!.AdventureManager;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
        Platform.Preferences = new MemoryPreferences(); // Enables the talks again for other tests.
        GameStateManager.Restart();
    }

    static void Press(string button) => SceneObject.Root.FindButton(button).OnClickTrigger();

    static AdventureStageRecord Record(int stage) => (AdventureStageRecord)Adventures.GetStageRecord(stage)!;

    /// <summary>Changes the player's adventure and the records of stages on the server.</summary>
    void Change(Action<Server.Adventure> state, params (int Stage, Action<Server.AdventureRecord> Change)[] records) =>
        server.UpdateAccounts(player =>
        {
            var adventure = player.Find<Server.Adventure>(Season)!;
            state(adventure);
            player.Put(adventure);
            foreach (var (stage, change) in records)
            {
                var record =
                    player.Find<Server.AdventureRecord>(Server.AdventureRecord.GetId(Season, stage))
                    ?? new()
                    {
                        SeasonId = Season,
                        StageId = stage,
                        RemainHp = 100,
                        PosStageId = 12,
                    };
                change(record);
                player.Put(record);
            }
        });

    /// <summary>Enters the season, and waits until the map is visible.</summary>
    void Enter()
    {
        Press("Start");
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_ADVENTURE_MAIN && !InternalSceneTransition.IsFadeOut
        );
    }

    /// <summary>Returns to the map after a play, and waits until the map has shown what has changed.</summary>
    void Return(int stage, bool cleared, PreviousStageInfo? told = null, bool firstClear = false)
    {
        Enter();
        Scene.OpenScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            [
                new AdventureSceneParam
                {
                    StageData = Adventures.GetStageData(stage),
                    IsClearedCurGame = cleared,
                    FirstClear = firstClear,
                    PrvStageInfo = told,
                },
            ]
        );
        game.Advance(0.3);
        game.Await(static () => !InternalSceneTransition.IsFadeOut);
        AssertNobodyIsBetrayed();
        Calm();
    }

    /// <summary>Stages must name the bosses who are visible there, and not yet those who will flee there.</summary>
    static void AssertNobodyIsBetrayed() =>
        Assert.Equal(
            Map.Object.FindAllInChildren<AdventurePiece>()
                .Where(static piece => piece.BossStageId > 0)
                .Select(static piece => (piece.OnStageID, piece.BossStageId))
                .Order(),
            Enumerable
                .Range(1, 14)
                .Select(static place => (place, Map.FindNode(place)!.StageData!.StageBase.StageId))
                .Where(static place => place.StageId != place.place)
        );

    /// <summary>
    /// Waits until nothing happens any more, and closes all popups meanwhile. Returns the names of their classes.
    /// </summary>
    List<string> Calm()
    {
        List<string> told = [];
        for (double still = Clock.Time; Clock.Time - still < 2.5; Thread.Sleep(1)) // Gives the server time.
        {
            game.Advance(0.1);
            if (Scene.ScenePopupTrack!.Current is { IsOpen: true, IsClosing: false } popup)
            {
                if (told.LastOrDefault() != popup.GetType().Name)
                    told.Add(popup.GetType().Name);
                if (popup is not AdventureBossClearPopup)
                    popup.Close();
            }
            if (InputLock.LockInputState || Scene.ScenePopupTrack.Running)
                still = Clock.Time;
        }
        return told;
    }

    /// <summary>
    /// The bosses who can be fought stand where the records say, with the recorded health. The others are hidden.
    /// </summary>
    static void AssertStanding()
    {
        Assert.False(InputLock.LockInputState);
        foreach (int boss in (int[])[Kit, Rue, Adventures.GetCurrentSeasonAsset()!.LegendStageId])
        {
            var piece = Map.FindPiece(Map.FindPieceIdByBossId(boss))!;
            Assert.Equal((boss, Adventures.IsAliveBoss(boss)), (boss, piece.Object.Active));
            if (!piece.Object.Active)
                continue;
            var place = Map.FindNode(Record(boss).PosStageId)!;
            Assert.Equal((Record(boss).PosStageId, place.Object.Position), (piece.OnStageID, piece.Object.Position));
            Assert.Contains(
                $"{Record(boss).RemainHp:F1}%",
                piece.Object.FindAllInChildren<Label>().Select(static label => label.Text)
            );
        }
        Assert.True(Map.FindPiece(AdventureMap.USER_PIECE)!.Object.Active);
    }

    [Fact]
    public void A_first_clear_opens_the_places_behind_it()
    {
        Change(
            static state => state.MyStageId = 5,
            (5, static record => (record.IsCleared, record.StarCount) = (true, 1))
        );
        Enter();
        Scene.OpenScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            [
                new AdventureSceneParam
                {
                    StageData = Adventures.GetStageData(5),
                    IsClearedCurGame = true,
                    FirstClear = true,
                },
            ]
        );
        game.Advance(0.8);
        game.Await(static () => !InternalSceneTransition.IsFadeOut);
        Assert.Equal((false, false), (Map.FindNode(7)!.IsOpenPoint, Map.FindNode(8)!.IsOpenPoint));
        Calm();
        Assert.Equal((true, true), (Map.FindNode(7)!.IsOpenPoint, Map.FindNode(8)!.IsOpenPoint));
        AssertStanding();
    }

    [Theory]
    [InlineData(60, true, "runs")]
    [InlineData(60, false, "stays")]
    [InlineData(0, true, "gone")]
    [InlineData(60, true, "refused")]
    public void A_rival_s_turn(int hp, bool cleared, string outcome)
    {
        Change(static state => state.MyStageId = 6, (Kit, record => record.RemainHp = hp));
        if (outcome == "refused")
        {
            Enter();
            // On the server, the rival is already defeated, so it rejects the escape.
            Change(static _ => { }, (Kit, static record => record.RemainHp = 0));
            Scene.OpenScene(
                GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
                [
                    new AdventureSceneParam
                    {
                        StageData = Adventures.GetStageData(Kit),
                        IsClearedCurGame = true,
                        PrvStageInfo = new(6, Kit, 100, hp, Legend, 100, false),
                    },
                ]
            );
            game.Advance(0.3);
            Calm();
        }
        else
            Return(Kit, cleared, new(6, Kit, hp + 40, hp, Legend, 100, ClearLegend: false));
        AssertStanding();
        Assert.Equal(outcome == "runs", Record(Kit).PosStageId != 6);
        if (outcome == "runs")
            Assert.InRange(Map.CalculatePathCountOfBoss(6, Record(Kit).PosStageId), 2, 3);
    }

    [Theory]
    [InlineData(60, 1, true, true, true)] // A hit makes her flee.
    [InlineData(100, 1, false, false, false)]
    [InlineData(100, 3, false, true, true)] // The player has lost, but she flees after the third play.
    public void The_legend_s_turn(int hp, int plays, bool cleared, bool clearLegend, bool flees)
    {
        // The server has moved her already. The play reports where she was.
        Change(
            static state => state.MyStageId = 9,
            (Kit, static record => record.RemainHp = 0),
            (Rue, static record => record.RemainHp = 0),
            (
                Legend,
                record => (record.RemainHp, record.TotalPlayCount, record.PosStageId) = (hp, plays, flees ? 13 : 9)
            ),
            (NextLegend, record => (record.RemainHp, record.PosStageId) = (hp, flees ? 13 : 9))
        );
        Return(Legend, cleared, new(9, Legend, cleared ? hp + 40 : hp, hp, Legend, 100, clearLegend));
        AssertStanding();
        Assert.Equal(flees ? 13 : 9, Map.FindPieceOnStage(Map.FindPieceIdByBossId(Legend)));
    }

    /// <summary>
    /// A quick clear has hit the legend before, and the records still contain her health from before that.
    /// </summary>
    [Fact]
    public void A_play_that_was_left_shows_the_health_that_she_has()
    {
        Change(
            static state => state.MyStageId = 9,
            (Kit, static record => record.RemainHp = 0),
            (Rue, static record => record.RemainHp = 0),
            (Legend, static record => record.PosStageId = 9),
            (NextLegend, static record => record.PosStageId = 9)
        );
        Enter();
        Adventures.setAdventureResultComplete(Season, Legend);
        Scene.OpenScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            [new AdventureSceneParam { StageData = Adventures.GetStageData(Legend) }]
        );
        game.Advance(0.3);
        game.Await(static () => !InternalSceneTransition.IsFadeOut);
        Assert.Contains(
            "60.0%",
            Map.FindPiece(Map.FindPieceIdByBossId(Legend))!
                .Object.FindAllInChildren<Label>()
                .Select(static label => label.Text)
        );
        Calm();
        AssertStanding();
    }

    [Fact]
    public void A_beaten_legend_leaves_gifts_and_new_rivals()
    {
        Change(
            static state => (state.MyStageId, state.LegendStageId, state.LegendKillCount) = (9, NextLegend, 1),
            (Kit, static record => record.RemainHp = 100),
            (Rue, static record => record.RemainHp = 100),
            (NextLegend, static record => record.RemainHp = 100)
        );
        Enter();
        LegendKillState.Stored.Set([new Reward(RewardType.RT_ITEM, 1, 1), new Reward(RewardType.RT_ITEM, 2, 1)]);
        Scene.OpenScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            [
                new AdventureSceneParam
                {
                    StageData = Adventures.GetStageData(Legend),
                    IsClearedCurGame = true,
                    PrvStageInfo = new(9, Legend, 20, 0, NextLegend, 100, true),
                },
            ]
        );
        game.Advance(0.3);
        game.Await(static () => !InternalSceneTransition.IsFadeOut);
        Assert.Equal(
            (true, false),
            (
                Map.FindPiece(Map.FindPieceIdByBossId(NextLegend))!.Object.Active,
                Map.FindPiece(Map.FindPieceIdByBossId(Kit))!.Object.Active
            )
        );
        Assert.Equal([nameof(AdventureBossClearPopup), nameof(NewCommonRewardPopup), nameof(NewCommonPopup)], Calm());
        AssertStanding();
        Assert.Empty(LegendKillState.Stored.RewardList);
    }

    [Theory]
    [InlineData(3, 4, "LEFT")]
    [InlineData(9, 4, "RIGHT")]
    public void Two_share_a_place(int from, int to, string side)
    {
        Change(state => state.MyStageId = from, (Kit, static record => record.PosStageId = 4));
        Enter();
        Calm();
        var (star, boss) = (Map.FindPiece(AdventureMap.USER_PIECE)!, Map.FindPiece(Map.FindPieceIdByBossId(Kit))!);
        Map.MovePiece(AdventureMap.USER_PIECE, from, to);
        Assert.Null(Map.MovePiece(AdventureMap.USER_PIECE, from, 1)); // The piece is already moving.
        game.Advance(2);
        Assert.Equal(
            (side, side == "LEFT" ? "RIGHT" : "LEFT"),
            ($"{star.GetCharPosition()}", $"{boss.GetCharPosition()}")
        );
        Map.MovePiece(boss.PieceId, to, 6);
        game.Advance(2);
        Assert.Equal(
            (AdventurePiece.CharacterPos.CENTER, AdventurePiece.CharacterPos.CENTER),
            (star.GetCharPosition(), boss.GetCharPosition())
        );
    }

    [Fact]
    public void A_tap_leads_there_for_its_price()
    {
        Enter();
        Calm();
        int points = VL2Util.userDataManager!.User.ActionPoint;
        Map.FindNode(5)!.Object.Get<Trigger>()!.Click();
        game.Advance(0.6);
        Press("Let's go");
        game.Await(static () => Adventures.GetUserPositionStage() == 5);
        game.Advance(4);
        Assert.Equal(
            (points - 15, 5, true),
            (
                VL2Util.userDataManager.User.ActionPoint,
                Map.FindPieceOnStage(AdventureMap.USER_PIECE),
                Map.FindNode(5)!.IsPlayerHere
            )
        );

        Map.FindNode(14)!.Object.Get<Trigger>()!.Click();
        game.Advance(0.6);
        Assert.Contains("Too far away", SceneObject.Root.FindAllInChildren<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void Her_own_place_comes_to_the_middle_before_its_stage_opens()
    {
        Enter();
        Calm();
        Map.GotoStage(14);
        game.Advance(2);
        Map.FindNode(4)!.Object.Get<Trigger>()!.Click();
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStartPopup>() != null);
        var place = WidgetScreen.Inst.CameraTrans.ToLocal(
            Map.FindNode(4)!.Object.ToWorld(new(0, MapNodeUI.CenterHeight, 0))
        );
        Assert.InRange(new Vector2(place.X, place.Y).Length(), 0, 5);
    }

    /// <summary>The pieces stand on the lowest and highest stages, and at both ends of the map.</summary>
    [Theory]
    [InlineData(9, 14, 1)]
    [InlineData(14, 9, 13)]
    public void The_map_opens_with_all_figures_in_sight(int player, int kit, int rue)
    {
        Change(
            state => state.MyStageId = player,
            (Kit, record => record.PosStageId = kit),
            (Rue, record => record.PosStageId = rue)
        );
        Enter();
        Calm();
        var sight = new Area(
            Screen.VisibleWidth / -2,
            Screen.VisibleWidth / 2,
            Screen.Height / -2,
            Screen.Height / 2 - Theme.TopBarTop - Theme.TopBarHeight
        );
        // The labels show the health.
        foreach (var figure in Map.Object.FindAllInChildren<AdventurePiece>())
        foreach (var part in figure.Object.FindAllInChildren<Label>().Append<Widget>(figure))
        {
            var seen = part.Area.Transform(part.Object, WidgetScreen.Inst.CameraTrans);
            Assert.True(sight.Union(seen) == sight, $"{figure.OnStageID}: {seen}");
        }
    }

    [Fact]
    public void Talks_can_be_switched_off_and_on()
    {
        Enter();
        Calm();
        Press("Talks off");
        Map.FindNode(4)!.Object.Get<Trigger>()!.Click();
        game.Await(static () => ScenarioDialog.IsOpen);
        ScenarioPlayer.Inst!.SkipUntilEnd();
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStartPopup>() != null);
        BootedGame.Track.CloseAll();
        Calm();
        Press("Talks on");
        Map.FindNode(4)!.Object.Get<Trigger>()!.Click();
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStartPopup>() != null);
        Assert.False(ScenarioPlayer.IsOpen);
    }

    [Fact]
    public void The_legend_isn_t_ticked_off_before_anybody_met_her()
    {
        Enter();
        Calm();
        Press("Status");
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStatusPopup>() != null);
        Assert.Equal(
            "lock",
            Assert
                .Single(
                    SceneObject.Root.FindInChildren<AdventureStatusPopup>()!.Object.FindAllInChildren<Icon>(),
                    static icon => icon.Name is "lock" or "check"
                )
                .Name
        );
    }

    [Fact]
    public void Who_skips_the_lesson_finds_all_on_the_map()
    {
        GameStateManager.Instance.GetState<OutGameTutorialHolder>().SceneIdBool[GameDefine.ENUM_SCENE_ADVENTURE_MAIN] =
            false;
        Enter();
        game.Await(static () => ScenarioDialog.IsOpen);
        Assert.False(Map.FindPiece(AdventureMap.USER_PIECE)!.Object.Active);
        Assert.True(SceneObject.Root.FindInChildren<StoryControls>()!.Object.Active);
        ScenarioPlayer.Inst!.SkipUntilEnd();
        game.Await(static () => !ScenarioPlayer.IsOpen);
        Calm();
        AssertStanding();
        Assert.Null(SceneObject.Root.FindInChildren<StoryControls>(includeInactive: true));
    }

    [Fact]
    public void A_turn_goes_on_when_a_new_day_begins_in_it()
    {
        Change(static state => state.MyStageId = 6, (Kit, static record => record.RemainHp = 60));
        Enter();
        Adventures.ApplyAdventureInfo(new() { AdventureAsset = new() { RemainTime = 2 } });
        Scene.OpenScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            [
                new AdventureSceneParam
                {
                    StageData = Adventures.GetStageData(Kit),
                    IsClearedCurGame = true,
                    PrvStageInfo = new(6, Kit, 100, 60, Legend, 100, ClearLegend: false),
                },
            ]
        );
        game.Advance(0.3);
        Assert.Contains(nameof(NewCommonPopup), Calm());
        AssertStanding();
        Assert.NotEqual(6, Record(Kit).PosStageId);
    }

    [Theory]
    [InlineData(0, 50)]
    [InlineData(3, 0)] // The server has counted more exchanges than the game, and rejects this one.
    public void Tickets_are_chosen_until_they_are_worth_a_trade(int trades, int gained)
    {
        Enter();
        Calm();
        server.UpdateAccounts(player => player.Put(new Server.PointTrades { Count = trades, Day = player.Now.Date }));
        int points = VL2Util.userDataManager!.User.ActionPoint;
        TopFrameComponent.OnClickActionPoint();
        game.Advance(1);
        var tickets = SceneObject.Root.FindInChildren<ActionPointExchangeSlot>()!;
        var plus = tickets.Object.FindAllInChildren<VL2ButtonDirection>().Last();
        for (int i = 0; i < 5; i++)
            plus.OnClickTrigger();
        Assert.Equal(4, tickets.GetData().SelectedCount);
        SceneObject
            .Root.FindAllInChildren<VL2ButtonDirection>()
            .Single(static button => button.Text.StartsWith("Trade (", StringComparison.Ordinal))
            .OnClickTrigger();
        game.Await(static () => !InputLock.LockInputState);
        Assert.Equal(
            (points + gained, gained > 0 ? 0 : 4),
            (
                VL2Util.userDataManager.User.ActionPoint,
                SceneObject.Root.FindInChildren<ActionPointExchangeSlot>()!.GetData().SelectedCount
            )
        );
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_frame_of_the_map_allocates_nothing(float way)
    {
        Enter();
        Calm();
        var view = Map.Object.FindInChildren<ScrollView>()!;
        long least = long.MaxValue;
        // In one of the rounds, the clock may reach the next second, which updates texts.
        for (int round = 0; round < 5; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 30; i++)
            {
                if (way != 0)
                    view.MoveBy(new(way, 0));
                game.Host.Step(1.0 / 600);
            }
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.InRange(least, 0, 30 * 100);
    }

    [Fact]
    public void A_quick_clear_of_a_rival_ends_in_his_turn()
    {
        Change(
            static state => state.MyStageId = 6,
            (Kit, static record => (record.RemainHp, record.StarCount, record.IsCleared) = (60, 3, true))
        );
        Enter();
        Calm();
        Map.FindNode(6)!.Object.Get<Trigger>()!.Click();
        game.Advance(1);
        Press("Quick clear");
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStageClearPopup>() is { IsOpen: true });
        game.Advance(0.5);
        Press("OK");
        game.Advance(0.5);
        Calm();
        AssertStanding();
        Assert.Equal((20, false), (Record(Kit).RemainHp, Record(Kit).PosStageId == 6));
    }
}

static class BossWays
{
    /// <summary>Returns the length of a boss's path: the number of its stages, including both ends.</summary>
    public static int CalculatePathCountOfBoss(this AdventureMap map, int from, int to) =>
        new SeasonMap(VL2Util.tableDataManager!.AdventureManager.GetSeasonMap())
            .FindPath(from, to, chkAllNode: true)
            .Count;
}
