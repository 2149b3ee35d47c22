using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class PoseTests : IDisposable
{
    readonly GameHost host = GameHost.ForTests();

    public void Dispose() => host.Dispose();

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001, $"expected {expected}, got {actual}");

    static (SceneObject Parent, SceneObject Child) Turned()
    {
        var parent = new SceneObject("parent")
        {
            Parent = null,
            Position = new(100, 0, 0),
            Angles = new(0, 0, 90),
            Scale = new(2, 2, 2),
        };
        return (parent, new SceneObject("child") { Parent = parent, Position = new(10, 0, 0) });
    }

    [Fact]
    public void PointsGoBothWays()
    {
        var (_, child) = Turned();
        Near(new(100, 20, 0), child.WorldPosition);
        Near(new(100, 30, 0), child.ToWorld(new(5, 0, 0)));
        Near(new(5, 0, 0), child.ToLocal(new(100, 30, 0)));
        Near(new(0, 0, 90), child.Parent!.Angles);
    }

    [Theory]
    [InlineData(NewPose.KeepLocal, 10, 0, 1, 0)]
    [InlineData(NewPose.KeepWorld, 100, 20, 2, 90)]
    [InlineData(NewPose.Reset, 0, 0, 1, 0)]
    public void ANewParentKeepsOrResetsThePose(NewPose pose, float x, float y, float scale, float turn)
    {
        var (_, child) = Turned();
        child.SetParent(null, pose);
        Near(new(x, y, 0), child.WorldPosition);
        Near(new(scale), child.WorldScale);
        Near(new(0, 0, turn), child.Angles);
    }

    [Fact]
    public void AMovedParentMovesWhatWasReadBefore()
    {
        var (parent, child) = Turned();
        _ = child.World;
        parent.X = 0;
        Near(new(0, 20, 0), child.WorldPosition);
    }

    [Fact]
    public void NothingStandsBelowItself()
    {
        var (parent, child) = Turned();
        Assert.Throws<ArgumentException>(() => parent.Parent = child);
    }

    [Fact]
    public void OnlyActiveObjectsAreFoundByNameOrPath()
    {
        var (parent, child) = Turned();
        Assert.Same(child, SceneObject.Find("child"));
        Assert.Same(child, SceneObject.Find("parent/child"));
        parent.Active = false;
        Assert.Null(SceneObject.Find("child"));
        Assert.Null(SceneObject.Find("parent/child"));
        Assert.Same(child, parent.Child("child"));
    }
}
