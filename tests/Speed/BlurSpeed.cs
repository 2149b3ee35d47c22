using BenchmarkDotNet.Attributes;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Speed;

/// <summary>
/// The blurred picture behind a popup, of a screen of 1920 x 1080. Shrinking and blurring may take 2.5 ms, 15 % of a
/// frame; a frame that takes the picture at most twice as long as one before.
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
        host.Snapshot()!.Dispose(); // what a window draws in each frame
    }

    [Benchmark]
    public void FrameWithCapture()
    {
        SoftwareBlur.Instance!.RequestBlurTexture(new() { OnCompleteHandler = static texture => texture.Dispose() });
        Frame();
    }
}
