using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Checks what the page of a season says about its time, and which page is shown first.</summary>
public sealed class SeasonTimeTests : IDisposable
{
    readonly OnlineGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Creates a season whose dates are given in days from now. Without an end, it is open permanently.
    /// </summary>
    static SeasonInfo CreateSeason(int id, double start, double? end) =>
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
    public void The_page_of_a_season_shows_when_it_ends_or_opens(double start, double? end, string? text)
    {
        var shownText = AdventureSelectSceneConfig.GetRemainTimeText(CreateSeason(1, start, end), days: 30);
        Assert.Equal(text == null, shownText == null);
        if (text != null)
            Assert.StartsWith(text.UiLocalize().Split('{')[0], shownText);
    }

    [Theory]
    [InlineData(0, 1)] // The open one.
    [InlineData(3, 2)]
    [InlineData(9, 1)] // This season no longer exists.
    public void The_season_that_was_entered_last_is_shown_first(int last, int page) =>
        Assert.Equal(
            page,
            AdventureSelectSceneConfig.GetFirstPage(
                [CreateSeason(1, -9, -1), CreateSeason(2, -1, 9), CreateSeason(3, 40, 80)],
                last
            )
        );
}
