using Orrik.Foundation;

namespace Velmora.Tests;

/// <summary>What the page of a season says of its time, and which page shows first.</summary>
public sealed class SeasonTimeTests : IDisposable
{
    readonly OnlineGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Days from now; no end is for ever.</summary>
    static SeasonInfo Season(int id, double start, double? end) =>
        new()
        {
            SeasonID = id,
            StartDate = ServerTimeHelper.GetTime().AddDays(start),
            EndDate = end is { } days ? ServerTimeHelper.GetTime().AddDays(days) : DateTime.MinValue,
        };

    [Theory]
    [InlineData(-1, null, null)]
    [InlineData(-1, 3.2, "ADVENTURE_TIME_REMAIN")]
    [InlineData(10, 40d, "ADVENTURE_TIME_REMAIN_TOOPEN")]
    [InlineData(40, 80d, "ADVENTURE_SEASON_NOT_OPEN")]
    [InlineData(-9, -1d, "ADVENTURE_SEASON_NOT_OPEN")]
    public void A_season_tells_its_time(double start, double? end, string? text)
    {
        var told = AdventureSelectSceneConfig.RemainTimeOf(Season(1, start, end), days: 30);
        Assert.Equal(text == null, told == null);
        if (text != null)
            Assert.StartsWith(text.UiLocalize().Split('{')[0], told);
    }

    [Theory]
    [InlineData(0, 1)] // the open one
    [InlineData(3, 2)]
    [InlineData(9, 1)] // it is listed no more
    public void The_first_page_is_the_one_of_last_time(int last, int page) =>
        Assert.Equal(
            page,
            AdventureSelectSceneConfig.FirstPage([Season(1, -9, -1), Season(2, -1, 9), Season(3, 40, 80)], last)
        );
}
