using BenchmarkDotNet.Attributes;
using Orrik.Host;

namespace Velmora.Speed;

/// <summary>
/// Measures an idle screen. Target: with 200 buttons, labels and checkboxes each, a frame takes as long as without
/// them, and nothing is allocated.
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
/// Measures a label whose text is set in each frame but stays the same. Target: nothing is allocated, and the text is
/// not measured again.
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
