using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class AudioDriverTests : IDisposable
{
    readonly SoundFixture fixture = new();

    public AudioDriverTests()
    {
        AudioManager.Instance.Initialize();
        fixture.WriteSound("song.wav", seconds: 3);
        fixture.WriteSound("hit.wav", seconds: 3);
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Effects_replace_the_oldest_effect_but_not_the_music()
    {
        var player = new AudioPlayer(AudioDriverType.HostAudio);
        var driver = (HostAudioDriver)player.AudioDriver;
        var clip = driver.LoadInternalAudio("hit", AudioLoadType.Normal, isPinned: false);
        var music = player.MusicDriver.LoadFromAudioClip(
            driver.LoadInternalAudio("song", AudioLoadType.Normal, isPinned: false)
        );
        player.MusicDriver.Play(music, looping: true, 0);
        var effects = Enumerable.Range(0, 9).Select(_ => driver.Play(clip, 0.1f, 0, 0, loop: false)).ToList();
        fixture.Step();

        // The driver has eight channels, of which the music uses one.
        Assert.Equal([false, false, .. Enumerable.Repeat(true, 7)], effects.Select(driver.IsPlaying));
        Assert.True(player.MusicDriver.IsPlaying(music));
        driver.StopPlayingClip(clip);
        Assert.DoesNotContain(effects, driver.IsPlaying);
        player.Cleanup();
        Assert.False(player.MusicDriver.IsPlaying(music));
    }

    [Fact]
    public void A_clip_that_plays_in_a_loop_cannot_be_started_again()
    {
        var driver = new AudioPlayer(AudioDriverType.HostAudio).AudioDriver;
        var clip = driver.LoadInternalAudio("hit", AudioLoadType.Normal, isPinned: false);
        var loop = driver.Play(clip, 1, 0, 0, loop: true);
        Assert.Equal(AudioChannelHandle.Invalid, driver.Play(clip, 1, 0, 0, loop: true));
        driver.StopChannel(loop);
        Assert.NotEqual(AudioChannelHandle.Invalid, driver.Play(clip, 1, 0, 0, loop: false));
        Assert.NotEqual(AudioChannelHandle.Invalid, driver.Play(clip, 1, 0, 0, loop: true));
    }

    [Fact]
    public void Low_latency_music_seeks_in_milliseconds_and_keeps_its_position_if_stopped_while_paused()
    {
        var driver = new AudioPlayer(AudioDriverType.AndroidLowLatency).MusicDriver;
        MusicHandle? music = null;
        RoutineTaskManager.AddTask(
            driver.LoadAsync(
                "song",
                "",
                AudioLoadType.Normal,
                loaded => music = loaded,
                () => Assert.Fail("The music could not be loaded.")
            )
        );
        fixture.StepUntil(() => music != null);
        Assert.Equal((false, 0), (driver.IsPlaying(music!), driver.GetCurrentPosition(music!)));

        driver.Play(music!, looping: true, 0.5f);
        Assert.Equal((true, 0.5f), (driver.IsPlaying(music!), driver.GetCurrentPosition(music!)));
        driver.Pause(music!);
        driver.Seek(music!, 1.2345f);
        driver.Stop(music!);
        Assert.Equal(
            (1.234f, 0.411f),
            (driver.GetCurrentPosition(music!), MathF.Round(driver.GetNormalizedPosition(music!), 3))
        );
        driver.Resume(music!);
        driver.Stop(music!);
        Assert.Equal(0, driver.GetCurrentPosition(music!));
    }

    [Fact]
    public void Low_latency_effects_play_with_the_master_volume()
    {
        var driver = new AudioPlayer(AudioDriverType.AndroidLowLatency).AudioDriver;
        var clip = driver.LoadInternalAudio("hit", AudioLoadType.Normal, isPinned: false);
        Assert.Equal(AudioClipHandle.Invalid, driver.LoadInternalAudio("none", AudioLoadType.Normal, isPinned: false));
        driver.Play(clip, 1, 0, 0, loop: false);
        fixture.Step(3);
        Assert.Equal(SoundFixture.MasterVolume, fixture.Level, 2);
        driver.Pause();
        fixture.Step(3);
        Assert.Equal(0, fixture.Level, 2);
    }
}
