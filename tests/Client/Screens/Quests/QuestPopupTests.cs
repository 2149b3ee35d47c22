using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class QuestPopupTests : IDisposable
{
    readonly LobbyGame lobby = new(fill: static player =>
    {
        SampleAccount.Fill(player);
        player.Put(new Server.AchievementProgress { Id = 1 });
        // Sufficient for all three steps.
        player.Put(new Server.AchievementProgress { Id = 2, Count = 400 });
    });
    readonly QuestPopup popup;

    public QuestPopupTests()
    {
        lobby.CloseGreetings();
        LobbyGame.Lobby.OnClickTop_MissionButton();
        lobby.Game.Advance();
        popup = (QuestPopup)LobbyGame.Lobby.ScenePopupTrack.Current!;
    }

    public void Dispose() => lobby.Dispose();

    static VLUQuestManager Missions => VL2Util.userDataManager!.QuestManager;
    QuestPageBase Page => popup.QuestPages.Single(static page => page.IsOn);

    /// <summary>Checks the order and the states of missions. The page may contain others.</summary>
    /// <param name="expected">
    /// IDs of missions: "+" if the reward can be claimed, "-" if it was claimed already.
    /// </param>
    void AssertMissions(string expected)
    {
        var ids = expected.Split(' ').Select(static text => int.Parse(text.TrimStart('+', '-'))).ToList();
        Assert.Equal(
            expected,
            string.Join(
                ' ',
                Page.QuestDataList.Where(row => ids.Contains(row.Data.Id)).Select(row => Describe(row.Data))
            )
        );
    }

    static string Describe(QuestDataBase mission)
    {
        if (mission.Status)
            return $"-{mission.Id}";
        return mission.CanClaim ? $"+{mission.Id}" : $"{mission.Id}";
    }

    bool IsRewardShown => popup.NestedTrack.Current is NewCommonRewardPopup;

    /// <summary>Claims the only available reward, and waits for the reply of the server.</summary>
    void Claim()
    {
        PressClaimButton();
        WaitForReply();
    }

    void PressClaimButton() =>
        Page
            .Object.FindAllInChildren<DailyMissionSlotView>()
            .Single(static row => row.ClaimButton is { EnabledFlag: true, LockedFlag: false })
            .ClaimButton.Object.Get<Trigger>()!
            .Click();

    void WaitForReply() => lobby.Game.Await(static () => !LoadingIndicator.IsOpen);

    [Fact]
    public void A_reward_is_given_once_and_its_mission_is_marked_as_claimed()
    {
        AssertMissions("+2 1 3 4 5 6");
        int cash = VL2Util.userDataManager!.User.Asset.PrismPoint;
        Claim();
        lobby.Game.Advance(1);
        Assert.True(IsRewardShown);
        lobby.Game.PressBack();
        AssertMissions("-2 1 3 4 5 6");
        Assert.Equal((cash + 10, false), (VL2Util.userDataManager.User.Asset.PrismPoint, InputLock.LockInputState));
        Assert.Same(popup, LobbyGame.Lobby.ScenePopupTrack.Current);
        Page.Refresh();
        AssertMissions("1 3 4 5 6 -2");

        lobby.Game.PressBack();
        lobby.Game.Advance(1);
        int count = Missions
            .CreateDailyMissionDataList()
            .Count(static mission => mission.GoalType != GoalType.GT_DAILY_MISSION);
        Assert.Contains($"1 / {count}", LobbyGame.Texts); // The progress in the lobby.
    }

    [Fact]
    public void Unlocked_songs_are_shown_one_by_one_after_the_reward()
    {
        foreach (int song in (int[])[3, 4])
            UnlockSongIdsTempState.Instance.Add(song, GoalType.GT_NONE);
        Claim();
        lobby.Game.Advance(1);
        Assert.True(IsRewardShown);
        foreach (string song in (string[])["Tide of Gold", "Rooftop Signal"])
        {
            lobby.Game.PressBack();
            Assert.Contains(
                song,
                Assert
                    .IsType<SongUnlockPopup>(popup.NestedTrack.Current)
                    .Object.FindAllInChildren<Label>()
                    .Select(static label => label.Text)
            );
        }
        Assert.Empty(UnlockSongIdsTempState.Instance.Dic);
    }

    [Fact]
    public void The_next_step_of_an_achievement_replaces_the_claimed_one()
    {
        popup.SwitchPopupType(QuestType.Achievement);
        foreach (string rows in (string[])["+22 11 31 41 51 -21", "+23 11 31 41 51 -21 -22", "-23 11 31 41 51 -21 -22"])
        {
            Claim();
            lobby.Game.Advance(1);
            Assert.True(IsRewardShown);
            lobby.Game.PressBack();
            AssertMissions(rows);
        }
    }

    /// <summary>
    /// Whatever happens during the request, the correct mission is marked as claimed, and the player can continue.
    /// </summary>
    [Theory]
    [InlineData("claimed before", "-2 1 3 4 5 6", false)]
    [InlineData("a new day", "1 3 4 5 6 -2", true)]
    [InlineData("an error", "-2 1 3 4 5 6", true)]
    [InlineData("closed", null, false)]
    [InlineData("closed before the answer", null, false)]
    public void A_claim_always_ends_and_marks_the_correct_mission(string situation, string? rows, bool isRewarded)
    {
        var connection = new InterceptingHttpClient();
        Platform.Http = connection;
        if (situation == "an error")
        {
            connection.Replies["getMissionReward"] = ErrorCodes.NotAvailable;
            Claim();
            lobby.Game.Advance(1);
            AssertMissions("+2 1 3 4 5 6");
        }
        if (situation == "claimed before")
        {
            new WebRequest2().getMissionReward(QuestType.DailyMission, 2).LoadingRequest();
            WaitForReply();
        }
        if (situation == "closed before the answer")
        {
            connection.DelayedReplies["getMissionReward"] = () => !popup.IsAlive;
            PressClaimButton();
            lobby.Game.Advance(0.2);
            popup.CloseAndDestroy();
            WaitForReply();
        }
        else if (situation == "a new day")
        {
            var today = Page.QuestDataList;
            PressClaimButton();
            Page.Refresh();
            Assert.Same(today, Page.QuestDataList);
            WaitForReply();
        }
        else
            Claim();
        if (situation == "closed")
            popup.CloseAndDestroy();
        lobby.Game.Advance(1);
        if (rows != null)
            AssertMissions(rows);
        Assert.Equal(isRewarded, IsRewardShown);
        Assert.False(InputLock.LockInputState);
        Assert.True(Missions.CreateDailyMissionDataList()[1].Status);
    }

    [Fact]
    public void A_shortcut_opens_the_scene_of_its_mission()
    {
        var areEnabled = Page
            .Object.FindAllInChildren<DailyMissionSlotView>()
            .Take(6)
            .Select(static row => row.Shortcut.EnabledFlag);
        Assert.Equal([true, true, true, true, true, false], areEnabled);
        var mission = Missions.CreateDailyMissionDataList()[0];
        MissionNavigation.OpenMissionPlace(mission, ((QuestPopupInitData)popup.InitData!).Scene, popup.Close);
        lobby.Game.Advance();
        Assert.Equal(GameDefine.ENUM_SCENE_QUICK_PLAY, SceneManager.CurrentSceneId);
        Assert.Equal(
            mission,
            Assert.IsType<QuickPlaySceneParam>(Assert.Single(SceneManager.SceneParam!)).QuestDataBase
        );
    }
}
