using Orrik.Foundation;
using static Velmora.Tests.PlayerWorld;

namespace Velmora.Tests;

public sealed class TourTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly int first = Tables.AwakeTourManager.GetAllTourSets()[0].TourId;
    readonly int second = Tables.AwakeTourManager.GetAllTourSets()[1].TourId;

    VLUTourManager Tours => world.Player.TourManager;

    public void Dispose() => world.Dispose();

    void Send(params int[] seconds) =>
        Tours.ReceiveTourInfo(
            new()
            {
                RemainingSeconds = 1000,
                OpenTourList = [first],
                RunningTourList =
                [
                    .. seconds.Select(
                        (left, at) =>
                            new RunningTour
                            {
                                TourId = at == 0 ? first : second,
                                RemainingSeconds = left,
                                DurationTime = 900,
                                CharacterInvenId1 = 11,
                                CharacterInvenId3 = 12,
                                Fuid = at * 5,
                            }
                    ),
                ],
            }
        );

    [Fact]
    public void Stars_on_tour_are_away_and_so_are_friends()
    {
        Assert.Empty(Tours.MakeTourDatas());
        Send(600, 700);
        Assert.Equal([11, 12], Tours.GetFilteredCharacterInvenIds().Order());
        Assert.Equal((second, 900), (Tours.FindTourByFriendId(5)!.TourId, Tours.FindTourByFriendId(5)!.Duration));
        Assert.Null(Tours.FindTourByFriendId(0));
        Assert.Equal(
            (false, true),
            (Tours.MakeTourDatas()[0].UserTour.Locked, Tours.MakeTourDatas()[1].UserTour.Locked)
        );
        Send();
        Assert.Empty(Tours.GetFilteredCharacterInvenIds());
        Assert.False(Tours.MakeTourDatas()[0].UserTour.Running);
    }

    [Fact]
    public void Two_finished_tours_are_told_once()
    {
        Send(10, 20);
        Assert.False(Tours.CheckTourComplete(showToast: true) || IsLit("SOLO_NEW"));
        world.Pass(30);
        Assert.True(Tours.CheckTourComplete(showToast: true) && IsLit("SOLO_NEW"));
        Assert.Single(world.Front.Shown);
        world.Pass(2000);
        Assert.Equal(0, Tours.RemainingSeconds);
    }

    [Fact]
    public void The_notice_comes_when_the_stars_do()
    {
        Send(600);
        world.Pass(200);
        world.Front.Pause();
        Assert.Equal(400, world.Front.Pushes[600 + first].Seconds);
        GameStateManager.Instance.Close();
        GameStateManager.Restart(); // the next start takes it back too
        world.Front.Resume();
        Assert.Empty(world.Front.Pushes);
    }
}
