using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host.Tests;

public class SoundDeviceTests
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

    [Fact]
    public void Without_hardware_the_game_clock_takes_the_samples()
    {
        using var device = new SilentSoundDevice();
        var frames = 0;
        device.Advance(1);
        device.Start(samples => frames += samples.Length / ISoundDevice.Channels);
        for (var i = 0; i < 60; i++)
            device.Advance(1 / 60.0);
        Assert.InRange(frames, 48_000, 48_600);
        Assert.Equal(48_000, device.Progress.FramesPlayed, 1.0);

        device.Suspend();
        device.Advance(1);
        Assert.Equal(48_000, device.Progress.FramesPlayed, 1.0);
        device.Resume();
        device.Advance(0.5);
        Assert.Equal(72_000, device.Progress.FramesPlayed, 1.0);
    }

    [Fact]
    public void A_device_requests_samples_in_real_time_on_its_own_thread()
    {
        using var device = OpenWith("dummy");
        Assert.IsType<SdlSoundDevice>(device);
        int maxFrames = 0;
        int threadId = 0;
        device.Start(samples =>
        {
            maxFrames = Math.Max(maxFrames, samples.Length / ISoundDevice.Channels);
            threadId = Environment.CurrentManagedThreadId;
        });
        Thread.Sleep(200);
        // There are several attempts and a wide range, because a busy machine may wake up the driver late. A wrong unit
        // would be off by half.
        Assert.Contains(
            Enumerable.Range(0, 10).Select(_ => MeasureSpeed()),
            static framesPerSecond => framesPerSecond is > 30_000 and < 60_000
        );
        Assert.InRange(maxFrames, 1, 2048);
        Assert.NotEqual(Environment.CurrentManagedThreadId, threadId);

        device.Suspend();
        Thread.Sleep(50);
        var framesTaken = device.Progress.FramesTaken;
        Thread.Sleep(100);
        Assert.Equal(framesTaken, device.Progress.FramesTaken);
        device.Resume();
        Assert.True(SpinWait.SpinUntil(() => device.Progress.FramesTaken > framesTaken, timeout));

        double MeasureSpeed()
        {
            double framesBefore = device.Progress.FramesPlayed;
            var stopwatch = Stopwatch.StartNew();
            Thread.Sleep(1000);
            return (device.Progress.FramesPlayed - framesBefore) / stopwatch.Elapsed.TotalSeconds;
        }
    }

    [Fact]
    public void After_a_stop_the_source_is_no_longer_running()
    {
        using var device = OpenWith("dummy");
        var running = false;
        for (var i = 0; i < 20; i++)
        {
            device.Start(_ =>
            {
                running = true;
                Thread.Sleep(3);
                running = false;
            });
            Thread.Sleep(15);
            device.Stop();
            Assert.False(running);
        }
    }

    [Fact]
    public void A_source_that_throws_an_exception_is_removed()
    {
        using var device = OpenWith("dummy");
        var calls = 0;
        device.Start(_ =>
        {
            calls++;
            throw new InvalidOperationException("broken mixer");
        });
        Assert.True(SpinWait.SpinUntil(() => device.Progress.FramesTaken > 4096, timeout));
        Assert.Equal(1, calls);
    }

    [Fact]
    public void Without_a_sound_device_the_source_keeps_running()
    {
        using var device = OpenWith("none of these");
        var frames = 0;
        device.Start(samples => frames += samples.Length / ISoundDevice.Channels);
        device.Advance(0.5);
        Assert.InRange(frames, 24_000, 24_600);
        Assert.Equal("", device.OutputName);
    }

    /// <summary>
    /// The driver "disk" writes the sound to a file. While the folder of the file is missing, it behaves like an output
    /// that another program is using.
    /// </summary>
    [Fact]
    public void An_output_that_is_busy_at_the_start_is_opened_later()
    {
        using var folder = new TestFolder();
        var missingFolder = folder.File("missing");
        var file = Path.Combine(missingFolder, "sound.raw");
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file, SDL_HintPriority.SDL_HINT_OVERRIDE);
        using var device = OpenWith("disk");
        device.Advance(1);
        Assert.Equal("", device.OutputName);

        Directory.CreateDirectory(missingFolder);
        device.Advance(1);
        Assert.NotEqual("", device.OutputName);
    }

    static ISoundDevice OpenWith(string driver)
    {
        // The user may have chosen another driver in the environment.
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, driver, SDL_HintPriority.SDL_HINT_OVERRIDE);
        return SdlSoundDevice.Open();
    }
}
