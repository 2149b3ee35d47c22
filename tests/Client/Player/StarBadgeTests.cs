using Orrik.Foundation;
using static Velmora.Tests.PlayerWorld;
using static Velmora.Tests.StarWorld;

namespace Velmora.Tests;

public sealed class StarBadgeTests : IDisposable
{
    readonly StarWorld world = new();

    VLUCharacterManager Stars => world.Stars;

    public void Dispose() => world.Dispose();

    void Add(int id, int invenId)
    {
        Stars.AddCharacter(id, invenId, fromGacha: false);
        Stars.EvaluateCharacterTicker();
    }

    [Fact]
    public void A_badge_lights_when_more_stars_can_grow_than_the_player_has_seen()
    {
        world.Own(Star(), Star());
        Assert.True(IsLit("ENHANCE_NEW") && IsLit("MANAGEMENT_NEW"));
        Stars.ApplyStatUpHolderCount();
        Stars.EvaluateCharacterTicker();
        Assert.False(IsLit("MANAGEMENT_NEW"));

        Add(Vocal, 10);
        Assert.True(IsLit("ENHANCE_NEW"));
        Stars.RemoveCharacter(10); // what was seen goes down with her
        Stars.EvaluateCharacterTicker();
        Assert.False(IsLit("ENHANCE_NEW"));
        Add(Material, 11); // nobody new can grow, but there is more to do it with
        Assert.True(IsLit("ENHANCE_NEW"));
    }

    [Fact]
    public void A_closed_star_room_has_no_badges()
    {
        world.Room = MenuState.ST_LOCK;
        world.Own(Star(), Star(), Star(level: 12));
        Assert.False(IsLit("MANAGEMENT_NEW"));
        Assert.Empty(GameStateManager.Instance.GetState<StatUpTickerCountHolder>().StarInvedIdBool);
    }

    [Fact]
    public void Awakening_takes_items_and_gold()
    {
        world.Own(Star(), Star(Support));
        Assert.Equal(
            [Vocal],
            world.Awakening.LoadAwakableCharacterDataList().Select(static star => star.CharacterBase!.Id)
        );
        world.Items.AddItem(7, 3);
        Assert.False(world.Awakening.IsAvailableAwake(1));
        world.Account.AddGold(500);
        Assert.True(
            world.Awakening.IsAvailableAwake(1)
                && !world.Awakening.IsAvailableAwake(2)
                && !world.Awakening.IsAvailableAwake(9)
        );
        Stars.EvaluateCharacterTicker();
        Assert.True(IsLit("AWAKENING_SCENE"));
        Stars.awakeUpCharacter(1);
        Assert.False(world.Awakening.IsAvailableAwake(1));
    }

    [Fact]
    public void A_training_that_has_ended_is_told_once_and_waits()
    {
        world.Own(Star(), Star());
        Stars.ApplyAllHolderCount();
        Stars.EvaluateCharacterTicker();
        Stars.SetTrainingEndDate(1, ServerTimeHelper.GetTime().AddSeconds(100).ToDateDigits());
        Stars.SetTrainingEndDate(2, "soon");
        Assert.False(Stars.CheckTrainingComplete(true));
        Stars.ReserveLocalPush();
        Assert.Equal([(500, 100)], world.Front.Pushes.Select(static push => (push.Key, push.Value.Seconds)));

        world.Pass(99.5);
        Assert.Equal((true, false), (Stars.CheckTrainingComplete(true), Stars.CheckTrainingComplete(true)));
        Assert.Single(world.Front.Shown);
        Assert.True(IsLit("SCHEDULE_NEW"));
        Stars.RemoveTrainingComplete(1);
        Assert.False(IsLit("MANAGEMENT_NEW") || Stars.ContainsCompleteList(1));
    }

    [Fact]
    public void A_hundred_trainings_are_announced_and_taken_back_after_a_restart()
    {
        var end = ServerTimeHelper.GetTime().AddHours(1).ToDateDigits();
        var stars = Enumerable.Range(0, 120).Select(static _ => Star()).ToArray();
        foreach (var star in stars)
            star.StaffTrainingEndDate = end;
        world.Own(stars);
        Stars.ReserveLocalPush();
        Assert.Equal(
            (100, 500, 599),
            (world.Front.Pushes.Count, world.Front.Pushes.Keys.First(), world.Front.Pushes.Keys.Last())
        );
        Stars.SetCharacterList(null);
        Stars.CancelLocalPush();
        Assert.Empty(world.Front.Pushes);
    }
}
