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
    public void A_song_is_found_by_name_difficulty_and_tick(string arguments, string difficulty, int tick)
    {
        var choice = ChartChoice.Find(arguments.Split(' '), content.FullName)!;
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
    public void The_error_message_explains_why_a_chart_cannot_be_played(string arguments, string message) =>
        Assert.Equal(
            message,
            Assert.Throws<StartException>(() => ChartChoice.Find(arguments.Split(' '), content.FullName)).Message
        );

    [Fact]
    public void The_music_of_a_chart_file_is_in_the_same_folder_by_default()
    {
        string file = Path.Combine(Charts, "oblivion", "hard.orrik");
        Assert.Equal(new("oblivion", 0, file, Path.GetDirectoryName(file)!), ChartChoice.Find([file], ""));
        Assert.Equal(content.FullName, ChartChoice.Find([file, content.FullName], "")!.MusicFolder);
        Assert.Null(ChartChoice.Find([], ""));
    }

    [Fact]
    public void Settings_may_stand_between_other_arguments()
    {
        var commandLine = new CommandLine(["oblivion", "--log", "-", "hard", "--scene=5"]);
        Assert.Equal(["oblivion", "hard"], commandLine.Arguments);
        Assert.Equal(["--log", "-", "--scene=5"], commandLine.Options);
    }

    [Theory]
    [InlineData("--log")]
    [InlineData("--log", "--scene", "5")]
    public void A_setting_without_a_value_is_reported(params string[] arguments) =>
        Assert.Equal(
            "The setting '--log' needs a value.",
            Assert.Throws<StartException>(() => new CommandLine(arguments)).Message
        );
}
