/*
 * Checks when touches reach the widgets while input locks are held. Locks are counted in static
 * state that outlives a test, so Dispose clears it before the host goes.
 */
using Orrik.Host;

namespace Velmora.Tests;

public sealed class InputLockTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public void Dispose()
    {
        InputLock.ClearLockInput();
        host.Dispose();
    }

    [Fact]
    public void TouchesPassOnceAllLocksAreGivenBack()
    {
        var first = InputLock.Take();
        var second = InputLock.Take();
        first.Dispose();
        first.Dispose(); // twice is once
        Assert.False(Touches.ReachWidgets);
        second.Dispose();
        Assert.True(Touches.ReachWidgets);
    }

    [Fact]
    public void ALockFallsWithItsOwner()
    {
        var owner = Template.Create<Shape>(host.Ui);
        InputLock.Take(owner);
        Assert.True(InputLock.LockInputState);
        // The owner goes with the next frame, so the lock is checked after a step.
        owner.Object.Destroy();
        host.Step();
        Assert.False(InputLock.LockInputState);

        InputLock.Take(owner); // who is gone takes none
        Assert.False(InputLock.LockInputState);
    }

    [Fact]
    public void TheOverrideLetsTouchesThroughWhileItIsOn()
    {
        using var held = InputLock.Take();
        InputLock.OverrideLockInputState(true);
        Assert.True(Touches.ReachWidgets);
        InputLock.OverrideLockInputState(false);
        Assert.False(Touches.ReachWidgets);
        // Drops even the lock that is still held here. Its disposal at the end of the test then
        // finds nothing left to give back.
        InputLock.ClearLockInput();
        Assert.True(Touches.ReachWidgets);
    }
}
