using System.Globalization;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Desktop;

/// <summary>
/// The chart that the player has named on the command line: SONG [DIFFICULTY] [TICK], or FILE.orrik [MUSIC FOLDER].
/// </summary>
/// <param name="Song">Name of the song's music file, without its extension.</param>
/// <param name="Tick">Position in the chart at which the play starts.</param>
/// <param name="File">Full path of the chart.</param>
/// <param name="MusicFolder">Full path of the folder with the music file.</param>
public sealed record ChartChoice(string Song, uint Tick, string File, string MusicFolder)
{
    const string Extension = ".orrik";
    const string DefaultDifficulty = "normal";

    /// <summary>
    /// The command-line arguments that <see cref="StandAloneScene"/> expects. The first one, the name of the program,
    /// is not used.
    /// </summary>
    public IReadOnlyList<string> Arguments =>
        ["", Song, Tick.ToString(CultureInfo.InvariantCulture), File, MusicFolder];

    /// <summary>Returns the chart that the arguments name, or null if there are no arguments.</summary>
    /// <exception cref="StartException">The arguments are wrong, or the chart can't be read.</exception>
    public static ChartChoice? Find(IReadOnlyList<string> arguments, string contentFolder)
    {
        if (arguments.Count == 0)
            return null;
        var choice = arguments[0].EndsWith(Extension, StringComparison.OrdinalIgnoreCase)
            ? FromFile(arguments)
            : FromSong(arguments, contentFolder);
        return ReadMusicName(choice);
    }

    static ChartChoice FromFile(IReadOnlyList<string> arguments)
    {
        string file = Path.GetFullPath(arguments[0]);
        if (arguments.Count > 2)
            throw new StartException($"After a chart only the folder of its music is expected, not '{arguments[2]}'.");
        if (!System.IO.File.Exists(file))
            throw new StartException($"There is no chart '{arguments[0]}'.");
        string musicFolder = arguments.Count > 1 ? Path.GetFullPath(arguments[1]) : Path.GetDirectoryName(file)!;
        return new(Path.GetFileNameWithoutExtension(file), 0, file, musicFolder);
    }

    static ChartChoice FromSong(IReadOnlyList<string> arguments, string contentFolder)
    {
        string charts = Path.Combine(contentFolder, ContentFolders.ServedName, ContentFolders.ChartsName);
        string song = arguments[0];
        string[] songFolders = Directory.Exists(charts) ? Directory.GetDirectories(charts) : [];
        string songFolder = FindPath(song, $"There is no song '{song}'.", songFolders);
        uint tick = 0;
        bool hasTick =
            arguments.Count > 1
            && uint.TryParse(arguments[^1], NumberStyles.None, CultureInfo.InvariantCulture, out tick);
        // Without the tick, only the song and the difficulty remain.
        int nameCount = hasTick ? arguments.Count - 1 : arguments.Count;
        string difficulty = nameCount > 1 ? arguments[1] : DefaultDifficulty;
        if (nameCount > 2)
            throw new StartException(
                $"After a song only a difficulty and a number are expected, the tick to begin at, not '{arguments[2]}'."
            );
        string file = FindPath(
            difficulty,
            $"The song '{song}' has no chart for {difficulty.ToUpperInvariant()}.",
            Directory.GetFiles(songFolder, "*" + Extension)
        );
        string musicFolder = Path.Combine(
            contentFolder,
            ContentFolders.ServedName,
            ContentFolders.PatchName,
            "Music",
            "CN"
        );
        return new(Path.GetFileName(songFolder), tick, file, musicFolder);
    }

    /// <summary>Returns the path whose file name, without its extension, is the given name.</summary>
    /// <exception cref="StartException">There is none. The message lists the existing names.</exception>
    static string FindPath(string name, string message, string[] paths)
    {
        foreach (string path in paths)
            if (Path.GetFileNameWithoutExtension(path).Equals(name, StringComparison.OrdinalIgnoreCase))
                return path;
        if (paths.Length == 0)
            throw new StartException(message);
        var existingNames = paths.Select(Path.GetFileNameWithoutExtension).Order();
        throw new StartException($"{message} There are: {string.Join(", ", existingNames)}.");
    }

    /// <summary>Checks that the chart can be read, and takes the name of the music file from it.</summary>
    static ChartChoice ReadMusicName(ChartChoice choice)
    {
        var bytes = System.IO.File.ReadAllBytes(choice.File);
        if (!B2Loader.LoadFromMemory(bytes, 0, bytes.Length, out var chart) || chart.PlayTime is not > 0)
            throw new StartException($"The chart of '{choice.Song}' cannot be read.");
        string? music = chart.Instruments.GetValueOrDefault(ScoreSound.BGM_INS_ID)?.Name;
        return string.IsNullOrEmpty(music) ? choice : choice with { Song = Path.GetFileNameWithoutExtension(music) };
    }
}
