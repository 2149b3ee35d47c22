namespace Velmora.Tests;

public sealed class AudioManagerTests : IDisposable
{
    const AudioDriverType Driver = AudioDriverType.AUDEL;
    const double MasterVolume = SoundFixture.MasterVolume;

    readonly SoundFixture fixture = new();
    readonly AudioManager manager = AudioManager.Instance;
    readonly List<string> results = [];

    public AudioManagerTests()
    {
        manager.SetMusicChannelCount(2);
        manager.SetMusicChannelDriver(0, Driver);
        manager.Initialize();
        fixture.WriteSound("song.wav", seconds: 3);
        fixture.WriteSound("broken.wav", "RIFF and then nothing"u8.ToArray());
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void The_volume_of_a_channel_is_multiplied_with_that_of_its_mixing_group()
    {
        Load("song");
        manager.SetMusicVolume(0, 0.8f);
        manager.SetMixingGroupVolume(0, 0.2f);
        manager.PlayMusic(0, looping: true, 0);
        AssertLevel(0.8 * 0.2 * MasterVolume);
        manager.SetMusicVolume(0, 0.5f); // The volume of the group does not apply until the next playback.
        AssertLevel(0.5 * MasterVolume);
        manager.SetMixingGroupVolume(0, 0.4f);
        AssertLevel(0.5 * 0.4 * MasterVolume);
        manager.SetMixingGroupVolume(-1, 0);
        manager.SetMixingGroupVolume(8, 0);
        AssertLevel(0.5 * 0.4 * MasterVolume);

        manager.PauseMusic(0);
        AssertLevel(0);
        manager.SetMixingGroupVolume(0, 1); // This does not change a paused channel.
        manager.ResumeMusic(0);
        AssertLevel(0.5 * 0.4 * MasterVolume);
        manager.PlayMusic(0, looping: true, 0);
        AssertLevel(0.5 * MasterVolume);
    }

    [Fact]
    public void The_position_and_state_of_music_are_reported()
    {
        Assert.Equal("NONE", manager.GetChannelStatus(99));
        Load("song");
        Assert.Equal("STOPPED", manager.GetChannelStatus(0));
        manager.PlayMusic(0, looping: false, 1.5f);
        Assert.Equal(1.5f, manager.GetCurrentMusicPosition(0));
        Assert.Equal(0.5f, manager.GetNormalizedMusicPosition(0));
        Assert.Equal("PLAYING", manager.GetChannelStatus(0));
        fixture.Step(30);
        Assert.Equal(2, manager.GetCurrentMusicPosition(0), 0.012);
        manager.PauseMusic(0);
        Assert.Equal("PAUSED", manager.GetChannelStatus(0));
        manager.ResumeMusic(0);
        fixture.Step(70);
        Assert.Equal("STOPPED", manager.GetChannelStatus(0));
        manager.PlayMusic(0, looping: false, 0); // Music that has ended can be played again.
        Assert.True(manager.IsMusicPlaying(0));
    }

    [Theory]
    [InlineData("song", "loaded 0")]
    [InlineData("no such", "failed 0")]
    [InlineData("broken", "failed 0")]
    [InlineData("../assets/song", "failed 0")]
    public void Loading_reports_one_result_and_frees_the_channel(string name, string result)
    {
        foreach (var type in Enum.GetValues<AudioLoadType>())
        {
            Load(name, type);
            Assert.Equal([result], results);
            results.Clear();
        }
        Load("song");
        Assert.Equal(["loaded 0"], results);
    }

    [Fact]
    public void Loading_into_a_busy_channel_fails_immediately()
    {
        StartLoading("song");
        StartLoading("song");
        Assert.Equal(["failed 0"], results);
        manager.PlayMusic(0, looping: false, 0);
        fixture.StepUntil(() => results.Count == 2);
        Assert.Equal("loaded 0", results[1]);
        Assert.False(manager.IsMusicPlaying(0));
    }

    [Fact]
    public void Loading_fails_if_its_routine_is_stopped()
    {
        StartLoading("song");
        Orrik.Foundation.RoutineTaskManager.ClearTasks();
        Assert.Equal(["failed 0"], results);
        Load("song");
        Assert.Equal("loaded 0", results[1]);
    }

    [Fact]
    public void A_pinned_effect_can_only_be_unloaded_by_a_reset()
    {
        manager.LoadInternalAudio(Driver, 7, "song", AudioLoadType.Normal, isPinned: true);
        Assert.False(manager.UnloadAudio(7));
        manager.PlayAudio(7, 0.5f, 0);
        AssertLevel(0.5 * MasterVolume);
        manager.StopAudio(7);
        AssertLevel(0);
        Assert.False(manager.LoadMusic(1, 7)); // The channel has another driver.
        Assert.True(manager.LoadMusic(0, 7));
        manager.Reset();
        manager.PlayAudio(7, 1, 0);
        AssertLevel(0);
        foreach (string name in new[] { "broken", "song" })
            manager.LoadInternalAudio(Driver, 7, name, AudioLoadType.Normal, isPinned: false);
        Assert.Throws<ArgumentException>(() =>
            manager.LoadInternalAudio(Driver, 7, "song", AudioLoadType.Normal, isPinned: false)
        );
        Assert.True(manager.UnloadAudio(7));
    }

    [Fact]
    public void All_sources_return_to_the_pool_and_a_further_effect_is_rejected()
    {
        var driver = new AUDELAudioDriver();
        driver.Initialize();
        var clip = driver.LoadInternalAudio("song", AudioLoadType.Normal, isPinned: false);
        for (int i = 0; i < 32; i++)
            Assert.NotEqual(AudioChannelHandle.Invalid, driver.Play(clip, volume: 0, 0, 0, loop: false));
        Assert.Equal(AudioChannelHandle.Invalid, driver.Play(clip, volume: 0, 0, 0, loop: false));
        Assert.Equal(
            "SourceManager - Active: 32 Free: 0 ReleaseCandidate: 0 Max1: 32 Max2: 32",
            AUDEL.Instance.GetSourceManagerStatString()
        );
        fixture.Step(190);
        Assert.StartsWith("SourceManager - Active: 0 Free: 32", AUDEL.Instance.GetSourceManagerStatString());

        driver.Play(clip, volume: 1, 0, 0, loop: true);
        driver.Reset();
        Assert.StartsWith("SourceManager - Active: 0 Free: 32", AUDEL.Instance.GetSourceManagerStatString());
        Assert.Equal("BufferManager - Free: 1024", AUDEL.Instance.GetBufferManagerStatString());
    }

    [Fact]
    public void A_change_of_the_output_is_reported_and_music_continues()
    {
        Load("song");
        manager.PlayMusic(0, looping: true, 0);
        var changes = new List<(AudioPortType, int)>();
        manager.RegisterNotifyDeviceChangeHandler(Driver, (port, latency) => changes.Add((port, latency)));
        fixture.Device.ChangeOutput("Bluetooth headset");
        fixture.Device.ChangeOutput("Bluetooth headset"); // The output has not changed.
        fixture.Device.ChangeOutput("HDMI 0");
        Assert.Equal([(AudioPortType.Bluetooth, 0), (AudioPortType.Streaming, 0)], changes);
        Assert.Equal(
            (AudioPortType.Streaming, 180),
            (manager.GetAudioPortType(Driver), AudioSession.Instance.GetEstimatedLatency())
        );
        fixture.Device.ChangeOutput("Something new");
        Assert.Equal(
            (AudioPortType.Default, 0),
            (manager.GetAudioPortType(Driver), AudioSession.Instance.GetEstimatedLatency())
        );
        AssertLevel(MasterVolume);
    }

    [Fact]
    public void Channels_without_a_driver_reject_all_music()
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
        int before = results.Count;
        StartLoading(name, type);
        fixture.StepUntil(() => results.Count > before);
        fixture.Step(2);
    }

    void StartLoading(string name, AudioLoadType type = AudioLoadType.Normal) =>
        manager.LoadMusicAsync(
            0,
            name,
            name,
            type,
            channel => results.Add($"loaded {channel}"),
            channel => results.Add($"failed {channel}")
        );

    void AssertLevel(double level)
    {
        fixture.Step(4);
        Assert.Equal(level, fixture.Level, 0.001);
    }
}
