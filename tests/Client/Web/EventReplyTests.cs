using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class EventReplyTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose()
    {
        IngameBridgeData.m_GameToken = IngameBridgeData.m_OnetimeURL = null;
        world.Dispose();
    }

    /// <summary>A day is one of the server, 8 hours ahead.</summary>
    [Theory]
    [InlineData("20270131", "2027-01-31 00:00", MarigoMissionType.DAY, true)]
    [InlineData("20270131", "2027-01-31 23:59", MarigoMissionType.DAY, true)]
    [InlineData("20270131", "2027-02-01 00:00", MarigoMissionType.DAY, false)]
    [InlineData("2027131", "2027-01-31 12:00", MarigoMissionType.BONUS, false)]
    [InlineData("", "2027-01-31 12:00", MarigoMissionType.BONUS, false)]
    public void AMissionOfADay(string day, string now, MarigoMissionType type, bool open)
    {
        SetServerTime(now);
        var mission = Json.Read<PlayEventStruct>($$"""{"day":"{{day}}"}""")!;

        Assert.Equal((type, open), (mission.MgMissionType, mission.OpenMission));
    }

    [Fact]
    public void PurchasesOfADayOpenTheNextAtMidnight()
    {
        SetServerTime("2027-01-31 10:00");
        var payment = Json.Read<EventListDayPayment>(
            """
            {"day_list":[{"day":1,"user_day":1,"last_date":"20270130","status":"Y","min_price":10,"sum_price":10},
            {"day":2,"user_day":-1,"status":"E","min_price":10},{"day":3,"user_day":-1,"status":"E","min_price":10},{"day":0,"user_day":-1,"status":"E","min_price":30}]}
            """
        )!;

        Assert.Equal((2, 1), (Open(), payment.Days.LastDone()?.Day));
        Assert.Equal([false, true, false], [Pay(6), Pay(6), Pay(6)]);
        Assert.Equal((-1, 12, "N"), (Open(), payment.DayList![1].CurrentCount, payment.DayList[1].Status));
        Assert.False(payment.Days.PayForAll(40)); // a day is still to come

        SetServerTime("2027-02-01 00:00");
        Assert.True(Pay(10));
        Assert.Equal([true, false], [payment.Days.PayForAll(1), payment.Days.PayForAll(1)]);
        SetServerTime("2027-02-02 00:00");
        Assert.Equal(-1, Open());

        int Open() => payment.Days.OpenDay(ServerTimeHelper.GetTime());
        bool Pay(int amount) => payment.Days.PayForDay(amount, ServerTimeHelper.GetTime());
    }

    /// <summary>The missions of open adventures come by a request of their own.</summary>
    [Fact]
    public void OpenAdventuresAskForTheirMissions()
    {
        SetServerTime("2027-01-31 10:00");
        world.Answers[WebProtocol.getAdventureSeason] = """
            {"seasonInfo":[{"season_id":1,"start_date":"20270101000000"},{"season_id":2,"start_date":"20270101000000","end_date":"20270131100000"},
            {"season_id":3,"start_date":"20270131095959","end_date":"20270201000000"},{"season_id":4,"start_date":"20270201000000"},{"season_id":5}]}
            """;
        world.Send(new WebRequest2().getAdventureSeason());
        Assert.Equal(
            ["mission.getAdventureMissionRecord[0,[1,3]]", "mission.getAdventureMissionRewardRecord[0,[1,3]]"],
            world.Commands(1)
        );

        world.Answers[WebProtocol.getAdventureSeason] =
            """{"seasonInfo":[{"season_id":4,"start_date":"20270201000000"}]}""";
        world.Send(new WebRequest2().getAdventureSeason());
        Assert.Equal(3, world.Sent.Count);
    }

    [Fact]
    public void AStoryPlayHasNoTokenOfTheServer()
    {
        IngameBridgeData.m_OnetimeURL = "http://chart/old";
        world.Answers[WebProtocol.mainQuestPreview] = """{"status":false,"game_token":"x"}""";

        world.Send(new WebRequest2().mainQuestPreview(1));

        Assert.Equal(
            ("DUMMY_MAINQUEST", "http://chart/old"),
            (IngameBridgeData.m_GameToken, IngameBridgeData.m_OnetimeURL)
        );
    }

    /// <summary>Such a reply belongs to no event, which is no reason to end the game.</summary>
    [Fact]
    public void ABoardThatNobodyAskedForIsPassedOver()
    {
        world.Whole = static _ =>
            ServerWorld.Reply(
                """[{"id":202,"result":{}},{"id":203,"result":{"status":true}},{"id":190,"result":{"puzzle_value":"1"}}]"""
            );

        world.Send(new WebRequest2().getMarbleEvent().getScrollEventList());

        Assert.Equal(["reply"], world.Outcomes);
        Assert.Empty(world.Front.Shown);
    }

    [Fact]
    public void EventsOpenThoughTheBoardCannotBeFetched()
    {
        var events = world.Player.EventManager;
        events.ApplyMarbleEvent(
            new()
            {
                EventId = 20,
                EndDate = DateTime.MaxValue,
                ExposeDate = DateTime.MaxValue,
            }
        );
        world.Answers[WebProtocol.getMarbleInfo] = "SVC.01003";

        Assert.True(PlayEventPopupOpenProcessor.Open(events, 0));
        world.Step();
        world.Press();

        Assert.Equal("HalvexEventPopup", world.Front.Shown[^1]);
    }

    static void SetServerTime(string time) => ((ManualClock)Clock.Source).UtcNow = DateTime.Parse(time).AddHours(-8);
}
