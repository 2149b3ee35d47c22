namespace Velmora.Tests;

public sealed class AudioManagerTests : IDisposable
{
    const AudioDriverType Driver = AudioDriverType.AUDEL;

    readonly SoundWorld world = new();
    readonly AudioManager manager = AudioManager.Instance;
    readonly List<string> answers = [];

    public AudioManagerTests()
    {
        manager.SetMusicChannelCount(2);
        manager.SetMusicChannelDriver(0, Driver);
        manager.Initialize();
        world.Write("song.wav", seconds: 3);
        world.Write("broken.wav", "RIFF and then nothing"u8.ToArray());
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_channel_sounds_at_its_own_volume_times_its_groups()
    {
        Load("song");
        manager.SetMusicVolume(0, 0.8f);
        manager.SetMixingGroupVolume(0, 0.2f);
        manager.PlayMusic(0, looping: true, 0);
        Hear(0.8 * 0.2 * 0.7);
        manager.SetMusicVolume(0, 0.5f); // without the group until the next play
        Hear(0.5 * 0.7);
        manager.SetMixingGroupVolume(0, 0.4f);
        Hear(0.5 * 0.4 * 0.7);
        manager.SetMixingGroupVolume(-1, 0);
        manager.SetMixingGroupVolume(8, 0);
        Hear(0.5 * 0.4 * 0.7);

        manager.PauseMusic(0);
        Hear(0);
        manager.SetMixingGroupVolume(0, 1); // a paused channel takes nothing
        manager.ResumeMusic(0);
        Hear(0.5 * 0.4 * 0.7);
        manager.PlayMusic(0, looping: true, 0);
        Hear(0.5 * 0.7);
    }

    [Fact]
    public void Music_tells_its_position_and_state()
    {
        Assert.Equal("NONE", manager.GetChannelStatus(99));
        Load("song");
        Assert.Equal("STOPPED", manager.GetChannelStatus(0));
        manager.PlayMusic(0, looping: false, 1.5f);
        Assert.Equal(1.5f, manager.GetCurrentMusicPosition(0));
        Assert.Equal(0.5f, manager.GetNormalizedMusicPosition(0));
        Assert.Equal("PLAYING", manager.GetChannelStatus(0));
        world.Step(30);
        Assert.Equal(2, manager.GetCurrentMusicPosition(0), 0.012);
        manager.PauseMusic(0);
        Assert.Equal("PAUSED", manager.GetChannelStatus(0));
        manager.ResumeMusic(0);
        world.Step(70);
        Assert.Equal("STOPPED", manager.GetChannelStatus(0));
        manager.PlayMusic(0, looping: false, 0); // after its end it plays again
        Assert.True(manager.IsMusicPlaying(0));
    }

    [Theory]
    [InlineData("song", "loaded 0")]
    [InlineData("no such", "failed 0")]
    [InlineData("broken", "failed 0")]
    [InlineData("../assets/song", "failed 0")]
    public void Every_load_answers_once_and_frees_the_channel(string name, string answer)
    {
        foreach (var type in Enum.GetValues<AudioLoadType>())
        {
            Load(name, type);
            Assert.Equal([answer], answers);
            answers.Clear();
        }
        Load("song");
        Assert.Equal(["loaded 0"], answers);
    }

    [Fact]
    public void A_busy_channel_refuses_at_once()
    {
        Begin("song");
        Begin("song");
        Assert.Equal(["failed 0"], answers);
        manager.PlayMusic(0, looping: false, 0);
        world.StepUntil(() => answers.Count == 2);
        Assert.Equal("loaded 0", answers[1]);
        Assert.False(manager.IsMusicPlaying(0));
    }

    [Fact]
    public void A_load_whose_routine_is_stopped_has_failed()
    {
        Begin("song");
        Orrik.Foundation.RoutineTaskManager.ClearTasks();
        Assert.Equal(["failed 0"], answers);
        Load("song");
        Assert.Equal("loaded 0", answers[1]);
    }

    [Fact]
    public void A_pinned_effect_stays_until_a_reset()
    {
        manager.LoadInternalAudio(Driver, 7, "song", AudioLoadType.Normal, isPinned: true);
        Assert.False(manager.UnloadAudio(7));
        manager.PlayAudio(7, 0.5f, 0);
        Hear(0.5 * 0.7);
        manager.StopAudio(7);
        Hear(0);
        Assert.False(manager.LoadMusic(1, 7)); // a channel of another driver
        Assert.True(manager.LoadMusic(0, 7));
        manager.Reset();
        manager.PlayAudio(7, 1, 0);
        Hear(0);
        foreach (string name in new[] { "broken", "song" })
            manager.LoadInternalAudio(Driver, 7, name, AudioLoadType.Normal, isPinned: false);
        Assert.Throws<ArgumentException>(() =>
            manager.LoadInternalAudio(Driver, 7, "song", AudioLoadType.Normal, isPinned: false)
        );
        Assert.True(manager.UnloadAudio(7));
    }

    [Fact]
    public void All_voices_come_back_and_one_too_many_leaves_nothing_behind()
    {
        var driver = new AUDELAudioDriver();
        driver.Initialize();
        var clip = driver.LoadInternalAudio("song", AudioLoadType.Normal, isPinned: false);
        for (int i = 0; i < 32; i++)
            Assert.NotEqual(AudioChannelHandle.Invalid, driver.Play(clip, 0, 0, 0, false));
        Assert.Equal(AudioChannelHandle.Invalid, driver.Play(clip, 0, 0, 0, false));
        Assert.Equal(
            "SourceManager - Active: 32 Free: 0 ReleaseCandidate: 0 Max1: 32 Max2: 32",
            AUDEL.Instance.GetSourceManagerStatString()
        );
        world.Step(190);
        Assert.StartsWith("SourceManager - Active: 0 Free: 32", AUDEL.Instance.GetSourceManagerStatString());

        driver.Play(clip, 1, 0, 0, true);
        driver.Reset();
        Assert.StartsWith("SourceManager - Active: 0 Free: 32", AUDEL.Instance.GetSourceManagerStatString());
        Assert.Equal("BufferManager - Free: 1024", AUDEL.Instance.GetBufferManagerStatString());
    }

    [Fact]
    public void A_new_way_out_is_told_and_the_music_goes_on()
    {
        Load("song");
        manager.PlayMusic(0, looping: true, 0);
        var told = new List<(AudioPortType, int)>();
        manager.RegisterNotifyDeviceChangeHandler(Driver, (port, latency) => told.Add((port, latency)));
        world.Device.ChangeOutput("Bluetooth headset");
        world.Device.ChangeOutput("Bluetooth headset"); // the same again
        world.Device.ChangeOutput("HDMI 0");
        Assert.Equal([(AudioPortType.Bluetooth, 0), (AudioPortType.Streaming, 0)], told);
        Assert.Equal(
            (AudioPortType.Streaming, 180),
            (manager.GetAudioPortType(Driver), AudioSession.Instance.GetEstimatedLatency())
        );
        world.Device.ChangeOutput("Something new");
        Assert.Equal(
            (AudioPortType.Default, 0),
            (manager.GetAudioPortType(Driver), AudioSession.Instance.GetEstimatedLatency())
        );
        Hear(0.7);
    }

    [Fact]
    public void Channels_without_a_driver_refuse_each_time()
    {
        manager.Cleanup();
        manager.SetMusicChannelDriver(0, AudioDriverType.Null);
        manager.SetMusicChannelDriver(1, AudioDriverType.HostAudio);
        manager.Initialize();
        for (int i = 0; i < 4; i++)
            Assert.Throws<NotImplementedException>(() =>
                manager.LoadMusicAsync(i % 2, "song", "song", AudioLoadType.Normal, null, null)
            );
    }

    void Load(string name, AudioLoadType type = AudioLoadType.Normal)
    {
        int before = answers.Count;
        Begin(name, type);
        world.StepUntil(() => answers.Count > before);
        world.Step(2);
    }

    void Begin(string name, AudioLoadType type = AudioLoadType.Normal) =>
        manager.LoadMusicAsync(
            0,
            name,
            name,
            type,
            channel => answers.Add($"loaded {channel}"),
            channel => answers.Add($"failed {channel}")
        );

    void Hear(double level)
    {
        world.Step(4);
        Assert.Equal(level, world.Level, 0.001);
    }
}
