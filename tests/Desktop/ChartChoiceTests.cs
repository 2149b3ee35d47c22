using Velmora.Data;
using Velmora.Data.Charts;
using Velmora.Desktop;

namespace Velmora.Tests;

public sealed class ChartChoiceTests : IDisposable
{
    readonly DirectoryInfo content = Directory.CreateTempSubdirectory("content-");

    public ChartChoiceTests()
    {
        var chart = new MasterScore
        {
            InitialTempo = 120,
            PlayTick = 400,
            PlayTime = 4,
        };
        chart.Instruments[1] = new() { InsNo = 1, Name = "oblivion.opus" };
        var bytes = new MemoryStream();
        B2File.Write(bytes, chart);
        Write("oblivion/normal", bytes.ToArray());
        Write("oblivion/hard", bytes.ToArray());
        Write("aurora/normal", bytes.ToArray()[..^3]);
    }

    public void Dispose() => content.Delete(recursive: true);

    string Charts => Path.Combine(content.FullName, ContentFolders.ServedName, ContentFolders.ChartsName);

    void Write(string name, byte[] bytes)
    {
        string file = Path.Combine(Charts, name + ".orrik");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    [Theory]
    [InlineData("oblivion", "normal", 0)]
    [InlineData("Oblivion HARD", "hard", 0)]
    [InlineData("oblivion 960", "normal", 960)]
    [InlineData("oblivion hard 960", "hard", 960)]
    public void A_song_is_found(string words, string difficulty, int tick)
    {
        var choice = ChartChoice.Find(words.Split(' '), content.FullName)!;
        Assert.Equal(
            ("oblivion", (uint)tick, Path.Combine(Charts, "oblivion", difficulty + ".orrik")),
            (choice.Song, choice.Tick, choice.File)
        );
    }

    [Theory]
    [InlineData("moon", "There is no song 'moon'. There are: aurora, oblivion.")]
    [InlineData("oblivion easy", "The song 'oblivion' has no chart for EASY. There are: hard, normal.")]
    [InlineData(
        "oblivion hard soon",
        "After a song only a difficulty and a number are expected, the tick to begin at, not 'soon'."
    )]
    [InlineData("aurora", "The chart of 'aurora' cannot be read.")]
    [InlineData("moon.orrik", "There is no chart 'moon.orrik'.")]
    public void What_cannot_be_played_is_told_in_a_line(string words, string message) =>
        Assert.Equal(
            message,
            Assert.Throws<StartException>(() => ChartChoice.Find(words.Split(' '), content.FullName)).Message
        );

    [Fact]
    public void A_file_is_played_with_the_music_beside_it()
    {
        string file = Path.Combine(Charts, "oblivion", "hard.orrik");
        Assert.Equal(new("oblivion", 0, file, Path.GetDirectoryName(file)!), ChartChoice.Find([file], ""));
        Assert.Equal(content.FullName, ChartChoice.Find([file, content.FullName], "")!.MusicFolder);
        Assert.Null(ChartChoice.Find([], ""));
    }

    [Fact]
    public void Settings_may_stand_between_the_words()
    {
        var line = new CommandLine(["oblivion", "--log", "-", "hard", "--scene=5"]);
        Assert.Equal(["oblivion", "hard"], line.Others);
        Assert.Equal(["--log", "-", "--scene=5"], line.Options);
    }
}
