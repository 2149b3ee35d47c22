using static Velmora.VL2MusicChannelType;

namespace Velmora.Tests;

public sealed class VoiceControllerTests : IDisposable
{
    readonly SoundWorld world = new();
    readonly VoiceController voice = new();
    readonly List<string> told = [];

    public VoiceControllerTests()
    {
        world.Write("BGM/bgm_title.wav", seconds: 5);
        world.Write("line.wav", seconds: 0.5, level: 0);
        world.Write("other line.wav", seconds: 0.5, level: 0);
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Title, OutgameBgm1);
        world.Step(4);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_music_gives_way_within_seven_frames_and_comes_back_within_fifteen()
    {
        Say("line");
        world.StepUntil(() => told.Count == 1);
        Assert.Equal(["line starts"], told);
        Assert.Equal([0.881, 0.762, 0.643, 0.524, 0.405, 0.286, 0.2, 0.2], Levels(8), Near);

        voice.Stop();
        voice.Stop();
        Assert.Equal(["line starts", "line ends"], told);
        double[] back = Levels(16);
        Assert.Equal([0.2 + 14 / 18.0, 1, 1], back[13..], Near);
    }

    [Fact]
    public void A_stop_while_the_line_loads_keeps_it_silent()
    {
        Say("line");
        voice.Stop();
        for (int i = 0; i < 50; i++)
        {
            Thread.Sleep(1);
            Assert.Equal(1, Levels(1)[0], 0.002);
        }
        Assert.Equal(["line ends"], told);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void The_newest_line_is_said_and_each_hears_of_its_end()
    {
        Say("line");
        Say("other line");
        world.StepUntil(() => told.Count == 2);
        Assert.Equal(["line ends", "other line starts"], told);
        voice.Pause();
        world.Step(60);
        voice.Update();
        Assert.Equal(2, told.Count);
        voice.Resume();
        world.StepUntil(() =>
        {
            voice.Update();
            return told.Count == 3;
        });
    }

    [Theory]
    [InlineData("")]
    [InlineData("no such line")]
    [InlineData("fpk://3:/1204.opus")]
    public void A_line_without_a_file_ends_at_once(string path)
    {
        Say(path);
        world.Step(3);
        Assert.Equal([$"{path} ends"], told);
        Assert.Equal(1, Levels(1)[0], 0.002);
    }

    /// <summary>Without a path the last line goes on; one that can't be played takes its place.</summary>
    [Theory]
    [InlineData("", " ends", "line ends")]
    [InlineData("no such line", "line ends", "no such line ends")]
    public void The_music_comes_back_after_a_line_that_one_without_a_file_follows(string path, params string[] ends)
    {
        Say("line");
        world.StepUntil(() => told.Count == 1);
        Assert.Equal(0.2, Levels(8)[^1], 0.002);

        Say(path);
        world.StepUntil(() =>
        {
            voice.Update();
            return told.Count == 3;
        });

        Assert.Equal(["line starts", .. ends], told);
        Assert.Equal(1, Levels(16)[^1], 0.002);
    }

    void Say(string path) => voice.LoadAndPlay(path, () => told.Add($"{path} starts"), () => told.Add($"{path} ends"));

    /// <summary>How loud the lobby's music is after each of the next frames.</summary>
    double[] Levels(int frames)
    {
        var levels = new double[frames];
        for (int i = 0; i < frames; i++)
        {
            voice.Update();
            levels[i] = AudioManager.Instance.GetMixingGroupVolume(0);
            world.Step();
        }
        return levels;
    }

    static bool Near(double a, double b) => Math.Abs(a - b) < 0.002;
}
