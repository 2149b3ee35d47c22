/*
 * Checks how scene objects combine their pose with that of their parent, and how they are moved
 * within the tree and found by name. The tests start from CreateRotatedParent, whose parent moves,
 * turns and scales at once. A step that is left out or done in the wrong order therefore changes
 * the result.
 */
using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class PoseTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose() => host.Dispose();

    static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001, $"expected {expected}, got {actual}");

    /// <summary>
    /// The parent scales by 2, turns by 90 degrees about z and moves by 100 along x, so the child's
    /// (10, 0, 0) becomes (20, 0, 0), then (0, 20, 0) and finally (100, 20, 0).
    /// </summary>
    static (SceneObject Parent, SceneObject Child) CreateRotatedParent()
    {
        var parent = new SceneObject("parent")
        {
            Parent = null,
            Position = new(100, 0, 0),
            EulerAngles = new(0, 0, 90),
            Scale = new(2, 2, 2),
        };
        return (parent, new SceneObject("child") { Parent = parent, Position = new(10, 0, 0) });
    }

    [Fact]
    public void Points_can_be_converted_to_world_space_and_back()
    {
        var (_, child) = CreateRotatedParent();
        AssertNear(new(100, 20, 0), child.WorldPosition);
        AssertNear(new(100, 30, 0), child.ToWorld(new(5, 0, 0)));
        AssertNear(new(5, 0, 0), child.ToLocal(new(100, 30, 0)));
        AssertNear(new(0, 0, 90), child.Parent!.EulerAngles);
    }

    [Theory]
    [InlineData(ReparentMode.KeepLocal, 10, 0, 1, 0)]
    [InlineData(ReparentMode.KeepWorld, 100, 20, 2, 90)]
    [InlineData(ReparentMode.Reset, 0, 0, 1, 0)]
    public void A_new_parent_keeps_or_resets_the_pose(ReparentMode pose, float x, float y, float scale, float angle)
    {
        var (_, child) = CreateRotatedParent();
        child.SetParent(null, pose);
        AssertNear(new(x, y, 0), child.WorldPosition);
        AssertNear(new(scale), child.WorldScale);
        AssertNear(new(0, 0, angle), child.EulerAngles);
    }

    [Fact]
    public void Moving_a_parent_updates_a_position_that_was_read_before()
    {
        var (parent, child) = CreateRotatedParent();
        // Reads the matrix before the move, so that a result kept from this read would show up as
        // x = 100 instead of 0.
        _ = child.WorldMatrix;
        parent.X = 0;
        AssertNear(new(0, 20, 0), child.WorldPosition);
    }

    [Fact]
    public void An_object_cannot_be_moved_below_itself()
    {
        var (parent, child) = CreateRotatedParent();
        Assert.Throws<ArgumentException>(() => parent.Parent = child);
    }

    [Fact]
    public void Find_returns_only_active_objects_but_FindChild_returns_all()
    {
        var (parent, child) = CreateRotatedParent();
        Assert.Same(child, SceneObject.Find("child"));
        Assert.Same(child, SceneObject.Find("parent/child"));
        // The child's own Active is not touched: an inactive parent is enough to hide it from
        // Find.
        parent.Active = false;
        Assert.Null(SceneObject.Find("child"));
        Assert.Null(SceneObject.Find("parent/child"));
        Assert.Same(child, parent.FindChild("child"));
    }
}
