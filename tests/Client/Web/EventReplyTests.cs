using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class EventReplyTests : IDisposable
{
    readonly ServerFixture fixture = new();

    public void Dispose()
    {
        IngameBridgeData.m_GameToken = null;
        IngameBridgeData.m_OnetimeURL = null;
        fixture.Dispose();
    }

    /// <summary>The days are those of the server, whose time is 8 hours ahead of UTC.</summary>
    [Theory]
    [InlineData("20270131", "2027-01-31 00:00", MarigoMissionType.DAY, true)]
    [InlineData("20270131", "2027-01-31 23:59", MarigoMissionType.DAY, true)]
    [InlineData("20270131", "2027-02-01 00:00", MarigoMissionType.DAY, false)]
    [InlineData("2027131", "2027-01-31 12:00", MarigoMissionType.BONUS, false)]
    [InlineData("", "2027-01-31 12:00", MarigoMissionType.BONUS, false)]
    public void A_mission_with_a_date_is_only_open_on_that_day(
        string day,
        string now,
        MarigoMissionType type,
        bool isOpen
    )
    {
        SetServerTime(now);
        var mission = Json.Read<PlayEventStruct>($$"""{"day":"{{day}}"}""")!;

        Assert.Equal((type, isOpen), (mission.MgMissionType, mission.OpenMission));
    }

    [Fact]
    public void The_next_day_of_an_event_with_purchases_opens_at_midnight()
    {
        SetServerTime("2027-01-31 10:00");
        var payment = Json.Read<EventListDayPayment>(
            """
            {"day_list":[{"day":1,"user_day":1,"last_date":"20270130","status":"Y","min_price":10,"sum_price":10},
            {"day":2,"user_day":-1,"status":"E","min_price":10},{"day":3,"user_day":-1,"status":"E","min_price":10},{"day":0,"user_day":-1,"status":"E","min_price":30}]}
            """
        )!;

        Assert.Equal((2, 1), (GetOpenDay(), payment.DayList.GetLastCompleted()?.Day));
        Assert.Equal([false, true, false], [Pay(6), Pay(6), Pay(6)]);
        Assert.Equal(
            (-1, 12, RewardStatus.Earned),
            (GetOpenDay(), payment.DayList[1].CurrentCount, payment.DayList[1].Status)
        );
        Assert.False(payment.DayList.AddTotalPayment(40)); // One day is not complete yet.

        SetServerTime("2027-02-01 00:00");
        Assert.True(Pay(10));
        Assert.Equal([true, false], [payment.DayList.AddTotalPayment(1), payment.DayList.AddTotalPayment(1)]);
        SetServerTime("2027-02-02 00:00");
        Assert.Equal(-1, GetOpenDay());

        int GetOpenDay() => payment.DayList.GetOpenDay(ServerTimeHelper.GetTime());
        bool Pay(int amount) => payment.DayList.AddDailyPayment(amount, ServerTimeHelper.GetTime());
    }

    /// <summary>
    /// After the seasons have been loaded, another request loads the missions of those that are open.
    /// </summary>
    [Fact]
    public void The_missions_of_open_adventure_seasons_are_loaded()
    {
        SetServerTime("2027-01-31 10:00");
        fixture.Replies[WebProtocol.getAdventureSeason] = """
            {"seasonInfo":[{"season_id":1,"start_date":"20270101000000"},{"season_id":2,"start_date":"20270101000000","end_date":"20270131100000"},
            {"season_id":3,"start_date":"20270131095959","end_date":"20270201000000"},{"season_id":4,"start_date":"20270201000000"},{"season_id":5}]}
            """;
        fixture.Send(new WebRequest2().getAdventureSeason());
        Assert.Equal(
            ["mission.getAdventureMissionRecord[0,[1,3]]", "mission.getAdventureMissionRewardRecord[0,[1,3]]"],
            fixture.GetCommands(1)
        );

        fixture.Replies[WebProtocol.getAdventureSeason] =
            """{"seasonInfo":[{"season_id":4,"start_date":"20270201000000"}]}""";
        fixture.Send(new WebRequest2().getAdventureSeason());
        Assert.Equal(3, fixture.Sent.Count);
    }

    [Fact]
    public void Plays_in_the_story_ignore_the_token_from_the_server()
    {
        IngameBridgeData.m_OnetimeURL = "http://chart/old";
        fixture.Replies[WebProtocol.mainQuestPreview] = """{"status":false,"game_token":"x"}""";

        fixture.Send(new WebRequest2().mainQuestPreview(1));

        Assert.Equal(
            ("DUMMY_MAINQUEST", "http://chart/old"),
            (IngameBridgeData.m_GameToken, IngameBridgeData.m_OnetimeURL)
        );
    }

    /// <summary>Results for events that the game doesn't know must not end the game.</summary>
    [Fact]
    public void Results_for_unknown_events_are_ignored()
    {
        fixture.ReplyOverride = static _ =>
            ServerFixture.CreateResponse(
                """[{"id":202,"result":{}},{"id":203,"result":{"status":true}},{"id":190,"result":{"puzzle_value":"1"}}]"""
            );

        fixture.Send(new WebRequest2().getMarbleEvent().getScrollEventList());

        Assert.Equal(["reply"], fixture.Outcomes);
        Assert.Empty(fixture.UI.Shown);
    }

    [Fact]
    public void The_popup_of_events_opens_even_if_the_board_cannot_be_loaded()
    {
        var events = fixture.Player.EventManager;
        events.ApplyMarbleEvent(
            new()
            {
                EventId = 20,
                EndDate = DateTime.MaxValue,
                ExposeDate = DateTime.MaxValue,
            }
        );
        fixture.Replies[WebProtocol.getMarbleInfo] = ErrorCodes.NoStamina;

        Assert.True(PlayEventPopupOpenProcessor.Open(events, 0));
        fixture.Step();
        fixture.PressButton();

        Assert.Equal("HalvexEventPopup", fixture.UI.Shown[^1]);
    }

    static void SetServerTime(string time) => ((ManualClock)Clock.Source).UtcNow = DateTime.Parse(time).AddHours(-8);
}
