using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public class ChangeTrackerTests
{
    readonly ChangeTracker<int> tracker = new();
    readonly List<string> notices = [];
    int gold = 5;

    public ChangeTrackerTests() => tracker.AddTarget(new("Gold", new(() => gold)));

    [Fact]
    public void TheFirstNoticeMeasuresFromZeroAndOnlyChangesAreTold()
    {
        var sink = Log.Sink;
        Log.Sink = (_, line) => notices.Add(line);
        try
        {
            tracker.AddSubscriber(First, "Gold", 5);
            tracker.AddSubscriber(Second, "Gold", 5);
            tracker.UpdateAll();
            tracker.UpdateAll();
        }
        finally
        {
            Log.Sink = sink;
        }

        Assert.Equal(["Observer/Notify: Gold = 0 => 5", "first Gold 0 5", "second Gold 0 5"], notices);
    }

    [Fact]
    public void AChangeWithoutSubscribersIsSwallowedOnlyWhenAskedByName()
    {
        tracker.UpdateAll();
        tracker.AddSubscriber(First, "Gold", 0);
        tracker.UpdateAll();
        tracker.RemoveSubscriber(First);

        gold = 8;
        tracker.UpdateProperty("Gold");
        tracker.UpdateProperty("Silver");
        tracker.AddSubscriber(First, "Gold", 0);
        tracker.UpdateAll();

        Assert.Equal(["first Gold 0 5"], notices);
    }

    [Fact]
    public void ACallbackIsSubscribedOnce()
    {
        tracker.AddSubscriber(First, "Gold", 0);
        Assert.Throws<ArgumentException>(() => tracker.AddSubscriber(First, "Level", 0));
        tracker.RemoveSubscriber(Second);

        tracker.UpdateAll();

        Assert.Equal(["first Gold 0 5"], notices);
    }

    [Fact]
    public void OneCallbackFollowsSeveralValuesAsLongAsItsOwnerLives()
    {
        using var host = GameHost.ForTests();
        int level = 1;
        tracker.AddTarget(new("Level", new(() => level)));
        var bar = new Widget();
        host.Ui.With(bar);
        tracker.Follow(bar, First, "Gold", "Level");
        tracker.UpdateAll();
        bar.Object.Active = false; // a hidden one still follows
        gold = 7;
        tracker.UpdateAll();
        bar.Object.Destroy();
        (gold, level) = (9, 2);
        tracker.UpdateAll();

        Assert.Equal(["first Gold 0 5", "first Level 0 1", "first Gold 5 7"], notices);
    }

    [Fact]
    public void AnUnchangedUpdateAllocatesNothing()
    {
        tracker.AddSubscriber(First, "Gold", 0);
        tracker.UpdateAll();
        tracker.UpdateAll();

        var before = GC.GetAllocatedBytesForCurrentThread();
        tracker.UpdateAll();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    void First(string key, int oldValue, int newValue) => notices.Add($"first {key} {oldValue} {newValue}");

    void Second(string key, int oldValue, int newValue) => notices.Add($"second {key} {oldValue} {newValue}");
}
