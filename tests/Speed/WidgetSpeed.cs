using BenchmarkDotNet.Attributes;
using Orrik.Host;

namespace Velmora.Speed;

/// <summary>
/// A screen on which nothing happens: with 200 buttons, labels and checkboxes a frame takes as long as without, and
/// allocates nothing.
/// </summary>
[MemoryDiagnoser]
public class IdleWidgetSpeed
{
    GameHost host = null!;

    [Params(0, 200)]
    public int Widgets { get; set; }

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests();
        for (int i = 0; i < Widgets; i++)
            host.UiRoot.With(
                new VL2ButtonDirection("Play", Theme.Buttons.Primary),
                new Label("Saturn Sugar"),
                Layout.Checkbox()
            );
        for (int i = 0; i < 10; i++)
            host.Step();
    }

    [GlobalCleanup]
    public void CleanUp() => host.Dispose();

    [Benchmark]
    public void Frame() => host.Step();
}

/// <summary>
/// What is written anew in each frame but stays the same: nothing is allocated, and nothing measured again.
/// </summary>
[MemoryDiagnoser]
public class SameTextSpeed
{
    GameHost host = null!;
    Label label = null!;

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests();
        host.UiRoot.With(label = new Label());
        host.Step();
    }

    [GlobalCleanup]
    public void CleanUp() => host.Dispose();

    [Benchmark]
    public float Countdown()
    {
        label.Text = TimeExtension.SecondsToHMSString(3723);
        return label.TextSize.Width;
    }
}
