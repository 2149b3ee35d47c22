using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests the badges in the lobby, and that the player can reach what they stand for.</summary>
public sealed class LobbyBadgeTests
{
    static CenterMenu Menu => SceneObject.Root.FindAllInChildren<CenterMenu>(includeInactive: true).Single();

    static bool HasBadge(VL2ButtonDirection button) =>
        button.Object.GetAll<TickerComponent>().Any(static badge => badge.tickerObj!.ActiveInHierarchy);

    static bool HasBadge(string button) => HasBadge(LobbyGame.FindButton(button));

    /// <summary>
    /// The card with the daily missions disappears when five of them are claimed. The sixth one, which counts the
    /// others, and the achievements must still be reachable.
    /// </summary>
    [Fact]
    public void Missions_stay_reachable_after_the_daily_ones_are_claimed()
    {
        using var lobby = new LobbyGame(fill: static player =>
        {
            SampleAccount.Fill(player);
            foreach (var mission in player.Server.GameData.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList())
                player.Put(
                    new Server.DailyProgress
                    {
                        MissionId = mission.Id,
                        Count = mission.Goal.GoalCount,
                        IsClaimed = mission.Goal.goalType != GoalType.GT_DAILY_MISSION,
                        Day = player.Now.Date,
                    }
                );
        });
        lobby.CloseGreetings();
        Assert.Empty(SceneObject.Root.FindAllInChildren<MissionCard>());
        lobby.Game.Touch(Menu.Button);
        lobby.Game.Advance(1);
        Assert.True(HasBadge("Missions"));

        lobby.Click("Missions");
        Claim();
        lobby.Game.Touch(BootedGame.Popups[^1].Object.FindAllInChildren<TabBar>().Single()[1]);
        Claim();
        lobby.Game.PressBack();
        lobby.Game.Touch(Menu.Button);
        lobby.Game.Advance(1);
        Assert.False(HasBadge("Missions"));

        void Claim()
        {
            lobby.Game.Settle();
            lobby.Game.Touch(
                BootedGame
                    .Popups[^1]
                    .Object.FindAllInChildren<VL2ButtonDirection>()
                    .First(static button => button is { Text: "Claim", EnabledFlag: true, LockedFlag: false })
            );
            lobby.Game.Settle();
            while (BootedGame.Popups.Length > 1)
                lobby.Game.PressBack();
        }
    }

    /// <summary>The card has room for three of the five missions, and one of them is chosen at random.</summary>
    [Fact]
    public void A_mission_that_can_be_claimed_is_always_on_the_card()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.CloseGreetings();
        VL2Util.User.QuestManager.CheckQuest(new QuestCondition(GoalType.GT_GACHA));
        var view = SceneObject.Root.FindAllInChildren<MainSceneView>().Single();
        for (int i = 0; i < 20; i++)
        {
            view.UpdateQuest((MainSceneInitData)LobbyGame.Lobby.SceneVL2!.InitData!);
            Assert.Contains(
                view.MissionCard.Object.FindAllInChildren<Label>(),
                static label => label.Text == "Cast a star"
            );
        }
    }

    /// <summary>Locked features don't count. Here, five lucky boxes are available, but locked until level 2.</summary>
    [Fact]
    public void The_closed_menu_shows_the_badges_of_its_unlocked_entries()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.CloseGreetings();
        var player = VL2Util.User;
        player.QuestManager.ApplyCollectionGroupQuestRewardRecord(new() { RecordList = [] });
        Assert.True(HasBadge(Menu.Button));
        player.SocialManager.ApplyReceivedRequestList(new());
        Assert.False(HasBadge(Menu.Button));

        lobby.Game.Touch(Menu.Button);
        lobby.Game.Advance(1);
        Assert.False(HasBadge("Lucky box"));
        LobbyGame.FindButton("Lucky box").SetEnabled(true);
        lobby.Game.Advance(0.1);
        Assert.True(HasBadge("Lucky box"));
    }

    /// <summary>An update of the game may change the conditions of a story or remove it.</summary>
    [Fact]
    public void A_story_that_is_locked_again_has_no_badge()
    {
        const int unknownQuest = 999;
        using var lobby = new LobbyGame(isNew: true);
        lobby.CloseGreetings();
        var quests = VL2Util.User.MainQuestManager.GetMainQuestDataList();
        var open = FindQuest(StageState.ST_UNLOCKED);
        var locked = FindQuest(StageState.ST_LOCKED);
        foreach (int quest in (int[])[open.MainQuestID, locked.MainQuestID, unknownQuest])
            NewMaker.mainStory.SetIsNew(locked.Chapter, quest, true);

        new WebRequest2().getMainQuestRecord().Request();
        lobby.Game.Settle();
        Assert.True(HasBadge("Story"));
        NewMaker.mainStory.SetIsNew(locked.Chapter, open.MainQuestID, false);
        Assert.False(HasBadge("Story"));

        MainQuestBase FindQuest(StageState state) =>
            quests.First(quest => quest.UserMainQuest!.State == state).MainQuestBase;
    }

    [Fact]
    public void Badges_appear_while_the_player_stays_in_the_lobby()
    {
        const int seconds = 600;
        using var lobby = new LobbyGame(fill: static player =>
        {
            SampleAccount.Fill(player);
            var starOnTour = player.GetAll<Server.Star>()[0];
            var starInTraining = player.GetAll<Server.Star>()[1];
            player.Put(
                new Server.ActiveTour
                {
                    TourId = 1,
                    Stars = [starOnTour.CharacterInvenId, 0, 0, 0],
                    Start = player.Now,
                    Seconds = seconds,
                }
            );
            starInTraining.StaffTrainingEndDate = player.Now.AddSeconds(seconds).FormatDateTime();
            player.Put(starInTraining);
        });
        lobby.CloseGreetings();
        var player = VL2Util.User;
        player.CharacterManager.ApplyAllHolderCount();
        player.CharacterManager.EvaluateCharacterTicker();
        string[] buttons = ["More", "Star room"];
        Assert.DoesNotContain(buttons, HasBadge);
        ServerTimeHelper.Instance!.SyncServerTime(ServerTimeHelper.GetUnixTime() + seconds);
        lobby.Game.Advance(11); // The lobby updates the badges every ten seconds.
        Assert.All(buttons, static button => Assert.True(HasBadge(button), button));
    }
}
