using Orrik.Host;

namespace Velmora.Tests;

public sealed class PlayFrameTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();

    public void Dispose()
    {
        VLHostRenderer.DestroyRenderer(immediate: true);
        host.Dispose();
    }

    /// <summary>Measures frames with sixty visible notes of all kinds and twenty hits per second.</summary>
    [Fact]
    public void A_frame_of_a_play_allocates_almost_nothing()
    {
        uint[] lanes = [6, 9, 7, 10, 8, 11];
        int[] attributes = [0, 10, 0, 50, 9, 0];
        var play = new RealPlay();
        play.Config.IsAuto = true;
        play.Open(
                string.Join(
                    ' ',
                    Enumerable
                        .Range(0, 400)
                        .Select(i => $"{lanes[i % 6]}:{96 + i * 5}:{attributes[i % 6]}:{(i % 6 == 2 ? 24 : 6)}")
                ),
                6
            )
            .Play();
        Draw(until: 8_000); // Warm-up.
        // Most of the allowed 400 bytes are needed for the snapshot.
        Assert.InRange(
            Enumerable
                .Range(9, 5)
                // The runtime allocates memory in some seconds. The play would do so in all of them.
                .Min(second =>
                {
                    long before = GC.GetAllocatedBytesForCurrentThread();
                    int frames = Draw(until: second * 1_000);
                    return (GC.GetAllocatedBytesForCurrentThread() - before) / frames;
                }),
            0,
            400
        );

        int Draw(long until)
        {
            int count = 0;
            for (; play.Player.CurMsTime < until; count++)
            {
                play.Step();
                host.Snapshot(192, 108)?.Dispose(); // Small, so that it is fast.
            }
            return count;
        }
    }
}
