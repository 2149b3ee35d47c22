/*
 * Exercises the input lock against a test host and checks both its own state and whether touches
 * reach widgets. The locks are reached through static members rather than through the host, so the
 * cleanup clears them before it disposes of the host; a lock left over from one test could
 * otherwise affect the next.
 */
using Orrik.Host;

namespace Velmora.Tests;

public sealed class InputLockTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose()
    {
        InputLock.ClearLockInput();
        host.Dispose();
    }

    [Fact]
    public void Touches_reach_widgets_once_all_locks_are_released()
    {
        var first = InputLock.Acquire();
        var second = InputLock.Acquire();
        first.Dispose();
        first.Dispose(); // The second call does nothing.
        Assert.False(Touches.ReachWidgets);
        second.Dispose();
        Assert.True(Touches.ReachWidgets);
    }

    [Fact]
    public void A_lock_is_released_with_its_owner()
    {
        var owner = Template.Create<Shape>(host.UiRoot);
        InputLock.Acquire(owner);
        Assert.True(InputLock.LockInputState);
        owner.Object.Destroy();
        host.Step();
        Assert.False(InputLock.LockInputState);

        InputLock.Acquire(owner); // A destroyed owner locks nothing.
        Assert.False(InputLock.LockInputState);
    }

    [Fact]
    public void The_override_allows_touches_while_it_is_on()
    {
        using var held = InputLock.Acquire();
        InputLock.OverrideLockInputState(true);
        Assert.True(Touches.ReachWidgets);
        // The held lock stays in force beneath the override, so touches stop again here. Clearing
        // removes it although its handle is not yet disposed.
        InputLock.OverrideLockInputState(false);
        Assert.False(Touches.ReachWidgets);
        InputLock.ClearLockInput();
        Assert.True(Touches.ReachWidgets);
    }
}
