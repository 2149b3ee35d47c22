using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Whatever waits for the player shows in the lobby, and touches lead to it.</summary>
public sealed class DueTests
{
    static CenterMenu Menu => SceneObject.Root.AllBelow<CenterMenu>(inactive: true).Single();

    static bool HasDot(VL2ButtonDirection button) => button.Object.GetAll<TickerComponent>().Any(static badge => badge.tickerObj!.ActiveInTree);
    static bool HasDot(string button) => HasDot(LobbyGame.Button(button));

    /// <summary>The card of the day leaves with its fifth mission. The sixth counts the others, and achievements wait, too.</summary>
    [Fact]
    public void Missions_keep_a_door_when_those_of_the_day_are_claimed()
    {
        using var lobby = new LobbyGame(fill: static player =>
        {
            SampleAccount.Fill(player);
            foreach (var mission in player.Server.World.Tables.QuestManager.DailyMissionMapper.GetMissionBaseList())
                player.Put(new Server.DailyProgress { MissionId = mission.Id, Count = mission.Goal.GoalCount, IsClaimed = mission.Goal.goalType != GoalType.GT_DAILY_MISSION, Day = player.Now.Date });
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
            lobby.Game.Touch(BootedGame.Popups[^1].Object.AllBelow<VL2ButtonDirection>().First(static button => button is { Text: "Claim", EnabledFlag: true, LockedFlag: false }));
            lobby.Game.Settle();
            while (BootedGame.Popups.Length > 1) lobby.Game.PressBack();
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
}
