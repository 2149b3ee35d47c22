using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

public sealed class TourTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly int firstTourId = Tables.AwakeTourManager.GetAllTourSets()[0].TourId;
    readonly int secondTourId = Tables.AwakeTourManager.GetAllTourSets()[1].TourId;

    VLUTourManager Tours => fixture.Player.TourManager;

    public void Dispose() => fixture.Dispose();

    void SetRunningTours(params int[] seconds) =>
        Tours.ReceiveTourInfo(
            new()
            {
                RemainingSeconds = 1000,
                OpenTourList = [firstTourId],
                RunningTourList =
                [
                    .. seconds.Select(
                        (remaining, index) =>
                            new RunningTour
                            {
                                TourId = index == 0 ? firstTourId : secondTourId,
                                RemainingSeconds = remaining,
                                DurationTime = 900,
                                CharacterInvenId1 = 11,
                                CharacterInvenId3 = 12,
                                Fuid = index * 5,
                            }
                    ),
                ],
            }
        );

    [Fact]
    public void Running_tours_are_found_by_their_stars_and_friends()
    {
        Assert.Empty(Tours.MakeTourDatas());
        SetRunningTours(600, 700);
        Assert.Equal([11, 12], Tours.GetFilteredCharacterInvenIds().Order());
        Assert.Equal((secondTourId, 900), (Tours.FindTourByFriendId(5)!.TourId, Tours.FindTourByFriendId(5)!.Duration));
        Assert.Null(Tours.FindTourByFriendId(0));
        Assert.Equal(
            (false, true),
            (Tours.MakeTourDatas()[0].UserTour.Locked, Tours.MakeTourDatas()[1].UserTour.Locked)
        );
        SetRunningTours();
        Assert.Empty(Tours.GetFilteredCharacterInvenIds());
        Assert.False(Tours.MakeTourDatas()[0].UserTour.Running);
    }

    [Fact]
    public void Two_completed_tours_are_announced_by_one_message()
    {
        SetRunningTours(10, 20);
        Assert.False(Tours.CheckTourComplete(showToast: true) || IsBadgeVisible("SOLO_NEW"));
        fixture.Advance(30);
        Assert.True(Tours.CheckTourComplete(showToast: true) && IsBadgeVisible("SOLO_NEW"));
        Assert.Single(fixture.UI.Shown);
        fixture.Advance(2000);
        Assert.Equal(0, Tours.RemainingSeconds);
    }

    [Fact]
    public void A_notification_is_scheduled_for_the_end_of_a_tour()
    {
        SetRunningTours(600);
        fixture.Advance(200);
        fixture.UI.Pause();
        Assert.Equal(400, fixture.UI.Pushes[600 + firstTourId].Seconds);
        // Notifications are also canceled if the game was restarted in the meantime.
        GameStateManager.Instance.Close();
        GameStateManager.Restart();
        fixture.UI.Resume();
        Assert.Empty(fixture.UI.Pushes);
    }
}
