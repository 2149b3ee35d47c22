using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using RankWeek = Velmora.Server.RankWeek;

namespace Velmora.Tests;

/// <summary>
/// Tests rank play with a real server. It is Wednesday, and the player of the sample account has selected the
/// difficulty HARD.
/// </summary>
public sealed class RankPlayScreenTests : IDisposable
{
    const int Today = 3; // Monday is 1.

    readonly SettableClock clock = new() { Time = new(2026, 12, 23, 12, 0, 0, TimeSpan.Zero) };
    readonly DeckScreenFixture screen;

    public RankPlayScreenTests() => screen = new(clock);

    public void Dispose() => screen.Dispose();

    static RankPlaySceneConfig Week => BootedGame.GetConfig<RankPlaySceneConfig>();

    static RankSongListItemSlot GetSlot(int day) =>
        Week.Object.FindAllInChildren<RankSongListItemSlot>().Single(slot => slot.GetData().Day == day);

    static RankSongListItemSlot? SelectedSlot =>
        Week.Object.FindInChildren<Centering>()!.CenteredChild?.Get<RankSongListItemSlot>();

    void Enter(double seconds = 4)
    {
        Send(new WebRequest2().getRankReward().getRankStatus().getMyRank());
        screen.OpenScene(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
        screen.Advance(seconds);
    }

    void Send(WebRequest2 request)
    {
        bool hasReply = false;
        request.Request(_ => hasReply = true);
        screen.Await(() => hasReply);
    }

    void Touch(Component component, Vector2 offset)
    {
        var point = Camera.FindFor(component.Object)!.ToScreen(component.Object.ToWorld(new(offset, 0)));
        int finger = Touches.Press(new(point.X, point.Y));
        screen.Advance(0.1);
        Touches.Release(finger);
        screen.Advance();
    }

    [Fact]
    public void The_song_of_the_day_is_selected_first_and_others_can_be_selected()
    {
        Enter();
        Assert.Equal((Today, false), (SelectedSlot!.GetData().Day, InputLock.LockInputState));
        foreach (
            var (day, cost, kind) in (ReadOnlySpan<(int, string, string)>)
                [(2, "2", "Costs"), (Today, "1", "Costs today")]
        )
        {
            GetSlot(day).OnCenter();
            screen.Advance(2);
            var card = FindCard(day)!;
            Assert.Equal(
                (day, true, true),
                (SelectedSlot.GetData().Day, card.GetTexts().Contains(cost), card.GetTexts().Contains(kind))
            );
        }

        GetSlot(4).OnCenter();
        screen.Advance(2);
        Assert.Null(FindCard(4));
        GetSlot(2).OnClick(); // Not in the center.
        screen.Advance();
        Assert.Equal("", DeckScreenFixture.Messages);
        Touch(GetSlot(4), new(0, RankSongListItemSlot.Height * 0.6f)); // Outside of its normal height.
        Assert.Equal("Not open yet", DeckScreenFixture.Messages);
        screen.Answer();

        GetSlot(2).OnCenter();
        screen.Advance(2);
        Week.FindButton("START").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_STAR_DECK_SETTING);
        Assert.Equal("rank", DeckScreenFixture.Player.DeckManager.Mode);
        BootedGame.GetConfig<StarDeckSettingSceneConfig>().OnPressedBackButton();
        screen.Await(GameDefine.ENUM_SCENE_GP_RANK_PLAY);
        screen.Advance(4);
        Assert.Equal(Today, SelectedSlot!.GetData().Day);

        static Component? FindCard(int day) =>
            Week
                .Object.FindAllInChildren<Shape>()
                .FirstOrDefault(shape =>
                    shape.GetTexts() is var texts
                    && texts.Contains("START")
                    && texts.Contains(GetSlot(day).GetData().Data.StageBase.Song!.Name)
                );
    }

    [Theory]
    [InlineData(Today)]
    [InlineData(4)]
    [InlineData(6)]
    public void The_song_of_each_day_is_in_the_center_of_the_list(int day)
    {
        clock.Time += TimeSpan.FromDays(day - Today);
        Enter();
        // Sunday has no song.
        Assert.Equal(
            (day, 6),
            (SelectedSlot!.GetData().Day, Week.Object.FindAllInChildren<RankSongListItemSlot>().Count())
        );
        Assert.InRange(
            SelectedSlot.Object.FindInParents<ScrollView>()!.GetOffsetToCenter(SelectedSlot.Object).Length(),
            0,
            1
        );
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_week_begins_with_the_selection_of_a_difficulty(bool goesBack)
    {
        screen.Server.UpdateAccounts(static player =>
        {
            foreach (var week in player.GetAll<RankWeek>())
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
        screen.Advance(2);
        Assert.Equal(
            (StageDifficulty.SD_EXPERT, 0),
            (DeckScreenFixture.Player.RankPlayManager.GetStageBase(Today)!.Difficulty, BootedGame.Popups.Length)
        );
    }

    [Theory]
    [InlineData(6, "The week is over")]
    [InlineData(3, "A new day has begun")]
    public void The_end_of_a_day_leads_to_the_lobby(int day, string message)
    {
        Enter();
        DeckScreenFixture.Player.RankPlayManager.ApplyRankStatus(
            new()
            {
                Day = day,
                RemainTime = 2,
                Difficulty = StageDifficulty.SD_HARD,
            }
        );
        screen.Advance(4);
        Assert.Equal(message, DeckScreenFixture.Messages);
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    [Theory]
    [InlineData(StageDifficulty.SD_HARD, "HARD EASY NORMAL EXPERT", true)]
    [InlineData(StageDifficulty.SD_NONE, "EASY NORMAL HARD EXPERT", false)]
    public void The_ranking_opens_at_the_difficulty_of_the_player(
        StageDifficulty ownDifficulty,
        string difficulties,
        bool hasOwnRow
    )
    {
        Enter();
        var board = Show(RankBoardPopup.Create(ownDifficulty));
        Assert.Equal(
            difficulties,
            string.Join(
                ' ',
                board.Object.FindAllInChildren<RankBoardDifficultyView>().Select(static kind => kind.GetTexts()[0])
            )
        );
        Assert.Equal(
            (hasOwnRow, "21/12/2026 – 27/12/2026"),
            (HasOwnRow(), board.GetTexts().Single(static text => text.Contains('–')))
        );

        board
            .Object.FindAllInChildren<RankBoardSlot>()
            .First(static slot => slot.GetData() != null)
            .Object.FindInChildren<Trigger>()!
            .Clicked.Run(board);
        screen.Settle();
        Assert.NotEqual("---,---,---", Assert.IsType<RankUserDeckPopup>(BootedGame.Popups[^1]).GetTexts()[^1]);
        BootedGame.Popups[^1].Close();
        screen.Advance();

        board.OnClickMyRank();
        screen.Settle();
        // If the player does not take part, a message opens.
        Assert.Equal((hasOwnRow, hasOwnRow ? 1 : 2), (HasOwnRow(), BootedGame.Popups.Length));

        bool HasOwnRow() =>
            board.Object.FindAllInChildren<RankBoardSlot>().Any(static slot => slot.GetData() is { Focus: true });
    }

    [Fact]
    public void Invalid_decks_in_the_week_of_another_player_are_ignored()
    {
        Enter();
        const string star = """{"character_id":1,"grade":5,"level":9,"costume_id":1}""";
        const string unknown = """{"character_id":9999,"grade":5}""";
        screen.Connection.Replies["getRankUserDeckInfoList"] = $$$"""
            {"result":{"nickname":"Theo","level":7,"ranking":4,"deck_list":[
            {"sequence":3,"score":100,"deck_info":{"leader_character":7,"character_info":[{{{star}}},{{{unknown}}},null,{{{star}}},{{{star}}}]}},
            {"sequence":3,"score":900,"deck_info":{"leader_character":1,"character_info":[{{{star}}}]}},
            {"sequence":12,"score":20,"deck_info":{"leader_character":1,"character_info":[{{{star}}}]}},
            {"sequence":4,"score":5000},{"sequence":5,"score":5000,"deck_info":null}]}}
            """;
        const int theo = 1_000_000_001;
        var week = Show(RankUserDeckPopup.Create(theo, closeAction: null));
        screen.Advance(2);
        Assert.Equal(
            (120, "0 - - 3"),
            (
                week.TotalScore,
                string.Join(
                    ' ',
                    week.Object.FindAllInChildren<UserDeckSlot>()
                        .Select(static (slot, i) => slot.GetCharacterData() == null ? "-" : $"{i}")
                )
            )
        );
        Assert.Equal(StatType.None, week.Object.FindInChildren<UserDeckSlot>()!.GetData()!.LeaderType);
        week.Object.FindAllInChildren<RankSongListItemSlot>().First().OnCenter(); // There is no deck for Monday.
        screen.Advance(2);
        Assert.Contains("---,---,---", week.GetTexts());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(7)]
    public void The_rewards_of_last_week_are_shown_one_by_one(int rewardCount)
    {
        Enter();
        var last = new GetRankRewardResponse
        {
            Status = true,
            Ranking = 9,
            RewardList =
            [
                .. Enumerable
                    .Range(1, rewardCount)
                    .Select(static i => new Reward(VL2Util.tableDataManager!.AssetLoader, RewardType.RT_GOLD, 0, i)),
            ],
        };
        var popup = Popup.CreatePopup<RankGetRewardPopup>();
        popup.Initialize(new RankGetRewardPopupParam { RankRewardData = last });
        Show(popup);
        Assert.Equal(
            (Math.Min(rewardCount, 5), false),
            (
                popup.Object.FindAllInChildren<MissionRewardSlot>().Count(static slot => slot.Object.ActiveInHierarchy),
                last.Status
            )
        );
        popup.OnClickConfirm();
        int shownRewards = 0;
        for (; popup.IsAlive && shownRewards < 20; shownRewards++)
        {
            screen.Advance(0.6);
            if (BootedGame.Popups is [.., NewCommonRewardPopup reward])
                reward.CloseWithSkipSound();
            else
                break;
        }
        screen.Advance();
        Assert.Equal((rewardCount, false), (shownRewards, popup.IsAlive));
    }

    /// <summary>
    /// Neither screen allocates memory while nobody touches it, except when the seconds of its countdown change. The
    /// list of songs does not do so even while it moves.
    /// </summary>
    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_PVP, false)]
    [InlineData(GameDefine.ENUM_SCENE_GP_RANK_PLAY, false)]
    [InlineData(GameDefine.ENUM_SCENE_GP_RANK_PLAY, true)]
    public void Frames_allocate_no_memory(int scene, bool isMoving)
    {
        Send(new WebRequest2().getRankStatus().getMyRank().getPvpInfo().getMyPvpRanking());
        screen.OpenScene(scene);
        screen.Advance(6);
        screen.Settle();
        if (isMoving)
            GetSlot(6).OnCenter();
        Assert.Equal(0, FrameMemory.Measure());
    }

    T Show<T>(T popup)
        where T : Popup
    {
        Week.ScenePopupTrack.Show(popup);
        screen.Settle();
        return popup;
    }
}
