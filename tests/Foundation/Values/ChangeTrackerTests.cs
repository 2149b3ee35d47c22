using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public class ChangeTrackerTests
{
    readonly ChangeTracker<int> tracker = new();
    readonly List<string> notifications = [];
    int gold = 5;

    public ChangeTrackerTests() => tracker.AddTarget(new("Gold", new(() => gold)));

    [Fact]
    public void The_first_notification_ignores_the_initial_value()
    {
        var sink = Log.Sink;
        Log.Sink = (_, line) => notifications.Add(line);
        try
        {
            tracker.AddSubscriber(FirstCallback, "Gold", 5);
            tracker.AddSubscriber(SecondCallback, "Gold", 5);
            tracker.UpdateAll();
            tracker.UpdateAll();
        }
        finally
        {
            Log.Sink = sink;
        }

        Assert.Equal(["Observer/Notify: Gold = 0 => 5", "first Gold 0 5", "second Gold 0 5"], notifications);
    }

    [Fact]
    public void A_change_without_subscribers_counts_as_reported()
    {
        tracker.UpdateAll();
        tracker.AddSubscriber(FirstCallback, "Gold", 0);
        tracker.UpdateAll();
        tracker.RemoveSubscriber(FirstCallback);

        gold = 8;
        tracker.UpdateProperty("Gold");
        tracker.UpdateProperty("Silver");
        tracker.AddSubscriber(FirstCallback, "Gold", 0);
        tracker.UpdateAll();

        Assert.Equal(["first Gold 0 5"], notifications);
    }

    [Fact]
    public void A_callback_can_be_subscribed_only_once()
    {
        tracker.AddSubscriber(FirstCallback, "Gold", 0);
        Assert.Throws<ArgumentException>(() => tracker.AddSubscriber(FirstCallback, "Level", 0));
        tracker.RemoveSubscriber(SecondCallback);

        tracker.UpdateAll();

        Assert.Equal(["first Gold 0 5"], notifications);
    }

    [Fact]
    public void A_callback_for_several_values_is_called_until_its_owner_is_destroyed()
    {
        using var host = GameHost.CreateForTests();
        int level = 1;
        tracker.AddTarget(new("Level", new(() => level)));
        var bar = new Widget();
        host.UiRoot.With(bar);
        tracker.Observe(bar, FirstCallback, "Gold", "Level");
        bar.Object.Active = false; // Hidden components are still notified.
        gold = 0;
        level = 2;
        tracker.UpdateAll();
        bar.Object.Destroy();
        gold = 9;
        level = 3;
        tracker.UpdateAll();

        Assert.Equal(["first Gold 5 0", "first Level 1 2"], notifications);
    }

    /// <summary>For example, a change of the level opens a popup that also shows the level.</summary>
    [Fact]
    public void A_callback_can_subscribe_another_one_to_the_same_value()
    {
        using var host = GameHost.CreateForTests();
        var popup = new Widget();
        host.UiRoot.With(popup);
        tracker.AddSubscriber((_, _, _) => tracker.Observe(popup, SecondCallback, "Gold"), "Gold", 0);
        tracker.UpdateAll();
        gold = 7;
        tracker.UpdateAll();
        Assert.Equal(["second Gold 5 7"], notifications);
    }

    [Fact]
    public void An_update_without_changes_allocates_no_memory()
    {
        tracker.AddSubscriber(FirstCallback, "Gold", 0);
        tracker.UpdateAll();
        tracker.UpdateAll();

        var before = GC.GetAllocatedBytesForCurrentThread();
        tracker.UpdateAll();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    void FirstCallback(string key, int oldValue, int newValue) =>
        notifications.Add($"first {key} {oldValue} {newValue}");

    void SecondCallback(string key, int oldValue, int newValue) =>
        notifications.Add($"second {key} {oldValue} {newValue}");
}
