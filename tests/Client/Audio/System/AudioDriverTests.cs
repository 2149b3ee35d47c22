using Orrik.Foundation;

namespace Velmora.Tests;

public sealed class AudioDriverTests : IDisposable
{
    readonly SoundWorld world = new();

    public AudioDriverTests()
    {
        AudioManager.Instance.Initialize();
        world.Write("song.wav", seconds: 3);
        world.Write("hit.wav", seconds: 3);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Nine_effects_beside_a_music_take_seven_voices_in_turn()
    {
        var player = new AudioPlayer(AudioDriverType.HostAudio);
        var driver = (HostAudioDriver)player.AudioDriver;
        var hit = driver.LoadInternalAudio("hit", AudioLoadType.Normal, isPinned: false);
        var music = player.MusicDriver.LoadFromAudioClip(
            driver.LoadInternalAudio("song", AudioLoadType.Normal, isPinned: false)
        );
        player.MusicDriver.Play(music, looping: true, 0);
        var effects = Enumerable.Range(0, 9).Select(_ => driver.Play(hit, 0.1f, 0, 0, loop: false)).ToList();
        world.Step();

        Assert.Equal([false, false, .. Enumerable.Repeat(true, 7)], effects.Select(driver.IsPlaying));
        Assert.True(player.MusicDriver.IsPlaying(music));
        driver.StopPlayingClip(hit);
        Assert.DoesNotContain(effects, driver.IsPlaying);
        player.Cleanup();
        Assert.False(player.MusicDriver.IsPlaying(music));
    }

    [Fact]
    public void A_loop_plays_once_at_a_time()
    {
        var driver = new AudioPlayer(AudioDriverType.HostAudio).AudioDriver;
        var hit = driver.LoadInternalAudio("hit", AudioLoadType.Normal, isPinned: false);
        var loop = driver.Play(hit, 1, 0, 0, loop: true);
        Assert.Equal(AudioChannelHandle.Invalid, driver.Play(hit, 1, 0, 0, loop: true));
        driver.StopChannel(loop);
        Assert.NotEqual(AudioChannelHandle.Invalid, driver.Play(hit, 1, 0, 0, loop: false));
        Assert.NotEqual(AudioChannelHandle.Invalid, driver.Play(hit, 1, 0, 0, loop: true));
    }

    [Fact]
    public void Music_of_the_phones_pair_seeks_in_milliseconds_and_a_paused_one_stays_where_it_is()
    {
        var driver = new AudioPlayer(AudioDriverType.AndroidLowLatency).MusicDriver;
        MusicHandle? music = null;
        RoutineTaskManager.AddTask(
            driver.LoadAsync(
                "song",
                "",
                AudioLoadType.Normal,
                loaded => music = loaded,
                () => Assert.Fail("It can't be loaded.")
            )
        );
        world.StepUntil(() => music != null);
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
    public void Effects_of_the_phones_pair_leave_room_for_others()
    {
        var driver = new AudioPlayer(AudioDriverType.AndroidLowLatency).AudioDriver;
        var hit = driver.LoadInternalAudio("hit", AudioLoadType.Normal, isPinned: false);
        Assert.Equal(AudioClipHandle.Invalid, driver.LoadInternalAudio("none", AudioLoadType.Normal, isPinned: false));
        driver.Play(hit, 1, 0, 0, loop: false);
        world.Step(3);
        Assert.Equal(0.7, world.Level, 2);
        driver.Pause();
        world.Step(3);
        Assert.Equal(0, world.Level, 2);
    }
}
