using System.Numerics;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the zoom gesture with two fingers and with the mouse wheel.</summary>
public sealed class ZoomTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly List<string> events = [];

    public ZoomTests()
    {
        var map = new Widget { Width = 1920, Height = 1080 };
        map.Object.Parent = host.UiRoot;
        var zoom = map.Object.Add<Zoom>();
        zoom.Begun.Add(() => events.Add("begun"));
        zoom.Changed.Add(() => events.Add($"{zoom.Spread}"));
        zoom.Ended.Add(() => events.Add($"ended at {zoom.Spread}"));
        host.Step();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Moving_two_fingers_apart_zooms_until_one_is_lifted()
    {
        int left = Touches.Press(new(900, 500));
        int right = Touches.Press(new(1000, 500));
        host.Step();
        Touches.Move(left, new(850, 500));
        Touches.Move(right, new(1050, 500));
        host.Step();
        Touches.Release(left);
        host.Step();
        host.Step();
        Assert.Equal(["begun", "100", "ended at 100"], events);
    }

    [Fact]
    public void Steps_of_the_mouse_wheel_add_up_until_it_pauses()
    {
        for (int i = 0; i < 2; i++)
        {
            Touches.Wheel(new Vector2(960, 540), 1);
            host.Step(0.1);
        }
        for (int i = 0; i < 5; i++)
            host.Step(0.1);
        Assert.Equal(["begun", "60", "120", "ended at 120"], events);
    }
}
