using Orrik.Host;
using SkiaSharp;

namespace Velmora.Tests;

public sealed class FlashTests : IDisposable
{
    const int Width = 96;
    const int Height = 54;

    /// <summary>
    /// A third of the screen in each direction, which is ten degrees of the field of view at a usual distance.
    /// </summary>
    static readonly SKSizeI field = new(Width / 3, Height / 3);

    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        host.Dispose();
    }

    /// <summary>
    /// More than three flashes per second on a quarter of the <see cref="field"/> can cause seizures. In a flash, the
    /// luminance rises by at least a tenth.
    /// </summary>
    [Theory]
    [InlineData(2, new[] { 1 }, true)]
    [InlineData(4, new[] { 13, 14 }, true)]
    [InlineData(6, new[] { 6, 7, 8 }, true)]
    [InlineData(2, new[] { 1, 4 }, false)]
    public void Quick_notes_flash_on_small_areas_only(int lines, int[] tracks, bool areHit)
    {
        const int up = 30;
        var play = new RealPlay();
        // Five notes per second, on one lane after another. Half of them are flicks.
        var notes = Enumerable
            .Range(0, 25)
            .Select(i => $"{tracks[i % tracks.Length]}:{96 + i * 19}:{i / tracks.Length % 2 * up}");
        play.Open(string.Join(' ', notes), lines).Play();
        var player = areHit ? new KeyboardPlayer(play.Player, maxDeviationMs: 0) : null;
        play.AdvanceTo(800);

        var flashes = new Dictionary<SKPointI, List<long>>();
        var before = GetLuminances();
        while (play.Player.CurMsTime < 4700)
        {
            player?.RunUntil(play.Player.CurMsTime + 1000 / play.FramesPerSecond);
            play.Step();
            var now = GetLuminances();
            for (int y = 0; y <= Height - field.Height; y += 6)
            for (int x = 0; x <= Width - field.Width; x += 8)
                if (HasFlash(before, now, x, y))
                {
                    flashes.TryAdd(new(x, y), []);
                    flashes[new(x, y)].Add(play.Player.CurMsTime);
                }
            before = now;
        }
        Assert.InRange(areHit ? play.Player.m_MaxCombo : play.Player.m_BreakCount, 15u, 20u);
        int max = flashes.Values.Max(static times =>
            times.Max(start => times.Count(time => time >= start && time < start + 1000))
        );
        Assert.InRange(max, 1, 3);
    }

    static bool HasFlash(float[] before, float[] now, int left, int top)
    {
        int count = 0;
        for (int y = top; y < top + field.Height; y++)
        for (int x = left; x < left + field.Width; x++)
            if (before[y * Width + x] < 0.8f && now[y * Width + x] - before[y * Width + x] >= 0.1f)
                count++;
        return count * 4 >= field.Width * field.Height;
    }

    float[] GetLuminances()
    {
        using var image = host.Snapshot(Width, Height)!;
        using var bitmap = SKBitmap.FromImage(image);
        return [.. bitmap.Pixels.Select(Luminance.Get)];
    }
}
