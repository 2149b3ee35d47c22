using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class QuestPopupTests : IDisposable
{
    readonly LobbyGame lobby = new(fill: static player =>
    {
        SampleAccount.Fill(player);
        player.Put(new Server.AchievementProgress { AchievementId = 1, Count = 250 }); // all three steps
    });
    readonly QuestPopup popup;

    public QuestPopupTests()
    {
        lobby.ReadGreetings();
        LobbyGame.Lobby.OnClickTop_MissionButton();
        lobby.Game.Pass();
        popup = (QuestPopup)LobbyGame.Lobby.ScenePopupTrack.Current!;
    }

    public void Dispose() => lobby.Dispose();

    static VLUQuestManager Missions => VL2Util.userDataManager!.QuestManager;
    QuestPageBase Page => popup.QuestPages.Single(static page => page.IsOn);
    string Rows =>
        string.Join(
            ' ',
            Page.QuestDataList.Select(static row =>
                row.Data.Status ? $"-{row.Data.Id}"
                : row.Data.CanClaim ? $"+{row.Data.Id}"
                : $"{row.Data.Id}"
            )
        );

    bool IsRewardShown => popup.NestedTrack.Current is NewCommonRewardPopup;

    /// <summary>Presses the only button that can be pressed, and waits until its request was answered.</summary>
    void Claim()
    {
        Press();
        Answer();
    }

    void Press() =>
        Page
            .Object.AllBelow<DailyMissionSlotView>()
            .Single(static row => row.ClaimButton is { EnabledFlag: true, LockedFlag: false })
            .ClaimButton.Object.Get<Trigger>()!
            .Click();

    void Answer() => lobby.Game.Await(static () => !LoadingIndicator.IsOpen);

    [Fact]
    public void A_reward_comes_once_and_the_row_is_done()
    {
        Assert.Equal("+2 1 3 4 5 6", Rows);
        int cash = VL2Util.userDataManager!.User.Asset.PrismPoint;
        Claim();
        lobby.Game.Pass(1);
        Assert.True(IsRewardShown);
        lobby.Game.PressBack();
        Assert.Equal(
            (cash + 10, "-2 1 3 4 5 6", false),
            (VL2Util.userDataManager.User.Asset.PrismPoint, Rows, InputLock.LockInputState)
        );
        Assert.Same(popup, LobbyGame.Lobby.ScenePopupTrack.Current);
        Page.Refresh();
        Assert.Equal("1 3 4 5 6 -2", Rows);

        lobby.Game.PressBack();
        lobby.Game.Pass(1);
        Assert.Contains("1 / 5", LobbyGame.Texts); // on the card that led here
    }

    [Fact]
    public void Songs_that_opened_follow_the_reward_one_by_one()
    {
        foreach (int song in (int[])[3, 4])
            UnlockSongIdsTempState.Instance.Add(song, GoalType.GT_NONE);
        Claim();
        lobby.Game.Pass(1);
        Assert.True(IsRewardShown);
        foreach (string song in (string[])["Tide of Gold", "Rooftop Signal"])
        {
            lobby.Game.PressBack();
            Assert.Contains(
                song,
                Assert
                    .IsType<SongUnlockPopup>(popup.NestedTrack.Current)
                    .Object.AllBelow<Label>()
                    .Select(static label => label.Text)
            );
        }
        Assert.Empty(UnlockSongIdsTempState.Instance.Dic);
    }

    [Fact]
    public void Each_step_of_an_achievement_makes_way_for_the_next()
    {
        popup.SwitchPopupType(QuestType.Achievement);
        foreach (string rows in (string[])["+12 21 31 41 51 -11", "+13 21 31 41 51 -11 -12", "-13 21 31 41 51 -11 -12"])
        {
            Claim();
            lobby.Game.Pass(1);
            Assert.True(IsRewardShown);
            lobby.Game.PressBack();
            Assert.Equal(rows, Rows);
        }
    }

    /// <summary>
    /// Whatever comes between, the mission that was touched is the one that is done, and the player can go on.
    /// </summary>
    [Theory]
    [InlineData("refused", "-2 1 3 4 5 6", false)]
    [InlineData("a new day", "1 3 4 5 6 -2", true)]
    [InlineData("an error", "-2 1 3 4 5 6", true)]
    [InlineData("closed", null, false)]
    [InlineData("closed before the answer", null, false)]
    public void A_claim_ends(string how, string? rows, bool isRewarded)
    {
        var line = new MeddledLine();
        Machine.Http = line;
        if (how == "an error")
        {
            line.Answers["getMissionReward"] = """{"error":{"code":"SVC.00007","message":"no"}}""";
            Claim();
            lobby.Game.Pass(1);
            Assert.Equal("+2 1 3 4 5 6", Rows);
        }
        if (how == "refused")
        {
            new WebRequest2().getMissionReward(QuestType.DailyMission, 2).LoadingRequest();
            Answer();
        }
        if (how == "closed before the answer")
        {
            line.Held["getMissionReward"] = () => !popup.Alive;
            Press();
            lobby.Game.Pass(0.2);
            popup.CloseAndDestroy();
            Answer();
        }
        else if (how == "a new day")
        {
            var today = Page.QuestDataList;
            Press();
            Page.Refresh();
            Assert.Same(today, Page.QuestDataList);
            Answer();
        }
        else
            Claim();
        if (how == "closed")
            popup.CloseAndDestroy();
        lobby.Game.Pass(1);
        if (rows != null)
            Assert.Equal(rows, Rows);
        Assert.Equal(isRewarded, IsRewardShown);
        Assert.False(InputLock.LockInputState);
        Assert.True(Missions.CreateDailyMissionDataList()[1].Status);
    }

    [Fact]
    public void Short_ways_lead_to_the_work_or_tell_why_not()
    {
        var way = Page.Object.AllBelow<DailyMissionSlotView>().Select(static row => row.Shortcut.EnabledFlag);
        Assert.Equal([true, true, true, true, true, false], way);
        var mission = Missions.CreateDailyMissionDataList()[0];
        MissionWays.Go(mission, ((QuestPopupInitData)popup.InitData!).Scene, popup.Close);
        lobby.Game.Pass();
        Assert.Equal(GameDefine.ENUM_SCENE_QUICK_PLAY, SceneManager.CurrentSceneId);
        Assert.Equal(
            mission,
            Assert.IsType<QuickPlaySceneParam>(Assert.Single(SceneManager.SceneParam!)).QuestDataBase
        );
    }
}
