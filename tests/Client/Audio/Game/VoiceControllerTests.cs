using static Velmora.VL2MusicChannelType;

namespace Velmora.Tests;

public sealed class VoiceControllerTests : IDisposable
{
    readonly SoundFixture fixture = new();
    readonly VoiceController voice = new();
    readonly List<string> events = [];

    public VoiceControllerTests()
    {
        fixture.WriteSound("BGM/bgm_title.wav", seconds: 5);
        fixture.WriteSound("line.wav", seconds: 0.5, sample: 0);
        fixture.WriteSound("other line.wav", seconds: 0.5, sample: 0);
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Title, OutgameBgm1);
        fixture.Step(4);
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void The_lobby_music_fades_out_within_seven_frames_and_returns_within_fifteen()
    {
        Play("line");
        fixture.StepUntil(() => events.Count == 1);
        Assert.Equal(["line starts"], events);
        Assert.Equal([0.881, 0.762, 0.643, 0.524, 0.405, 0.286, 0.2, 0.2], GetMusicVolumes(8), AreClose);

        voice.Stop();
        voice.Stop();
        Assert.Equal(["line starts", "line ends"], events);
        double[] fadeIn = GetMusicVolumes(16);
        Assert.Equal([0.2 + 14 / 18.0, 1, 1], fadeIn[13..], AreClose);
    }

    [Fact]
    public void A_line_that_is_stopped_while_it_is_loading_does_not_start()
    {
        Play("line");
        voice.Stop();
        for (int i = 0; i < 50; i++)
        {
            Thread.Sleep(1);
            Assert.Equal(1, GetMusicVolumes(1)[0], 0.002);
        }
        Assert.Equal(["line ends"], events);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void The_latest_line_replaces_the_previous_one_and_both_report_their_end()
    {
        Play("line");
        Play("other line");
        fixture.StepUntil(() => events.Count == 2);
        Assert.Equal(["line ends", "other line starts"], events);
        voice.Pause();
        fixture.Step(60);
        voice.Update();
        Assert.Equal(2, events.Count);
        voice.Resume();
        fixture.StepUntil(() =>
        {
            voice.Update();
            return events.Count == 3;
        });
    }

    [Theory]
    [InlineData("")]
    [InlineData("no such line")]
    [InlineData("fpk://3:/1204.opus")]
    public void A_line_without_a_file_ends_immediately(string path)
    {
        Play(path);
        fixture.Step(3);
        Assert.Equal([$"{path} ends"], events);
        Assert.Equal(1, GetMusicVolumes(1)[0], 0.002);
    }

    /// <summary>An empty path leaves the current line playing. A missing file replaces it.</summary>
    [Theory]
    [InlineData("", " ends", "line ends")]
    [InlineData("no such line", "line ends", "no such line ends")]
    public void The_lobby_music_returns_after_a_line_that_is_followed_by_one_without_a_file(
        string path,
        params string[] ends
    )
    {
        Play("line");
        fixture.StepUntil(() => events.Count == 1);
        Assert.Equal(0.2, GetMusicVolumes(8)[^1], 0.002);

        Play(path);
        fixture.StepUntil(() =>
        {
            voice.Update();
            return events.Count == 3;
        });

        Assert.Equal(["line starts", .. ends], events);
        Assert.Equal(1, GetMusicVolumes(16)[^1], 0.002);
    }

    void Play(string path) =>
        voice.LoadAndPlay(path, () => events.Add($"{path} starts"), () => events.Add($"{path} ends"));

    /// <summary>Steps through frames and returns the volume of the lobby music after each of them.</summary>
    double[] GetMusicVolumes(int frames)
    {
        var volumes = new double[frames];
        for (int i = 0; i < frames; i++)
        {
            voice.Update();
            volumes[i] = AudioManager.Instance.GetMixingGroupVolume(0);
            fixture.Step();
        }
        return volumes;
    }

    static bool AreClose(double a, double b) => Math.Abs(a - b) < 0.002;
}
