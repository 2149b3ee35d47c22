using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using RankWeek = Velmora.Server.RankWeek;

namespace Velmora.Tests;

/// <summary>Rank play on screen, with the real server. It is Wednesday, and Lumi plays on HARD.</summary>
public sealed class RankPlayScreenTests : IDisposable
{
    const int Today = 3;

    readonly SettableClock clock = new() { Time = new(2026, 12, 23, 12, 0, 0, TimeSpan.Zero) };
    readonly DeckScreen screen;

    public RankPlayScreenTests() => screen = new(clock);

    public void Dispose() => screen.Dispose();

    static RankPlaySceneConfig Week => BootedGame.Screen<RankPlaySceneConfig>();

    static RankSongListItemSlot SlotOf(int day) =>
        Week.Object.AllBelow<RankSongListItemSlot>().Single(slot => slot.GetData().Day == day);

    static RankSongListItemSlot? Middle => Week.Object.Below<Centering>()!.Centred?.Get<RankSongListItemSlot>();

    void Enter(double seconds = 4)
    {
        Ask(new WebRequest2().getRankReward().getRankStatus().getMyRank());
        screen.Go(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
        screen.Pass(seconds);
    }

    void Ask(WebRequest2 request)
    {
        bool isKnown = false;
        request.Request(_ => isKnown = true);
        screen.Await(() => isKnown);
    }

    void Touch(Component on, Vector2 beside)
    {
        var point = Camera.Of(on.Object)!.ToScreen(on.Object.ToWorld(new(beside, 0)));
        int finger = Touches.Press(new(point.X, point.Y));
        screen.Pass(0.1);
        Touches.Release(finger);
        screen.Pass();
    }

    [Fact]
    public void The_song_of_the_day_stands_in_the_middle_and_others_come_there()
    {
        Enter();
        Assert.Equal((Today, false), (Middle!.GetData().Day, InputLock.LockInputState));
        foreach (
            var (day, cost, kind) in (ReadOnlySpan<(int, string, string)>)
                [(2, "2", "Earlier song"), (Today, "1", "Song of the day")]
        )
        {
            SlotOf(day).OnCenter();
            screen.Pass(2);
            var card = Card(day)!;
            Assert.Equal(
                (day, true, true),
                (Middle.GetData().Day, card.Words().Contains(cost), card.Words().Contains(kind))
            );
        }

        SlotOf(4).OnCenter();
        screen.Pass(2);
        Assert.Null(Card(4));
        SlotOf(2).OnClick(); // beside the middle
        screen.Pass();
        Assert.Equal("", DeckScreen.Messages);
        Touch(SlotOf(4), new(0, RankSongListItemSlot.Height * 0.6f)); // it is larger there
        Assert.Equal("Not open yet", DeckScreen.Messages);
        screen.Answer();

        SlotOf(2).OnCenter();
        screen.Pass(2);
        Week.Button("START").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal("rank", DeckScreen.Player.DeckManager.Mode);
        BootedGame.Screen<StarDeckSettingSceneConfig>().OnPressedBackButton();
        screen.Await(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
        screen.Pass(4);
        Assert.Equal(Today, Middle!.GetData().Day);

        static Component? Card(int day) =>
            Week
                .Object.AllBelow<Shape>()
                .FirstOrDefault(shape =>
                    shape.Words() is var words
                    && words.Contains("START")
                    && words.Contains(SlotOf(day).GetData().Data.StageBase.Song!.Name)
                );
    }

    [Theory]
    [InlineData(Today)]
    [InlineData(4)]
    [InlineData(6)]
    public void Each_days_song_finds_the_middle(int day)
    {
        clock.Time += TimeSpan.FromDays(day - Today);
        Enter();
        Assert.Equal((day, 6), (Middle!.GetData().Day, Week.Object.AllBelow<RankSongListItemSlot>().Count())); // Sunday has none
        Assert.InRange(Middle.Object.Above<ScrollView>()!.WayToMiddle(Middle.Object).Length(), 0, 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_week_asks_how_hard_it_shall_be(bool goesBack)
    {
        screen.Server.Change(static player =>
        {
            foreach (var week in player.All<RankWeek>())
                player.Remove<RankWeek>(week.Week);
        });
        Enter();
        Assert.IsType<RankPatternSelectPopup>(Assert.Single(BootedGame.Popups));
        if (goesBack)
        {
            Week.OnPressedBackButton();
            screen.Await(GameDefine.ENUM_SCENE_MAIN);
            return;
        }
        var popup = (RankPatternSelectPopup)BootedGame.Popups[0];
        popup.OnChangeDifficulty(StageDifficulty.SD_EXPERT);
        popup.OnClickConfirm();
        screen.Pass(2);
        Assert.Equal(
            (StageDifficulty.SD_EXPERT, 0),
            (DeckScreen.Player.RankPlayManager.GetStageBase(Today)!.Difficulty, BootedGame.Popups.Length)
        );
    }

    [Theory]
    [InlineData(6, "The week is over")]
    [InlineData(3, "A new day has begun")]
    public void The_day_ends(int day, string message)
    {
        Enter();
        DeckScreen.Player.RankPlayManager.ApplyRankStatus(
            new()
            {
                Day = day,
                RemainTime = 2,
                Difficulty = StageDifficulty.SD_HARD,
            }
        );
        screen.Pass(4);
        Assert.Equal(message, DeckScreen.Messages);
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    [Theory]
    [InlineData(StageDifficulty.SD_HARD, "HARD EASY NORMAL EXPERT", true)]
    [InlineData(StageDifficulty.SD_NONE, "EASY NORMAL HARD EXPERT", false)]
    public void The_board_opens_on_the_players_difficulty(StageDifficulty own, string kinds, bool hasOwnRow)
    {
        Enter();
        var board = Open(RankBoardPopup.Create(own));
        Assert.Equal(
            kinds,
            string.Join(' ', board.Object.AllBelow<RankBoardDifficultyView>().Select(static kind => kind.Words()[0]))
        );
        Assert.Equal(
            (hasOwnRow, "21/12/2026 – 27/12/2026"),
            (HasOwnRow(), board.Words().Single(static text => text.Contains('–')))
        );

        board
            .Object.AllBelow<RankBoardSlot>()
            .First(static slot => slot.GetData() != null)
            .Object.Below<Trigger>()!
            .Clicked.Run(board);
        screen.Settle();
        Assert.NotEqual("---,---,---", Assert.IsType<RankUserDeckPopup>(BootedGame.Popups[^1]).Words()[^1]);
        BootedGame.Popups[^1].Close();
        screen.Pass();

        board.OnClickMyRank();
        screen.Settle();
        Assert.Equal((hasOwnRow, hasOwnRow ? 1 : 2), (HasOwnRow(), BootedGame.Popups.Length)); // or a message that she isn't there

        bool HasOwnRow() =>
            board.Object.AllBelow<RankBoardSlot>().Any(static slot => slot.GetData() is { Focus: true });
    }

    [Fact]
    public void Whatever_comes_as_somebodys_week_can_be_looked_at()
    {
        Enter();
        const string star = """{"character_id":1,"grade":5,"level":9,"costume_id":1}""";
        const string unknown = """{"character_id":9999,"grade":5}""";
        screen.Line.Answers["getRankUserDeckInfoList"] = $$$"""
            {"result":{"nickname":"Theo","level":7,"ranking":4,"deck_list":[
            {"sequence":3,"score":100,"deck_info":{"leader_character":7,"character_info":[{{{star}}},{{{unknown}}},null,{{{star}}},{{{star}}}]}},
            {"sequence":3,"score":900,"deck_info":{"leader_character":1,"character_info":[{{{star}}}]}},
            {"sequence":12,"score":20,"deck_info":{"leader_character":1,"character_info":[{{{star}}}]}},
            {"sequence":1,"score":5000}]}}
            """;
        var week = Open(RankUserDeckPopup.Create(1_000_000_001, closeAction: null));
        screen.Pass(2);
        Assert.Equal(
            (120, "0 - - 3"),
            (
                week.TotalScore,
                string.Join(
                    ' ',
                    week.Object.AllBelow<UserDeckSlot>()
                        .Select(static (slot, i) => slot.GetCharacterData() == null ? "-" : $"{i}")
                )
            )
        );
        Assert.Equal(StatType.None, week.Object.Below<UserDeckSlot>()!.GetData()!.LeaderType);
        week.Object.AllBelow<RankSongListItemSlot>().First().OnCenter(); // Monday has no deck
        screen.Pass(2);
        Assert.Contains("---,---,---", week.Words());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(7)]
    public void Last_weeks_gifts_are_handed_over_one_by_one(int gifts)
    {
        Enter();
        var last = new GetRankRewardResponse
        {
            Status = true,
            Ranking = 9,
            RewardList =
            [
                .. Enumerable
                    .Range(1, gifts)
                    .Select(static i => new Reward(VL2Util.tableDataManager!.AssetLoader, RewardType.RT_GOLD, 0, i)),
            ],
        };
        var popup = Popup.CreatePopup<RankGetRewardPopup>();
        popup.Initialize(new RankGetRewardPopupParam { RankRewardData = last });
        Open(popup);
        Assert.Equal(
            (Math.Min(gifts, 5), false),
            (popup.Object.AllBelow<MissionRewardSlot>().Count(static slot => slot.Object.ActiveInTree), last.Status)
        );
        popup.OnClickConfirm();
        int told = 0;
        for (; popup.Alive && told < 20; told++)
        {
            screen.Pass(0.6);
            if (BootedGame.Popups is [.., NewCommonRewardPopup gift])
                gift.CloseWithSkipSound();
            else
                break;
        }
        screen.Pass();
        Assert.Equal((gifts, false), (told, popup.Alive));
    }

    /// <summary>
    /// Neither screen allocates while nobody touches it, except when another second of its countdown begins; nor does
    /// the list of songs while it moves.
    /// </summary>
    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_PVP, false)]
    [InlineData(GameDefine.ENUM_SCENE_GP_RANK_PLAY, false)]
    [InlineData(GameDefine.ENUM_SCENE_GP_RANK_PLAY, true)]
    public void Frames_cost_no_memory(int scene, bool moves)
    {
        Ask(new WebRequest2().getRankStatus().getMyRank().getPvpInfo().getMyPvpRanking());
        screen.Go(scene);
        screen.Pass(6);
        screen.Settle();
        if (moves)
            SlotOf(6).OnCenter();
        Assert.Equal(
            0,
            Enumerable
                .Range(0, 12)
                .Min(static _ =>
                {
                    long before = GC.GetAllocatedBytesForCurrentThread();
                    for (int i = 0; i < 4; i++)
                        GameHost.Current!.Step(1 / 60.0);
                    return GC.GetAllocatedBytesForCurrentThread() - before;
                })
        );
    }

    T Open<T>(T popup)
        where T : Popup
    {
        Week.ScenePopupTrack.Show(popup);
        screen.Settle();
        return popup;
    }
}
