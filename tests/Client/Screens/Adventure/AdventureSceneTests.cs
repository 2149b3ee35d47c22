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

    // IDs of the stages on which the bosses are fought.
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

    static AdventureStageRecord GetRecord(int stage) => (AdventureStageRecord)Adventures.GetStageRecord(stage)!;

    /// <summary>Changes the player's adventure and the records of stages on the server.</summary>
    void ChangeAccount(
        Action<Server.Adventure> state,
        params (int Stage, Action<Server.AdventureRecord> Change)[] records
    ) =>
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
                        PosStageId = 12, // Where a new legend appears in these tests.
                    };
                change(record);
                player.Put(record);
            }
        });

    /// <summary>Enters the season, and waits until the map is visible.</summary>
    void EnterSeason()
    {
        Press("Start");
        game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_ADVENTURE_MAIN && !InternalSceneTransition.IsFadeOut
        );
    }

    /// <summary>Returns to the map after a play, and waits until the map has shown what has changed.</summary>
    void ReturnFromPlay(int stage, bool cleared, PreviousStageInfo? result = null, bool firstClear = false)
    {
        EnterSeason();
        Scene.OpenScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            [
                new AdventureSceneParam
                {
                    StageData = Adventures.GetStageData(stage),
                    IsClearedCurGame = cleared,
                    FirstClear = firstClear,
                    PrvStageInfo = result,
                },
            ]
        );
        game.Advance(0.3);
        game.Await(static () => !InternalSceneTransition.IsFadeOut);
        AssertStagesShowVisibleBosses();
        WaitUntilSettled();
    }

    /// <summary>Stages must name the bosses who are visible there, and not yet those who will flee there.</summary>
    static void AssertStagesShowVisibleBosses() =>
        Assert.Equal(
            Map.Object.FindAllInChildren<AdventurePiece>()
                .Where(static piece => piece.BossStageId > 0)
                .Select(static piece => (piece.OnStageID, piece.BossStageId))
                .Order(),
            Enumerable
                .Range(1, 14)
                .Select(static position => (Position: position, Map.FindNode(position)!.StageData!.StageBase.StageId))
                .Where(static stage => stage.StageId != stage.Position)
        );

    /// <summary>
    /// Waits until nothing happens any more, and closes all popups meanwhile. Returns the names of their classes.
    /// </summary>
    List<string> WaitUntilSettled()
    {
        List<string> popupNames = [];
        double lastChange = Clock.Time;
        while (Clock.Time - lastChange < 2.5)
        {
            game.Advance(0.1);
            if (Scene.ScenePopupTrack!.Current is { IsOpen: true, IsClosing: false } popup)
            {
                if (popupNames.LastOrDefault() != popup.GetType().Name)
                    popupNames.Add(popup.GetType().Name);
                if (popup is not AdventureBossClearPopup)
                    popup.Close();
            }
            if (InputLock.LockInputState || Scene.ScenePopupTrack.Running)
                lastChange = Clock.Time;
        }
        return popupNames;
    }

    /// <summary>
    /// The bosses who can be fought stand where the records say, with the recorded health. The others are hidden.
    /// </summary>
    static void AssertBossesMatchRecords()
    {
        Assert.False(InputLock.LockInputState);
        foreach (int boss in (int[])[Kit, Rue, Adventures.GetCurrentSeasonAsset()!.LegendStageId])
        {
            var piece = Map.FindPiece(Map.FindPieceIdByBossId(boss))!;
            Assert.Equal((boss, Adventures.IsAliveBoss(boss)), (boss, piece.Object.Active));
            if (!piece.Object.Active)
                continue;
            var stage = Map.FindNode(GetRecord(boss).PosStageId)!;
            Assert.Equal((GetRecord(boss).PosStageId, stage.Object.Position), (piece.OnStageID, piece.Object.Position));
            Assert.Contains(
                $"{GetRecord(boss).RemainHp:F1}%",
                piece.Object.FindAllInChildren<Label>().Select(static label => label.Text)
            );
        }
        Assert.True(Map.FindPiece(AdventureMap.USER_PIECE)!.Object.Active);
    }

    /// <summary>Returns the number of stages on the path of a boss, including both ends.</summary>
    static int GetPathLength(int from, int to) =>
        new SeasonMap(VL2Util.tableDataManager!.AdventureManager.GetSeasonMap())
            .FindPath(from, to, chkAllNode: true)
            .Count;

    /// <summary>The season may end and open again while its page is shown.</summary>
    [Fact]
    public void The_badge_of_a_season_is_only_visible_while_it_is_open()
    {
        var node = TickerManager.Instance.FindNode(MissionTickers.GetKey(Season));
        node.SetTerminalEvaluator(static (string _) => true);
        node.EvaluateOnce();
        node.UpdateNodeTicker();
        var season = (SeasonInfo)Adventures.GetSeasonInfo(Season)!;
        var start = season.StartDate;
        var badge = SceneObject.Root.FindInChildren<PageDotSlot>()!.Object.Get<TickerComponent>()!.tickerObj!;
        Assert.Equal([true, false, true], ((DateTime[])[start, DateTime.MaxValue, start]).Select(IsVisible));

        bool IsVisible(DateTime newStart)
        {
            season.StartDate = newStart;
            game.Advance(1.1);
            return badge.ActiveInHierarchy;
        }
    }

    [Fact]
    public void A_first_clear_opens_the_stages_next_to_it()
    {
        ChangeAccount(
            static state => state.MyStageId = 5,
            (
                5,
                static record =>
                {
                    record.ClearYN = true;
                    record.StarCount = 1;
                }
            )
        );
        EnterSeason();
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
        WaitUntilSettled();
        Assert.Equal((true, true), (Map.FindNode(7)!.IsOpenPoint, Map.FindNode(8)!.IsOpenPoint));
        AssertBossesMatchRecords();
    }

    [Theory]
    [InlineData(60, true, "flees")]
    [InlineData(60, false, "stays")]
    [InlineData(0, true, "is defeated")]
    [InlineData(60, true, "is rejected")]
    public void A_rival_who_survives_a_hit_flees_unless_the_server_rejects_the_escape(
        int hp,
        bool cleared,
        string outcome
    )
    {
        ChangeAccount(static state => state.MyStageId = 6, (Kit, record => record.RemainHp = hp));
        if (outcome == "is rejected")
        {
            EnterSeason();
            // On the server, the rival is already defeated, so it rejects the escape.
            ChangeAccount(static _ => { }, (Kit, static record => record.RemainHp = 0));
            Scene.OpenScene(
                GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
                [
                    new AdventureSceneParam
                    {
                        StageData = Adventures.GetStageData(Kit),
                        IsClearedCurGame = true,
                        PrvStageInfo = new(6, Kit, 100, hp, Legend, 100, ClearLegend: false),
                    },
                ]
            );
            game.Advance(0.3);
            WaitUntilSettled();
        }
        else
            ReturnFromPlay(Kit, cleared, new(6, Kit, hp + 40, hp, Legend, 100, ClearLegend: false));
        AssertBossesMatchRecords();
        Assert.Equal(outcome == "flees", GetRecord(Kit).PosStageId != 6);
        if (outcome == "flees")
            Assert.InRange(GetPathLength(6, GetRecord(Kit).PosStageId), 2, 3);
    }

    [Theory]
    [InlineData(60, 1, true, true, true)] // A hit makes her flee.
    [InlineData(100, 1, false, false, false)]
    [InlineData(100, 3, false, true, true)] // The player has lost, but she flees after the third play.
    public void The_legend_flees_after_a_hit_and_after_every_third_play(
        int hp,
        int plays,
        bool cleared,
        bool clearLegend,
        bool flees
    )
    {
        int newPosition = flees ? 13 : 9;
        // The server has moved her already. The play reports where she was.
        ChangeAccount(
            static state => state.MyStageId = 9,
            (Kit, static record => record.RemainHp = 0),
            (Rue, static record => record.RemainHp = 0),
            (
                Legend,
                record =>
                {
                    record.RemainHp = hp;
                    record.TotalPlayCount = plays;
                    record.PosStageId = newPosition;
                }
            ),
            (
                NextLegend,
                record =>
                {
                    record.RemainHp = hp;
                    record.PosStageId = newPosition;
                }
            )
        );
        ReturnFromPlay(
            Legend,
            cleared,
            new(9, Legend, cleared ? hp + 40 : hp, hp, Legend, 100, ClearLegend: clearLegend)
        );
        AssertBossesMatchRecords();
        Assert.Equal(newPosition, Map.FindPieceOnStage(Map.FindPieceIdByBossId(Legend)));
    }

    /// <summary>
    /// A quick clear has hit the legend before, and the records still contain her health from before that.
    /// </summary>
    [Fact]
    public void After_an_aborted_play_the_legend_has_her_current_health()
    {
        ChangeAccount(
            static state => state.MyStageId = 9,
            (Kit, static record => record.RemainHp = 0),
            (Rue, static record => record.RemainHp = 0),
            (Legend, static record => record.PosStageId = 9),
            (NextLegend, static record => record.PosStageId = 9)
        );
        EnterSeason();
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
        WaitUntilSettled();
        AssertBossesMatchRecords();
    }

    [Fact]
    public void A_defeated_legend_leaves_rewards_and_new_rivals_appear()
    {
        ChangeAccount(
            static state =>
            {
                state.MyStageId = 9;
                state.LegendStageId = NextLegend;
                state.LegendKillCount = 1;
            },
            (Kit, static record => record.RemainHp = 100),
            (Rue, static record => record.RemainHp = 100),
            (NextLegend, static record => record.RemainHp = 100)
        );
        EnterSeason();
        LegendKillState.Stored.Set([new Reward(RewardType.RT_ITEM, 1, 1), new Reward(RewardType.RT_ITEM, 2, 1)]);
        Scene.OpenScene(
            GameDefine.ENUM_SCENE_ADVENTURE_MAIN,
            [
                new AdventureSceneParam
                {
                    StageData = Adventures.GetStageData(Legend),
                    IsClearedCurGame = true,
                    PrvStageInfo = new(9, Legend, 20, 0, NextLegend, 100, ClearLegend: true),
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
        Assert.Equal(
            [nameof(AdventureBossClearPopup), nameof(NewCommonRewardPopup), nameof(NewCommonPopup)],
            WaitUntilSettled()
        );
        AssertBossesMatchRecords();
        Assert.Empty(LegendKillState.Stored.RewardList);
    }

    [Theory]
    [InlineData(3, 4, "LEFT")]
    [InlineData(9, 4, "RIGHT")]
    public void Two_pieces_on_one_stage_stand_side_by_side(int from, int to, string side)
    {
        ChangeAccount(state => state.MyStageId = from, (Kit, static record => record.PosStageId = 4));
        EnterSeason();
        WaitUntilSettled();
        var star = Map.FindPiece(AdventureMap.USER_PIECE)!;
        var boss = Map.FindPiece(Map.FindPieceIdByBossId(Kit))!;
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
    public void A_tap_on_a_stage_moves_the_player_for_action_points()
    {
        EnterSeason();
        WaitUntilSettled();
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
    public void The_stage_of_the_player_is_centered_before_it_opens()
    {
        EnterSeason();
        WaitUntilSettled();
        Map.GotoStage(14);
        game.Advance(2);
        Map.FindNode(4)!.Object.Get<Trigger>()!.Click();
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStartPopup>() != null);
        var position = WidgetScreen.Inst.CameraTrans.ToLocal(
            Map.FindNode(4)!.Object.ToWorld(new(0, MapNodeUI.CenterHeight, 0))
        );
        Assert.InRange(new Vector2(position.X, position.Y).Length(), 0, 5);
    }

    /// <summary>The pieces stand on the lowest and highest stages, and at both ends of the map.</summary>
    [Theory]
    [InlineData(9, 14, 1)]
    [InlineData(14, 9, 13)]
    public void All_pieces_are_visible_when_the_map_opens(int player, int kit, int rue)
    {
        ChangeAccount(
            state => state.MyStageId = player,
            (Kit, record => record.PosStageId = kit),
            (Rue, record => record.PosStageId = rue)
        );
        EnterSeason();
        WaitUntilSettled();
        var visibleArea = new Area(
            Screen.VisibleWidth / -2,
            Screen.VisibleWidth / 2,
            Screen.Height / -2,
            Screen.Height / 2 - Theme.TopBarTop - Theme.TopBarHeight
        );
        // Checks that each piece and the labels with its health are inside the visible area.
        foreach (var piece in Map.Object.FindAllInChildren<AdventurePiece>())
        foreach (var part in piece.Object.FindAllInChildren<Label>().Append<Widget>(piece))
        {
            var area = GetScreenArea(part);
            Assert.True(visibleArea.Union(area) == visibleArea, $"{piece.OnStageID}: {area}");
        }

        float buttonsTop = GetScreenArea(SceneObject.Root.FindButton("Help")).Top;
        var rivals = Map.Object.FindAllInChildren<Label>().Where(static label => label.Text == "Rival stage").ToList();
        Assert.Equal(2, rivals.Count);
        Assert.All(rivals, label => Assert.InRange(GetScreenArea(label).Bottom, buttonsTop, Screen.Height));
    }

    static Area GetScreenArea(Widget widget) => widget.Area.Transform(widget.Object, WidgetScreen.Inst.CameraTrans);

    [Fact]
    public void Dialogues_can_be_switched_off_and_on()
    {
        EnterSeason();
        WaitUntilSettled();
        Press("Talks off");
        Map.FindNode(4)!.Object.Get<Trigger>()!.Click();
        game.Await(static () => ScenarioDialog.IsOpen);
        ScenarioPlayer.Inst!.SkipUntilEnd();
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStartPopup>() != null);
        BootedGame.Track.CloseAll();
        WaitUntilSettled();
        Press("Talks on");
        Map.FindNode(4)!.Object.Get<Trigger>()!.Click();
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStartPopup>() != null);
        Assert.False(ScenarioPlayer.IsOpen);
    }

    [Fact]
    public void The_legend_is_shown_as_locked_before_she_appears()
    {
        EnterSeason();
        WaitUntilSettled();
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
    public void All_pieces_are_on_the_map_after_the_tutorial_was_skipped()
    {
        GameStateManager.Instance.GetState<OutGameTutorialHolder>().SceneIdBool[GameDefine.ENUM_SCENE_ADVENTURE_MAIN] =
            false;
        EnterSeason();
        game.Await(static () => ScenarioDialog.IsOpen);
        Assert.False(Map.FindPiece(AdventureMap.USER_PIECE)!.Object.Active);
        Assert.True(SceneObject.Root.FindInChildren<StoryControls>()!.Object.Active);
        ScenarioPlayer.Inst!.SkipUntilEnd();
        game.Await(static () => !ScenarioPlayer.IsOpen);
        WaitUntilSettled();
        AssertBossesMatchRecords();
        Assert.Null(SceneObject.Root.FindInChildren<StoryControls>(includeInactive: true));
    }

    [Fact]
    public void A_turn_continues_when_a_new_day_begins()
    {
        ChangeAccount(static state => state.MyStageId = 6, (Kit, static record => record.RemainHp = 60));
        EnterSeason();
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
        Assert.Contains(nameof(NewCommonPopup), WaitUntilSettled());
        AssertBossesMatchRecords();
        Assert.NotEqual(6, GetRecord(Kit).PosStageId);
    }

    [Theory]
    [InlineData(0, 50)]
    [InlineData(3, 0)] // The server has counted more exchanges than the game, and rejects this one.
    public void Tickets_can_be_selected_until_they_suffice_for_an_exchange(int trades, int gained)
    {
        EnterSeason();
        WaitUntilSettled();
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
    public void A_frame_of_the_map_allocates_nothing(float scrollDistance)
    {
        EnterSeason();
        WaitUntilSettled();
        var view = Map.Object.FindInChildren<ScrollView>()!;
        Assert.Equal(
            0,
            FrameMemory.Measure(() =>
            {
                if (scrollDistance != 0)
                    view.MoveBy(new(scrollDistance, 0));
            })
        );
    }

    [Fact]
    public void A_quick_clear_of_a_rival_starts_the_turn_of_the_rival()
    {
        ChangeAccount(
            static state => state.MyStageId = 6,
            (
                Kit,
                static record =>
                {
                    record.RemainHp = 60;
                    record.StarCount = 3;
                    record.ClearYN = true;
                }
            )
        );
        EnterSeason();
        WaitUntilSettled();
        Map.FindNode(6)!.Object.Get<Trigger>()!.Click();
        game.Advance(1);
        Press("Quick clear");
        game.Await(static () => SceneObject.Root.FindInChildren<AdventureStageClearPopup>() is { IsOpen: true });
        game.Advance(0.5);
        Press("OK");
        game.Advance(0.5);
        WaitUntilSettled();
        AssertBossesMatchRecords();
        Assert.Equal((20, false), (GetRecord(Kit).RemainHp, GetRecord(Kit).PosStageId == 6));
    }
}
