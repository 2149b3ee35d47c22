/*
 * Checks the free draws of the lucky box: their badge, the notification for the next draw, and the
 * two timers behind them. The server status supplies the count, the waiting time and the time
 * until the daily reset. The tests then move the clock of the fixture and call UpdateTimer, which
 * brings count and badge up to date.
 */
namespace Velmora.Tests;

public sealed class LuckyBoxTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly TestMenuContents menu = new();
    readonly VLURouletteManager luckyBox = new();

    public LuckyBoxTests() => luckyBox.Initialize(PlayerFixture.Tables.ConfigManager, menu);

    public void Dispose() => fixture.Dispose();

    static int Badge => TickerManager.Instance.FindNode("LUCKYBOX").CalculateIncrmTickerCount();

    [Fact]
    public void The_badge_counts_the_draws_that_are_available_now()
    {
        luckyBox.ReceiveRouletteFreeStatus(
            new()
            {
                Count = 3,
                Cooltime = 10,
                RemainingTime = 5000,
            }
        );
        // Three draws are left, but the waiting time of 10 seconds hides them until 11 seconds
        // have passed.
        Assert.Equal(0, Badge);
        fixture.Advance(11);
        luckyBox.UpdateTimer();
        Assert.Equal(3, Badge);
        menu.State = MenuState.ST_LOCK;
        luckyBox.ReceiveRouletteFreeStatus(new() { Count = 3 });
        Assert.Equal(0, Badge);
    }

    [Theory]
    [InlineData(5, 0, 0)]
    [InlineData(4, 10, 10)]
    [InlineData(0, 10, 5000)]
    public void A_notification_announces_the_next_draw(int count, int waitingTime, int expectedSeconds)
    {
        // No status has been received at this point, and the call must cope with that.
        luckyBox.ReserveLocalPush();
        luckyBox.ReceiveRouletteFreeStatus(
            new()
            {
                Count = count,
                Cooltime = waitingTime,
                RemainingTime = 5000,
            }
        );
        luckyBox.ReserveLocalPush();
        // With all 5 draws left nothing is scheduled, and the missing entry reads as 0. With 4
        // left the waiting time of 10 counts; with none left, the reset in 5000 seconds.
        Assert.Equal(expectedSeconds, fixture.UI.Pushes.GetValueOrDefault(200).Seconds);
    }

    [Fact]
    public void A_draw_starts_the_waiting_time_but_does_not_delay_the_daily_reset()
    {
        luckyBox.ReceiveRouletteFreeStatus(new() { Count = 5, RemainingTime = 5000 });
        Assert.Null(luckyBox.ReceivePerformRoulette(new() { Cooltime = 600 }));
        // The waiting time is not over yet, but the server has allowed the draw.
        Assert.Null(luckyBox.ReceivePerformRoulette(new() { Cooltime = 600 }));
        // Two draws leave 5 - 2 = 3. The waiting time is set to 600 again, while the time until
        // the reset stays at 5000.
        Assert.Equal((3, 600, 5000), (luckyBox.Count, luckyBox.Cooltime, luckyBox.RemainingTime));
        fixture.Advance(5000);
        luckyBox.UpdateTimer();
        Assert.Equal(5, luckyBox.Count);
    }
}
