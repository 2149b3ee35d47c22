using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Whatever waits for the player shows in the lobby, and touches lead to it.</summary>
public sealed class DueTests
{
    static CenterMenu Menu => SceneObject.Root.AllBelow<CenterMenu>(inactive: true).Single();

    static bool HasDot(VL2ButtonDirection button) =>
        button.Object.GetAll<TickerComponent>().Any(static badge => badge.tickerObj!.ActiveInTree);

    static bool HasDot(string button) => HasDot(LobbyGame.Button(button));

    /// <summary>
    /// The card of the day leaves with its fifth mission. The sixth counts the others, and achievements wait, too.
    /// </summary>
    [Fact]
    public void Missions_keep_a_door_when_those_of_the_day_are_claimed()
    {
        using var lobby = new LobbyGame(fill: static player =>
        {
            SampleAccount.Fill(player);
            foreach (var mission in player.Server.World.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList())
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
        lobby.ReadGreetings();
        Assert.Empty(SceneObject.Root.AllBelow<MissionCard>());
        lobby.Game.Touch(Menu.Button);
        lobby.Game.Pass(1);
        Assert.True(HasDot("Missions"));

        lobby.Click("Missions");
        Claim();
        lobby.Game.Touch(BootedGame.Popups[^1].Object.AllBelow<TabBar>().Single()[1]);
        Claim();
        lobby.Game.PressBack();
        lobby.Game.Touch(Menu.Button);
        lobby.Game.Pass(1);
        Assert.False(HasDot("Missions"));

        void Claim()
        {
            lobby.Game.Settle();
            lobby.Game.Touch(
                BootedGame
                    .Popups[^1]
                    .Object.AllBelow<VL2ButtonDirection>()
                    .First(static button => button is { Text: "Claim", EnabledFlag: true, LockedFlag: false })
            );
            lobby.Game.Settle();
            while (BootedGame.Popups.Length > 1)
                lobby.Game.PressBack();
        }
    }

    /// <summary>Of what is locked it says nothing: five lucky boxes wait behind level 2.</summary>
    [Fact]
    public void The_closed_menu_shows_what_waits_in_it()
    {
        using var lobby = new LobbyGame(isNew: true);
        lobby.ReadGreetings();
        var player = VL2Util.User;
        player.QuestManager.ApplyCollectionGroupQuestRewardRecord(new() { RecordList = [] });
        Assert.True(HasDot(Menu.Button));
        player.SocialManager.ApplyReceivedRequestList(new());
        Assert.False(HasDot(Menu.Button));

        lobby.Game.Touch(Menu.Button);
        lobby.Game.Pass(1);
        Assert.False(HasDot("Lucky box"));
        LobbyGame.Button("Lucky box").SetEnabled(true);
        lobby.Game.Pass(0.1);
        Assert.True(HasDot("Lucky box"));
    }

    /// <summary>An update may ask more for a story, or take it away.</summary>
    [Fact]
    public void A_story_that_is_locked_again_is_no_news()
    {
        const int gone = 999;
        using var lobby = new LobbyGame(isNew: true);
        lobby.ReadGreetings();
        var quests = VL2Util.User.MainQuestManager.GetMainQuestDataList();
        var (open, locked) = (Quest(StageState.ST_UNLOCKED), Quest(StageState.ST_LOCKED));
        foreach (int quest in (int[])[open.MainQuestID, locked.MainQuestID, gone])
            NewMaker.mainStory.SetIsNew(locked.Chapter, quest, true);

        new WebRequest2().getMainQuestRecord().Request();
        lobby.Game.Settle();
        Assert.True(HasDot("Story"));
        NewMaker.mainStory.SetIsNew(locked.Chapter, open.MainQuestID, false);
        Assert.False(HasDot("Story"));

        MainQuestBase Quest(StageState state) =>
            quests.First(quest => quest.UserMainQuest!.State == state).MainQuestBase;
    }

    [Fact]
    public void What_returns_while_the_player_stays_shows_too()
    {
        const int seconds = 600;
        const int freeCasting = 103;
        using var lobby = new LobbyGame(fill: static player =>
        {
            SampleAccount.Fill(player);
            var (traveller, pupil) = (player.All<Server.Star>()[0], player.All<Server.Star>()[1]);
            player.Put(
                new Server.SentTour
                {
                    TourId = 1,
                    Stars = [traveller.CharacterInvenId, 0, 0, 0],
                    Start = player.Now,
                    Seconds = seconds,
                }
            );
            pupil.StaffTrainingEndDate = player.Now.AddSeconds(seconds).ToDateDigits();
            player.Put(pupil);
            player.Put(
                new Server.FreeDraws
                {
                    CastingId = freeCasting,
                    Left = new() { Max = 1, NextCharge = player.Now.AddSeconds(seconds) },
                }
            );
        });
        lobby.ReadGreetings();
        var player = VL2Util.User;
        player.GachaManager.ApplyGachaCountHolder();
        player.CharacterManager.ApplyAllHolderCount();
        player.CharacterManager.EvaluateCharacterTicker();
        string[] ways = ["More", "Star room", "Casting"];
        Assert.DoesNotContain(ways, HasDot);
        ServerTimeHelper.Instance!.SyncServerTime(ServerTimeHelper.GetUnixTime() + seconds);
        lobby.Game.Pass(11);
        Assert.All(ways, static way => Assert.True(HasDot(way), way));
    }
}
