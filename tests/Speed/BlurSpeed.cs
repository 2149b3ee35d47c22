using BenchmarkDotNet.Attributes;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Speed;

/// <summary>
/// Measures the blurred image that is shown behind a popup, for a screen of 1920 x 1080. Target: shrinking and blurring
/// take at most 2.5 ms (15 % of a frame), and a frame in which the image is captured takes at most twice as long as the
/// one before.
/// </summary>
public class BlurSpeed
{
    readonly byte[] screen = new byte[1920 * 1080 * 3];
    GameHost host = null!;

    [GlobalSetup]
    public void SetUp()
    {
        new Random(1).NextBytes(screen);
        host = GameHost.CreateForTests();
        _ = WidgetScreen.Inst;
        for (int i = 0; i < 200; i++)
            host.UiRoot.With(
                new Shape(300, 80, SKColors.White, 40).At(i * 7 - 700, i * 4 - 400),
                new Label($"Button {i}").At(i * 7 - 700, i * 4 - 400)
            );
        host.Step();
    }

    [GlobalCleanup]
    public void CleanUp() => host.Dispose();

    [Benchmark]
    public byte[] ShrinkAndBlur()
    {
        var smallImage = SoftwareBlur.Resize(screen, 1920, 1080, 240, 136);
        for (int i = 0; i < 2; i++)
            SoftwareBlur.FastBoxBlur(smallImage, 240, 136, 3);
        return smallImage;
    }

    [Benchmark(Baseline = true)]
    public void Frame()
    {
        host.Step();
        host.Snapshot()!.Dispose(); // The drawing that a window does in each frame.
    }

    [Benchmark]
    public void FrameWithCapture()
    {
        SoftwareBlur.Instance!.RequestBlurTexture(new() { OnCompleteHandler = static texture => texture.Dispose() });
        Frame();
    }
}
