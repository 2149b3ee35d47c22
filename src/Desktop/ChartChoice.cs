using System.Globalization;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Desktop;

/// <summary>
/// The chart that the player named behind the command: SONG [DIFFICULTY] [TICK], or FILE.orrik [MUSIC FOLDER].
/// </summary>
public sealed record ChartChoice(string Song, uint Tick, string File, string MusicFolder)
{
    const string Extension = ".orrik";
    const string UsualDifficulty = "normal";

    /// <summary>As the game takes them; the first is the program's own name.</summary>
    public IReadOnlyList<string> Arguments =>
        ["", Song, Tick.ToString(CultureInfo.InvariantCulture), File, MusicFolder];

    /// <summary>Null when no chart was named. A chart that can't be played is told before a window opens.</summary>
    public static ChartChoice? Find(IReadOnlyList<string> words, string contentFolder)
    {
        if (words.Count == 0)
            return null;
        var choice = words[0].EndsWith(Extension, StringComparison.OrdinalIgnoreCase)
            ? OfFile(words)
            : OfSong(words, contentFolder);
        return Read(choice);
    }

    static ChartChoice OfFile(IReadOnlyList<string> words)
    {
        string file = Path.GetFullPath(words[0]);
        if (words.Count > 2)
            throw new StartException($"After a chart only the folder of its music is expected, not '{words[2]}'.");
        if (!System.IO.File.Exists(file))
            throw new StartException($"There is no chart '{words[0]}'.");
        return new(
            Path.GetFileNameWithoutExtension(file),
            0,
            file,
            words.Count > 1 ? Path.GetFullPath(words[1]) : Path.GetDirectoryName(file)!
        );
    }

    static ChartChoice OfSong(IReadOnlyList<string> words, string contentFolder)
    {
        string charts = Path.Combine(contentFolder, ContentFolders.ServedName, ContentFolders.ChartsName);
        string song = words[0];
        string folder = Choose(
            song,
            $"There is no song '{song}'.",
            Directory.Exists(charts) ? Directory.GetDirectories(charts) : []
        );
        uint tick = 0;
        bool isTick =
            words.Count > 1 && uint.TryParse(words[^1], NumberStyles.None, CultureInfo.InvariantCulture, out tick);
        string difficulty = words.Count > (isTick ? 2 : 1) ? words[1] : UsualDifficulty;
        if (words.Count > (isTick ? 3 : 2))
            throw new StartException(
                $"After a song only a difficulty and a number are expected, the tick to begin at, not '{words[2]}'."
            );
        string file = Choose(
            difficulty,
            $"The song '{song}' has no chart for {difficulty.ToUpperInvariant()}.",
            Directory.GetFiles(folder, "*" + Extension)
        );
        return new(
            Path.GetFileName(folder),
            tick,
            file,
            Path.Combine(contentFolder, ContentFolders.ServedName, ContentFolders.PatchName, "Music", "CN")
        );
    }

    static string Choose(string name, string otherwise, string[] paths)
    {
        foreach (string path in paths)
            if (Path.GetFileNameWithoutExtension(path).Equals(name, StringComparison.OrdinalIgnoreCase))
                return path;
        throw new StartException(
            $"{otherwise} There {(paths.Length == 0 ? "is none" : "are: " + string.Join(", ", paths.Select(Path.GetFileNameWithoutExtension).Order()))}."
        );
    }

    /// <summary>The chart itself names its music.</summary>
    static ChartChoice Read(ChartChoice choice)
    {
        var bytes = System.IO.File.ReadAllBytes(choice.File);
        if (!B2Loader.LoadFromMemory(bytes, 0, bytes.Length, out var chart) || chart.PlayTime is not > 0)
            throw new StartException($"The chart of '{choice.Song}' cannot be read.");
        return chart.Instruments.GetValueOrDefault(ScoreSound.BGM_INS_ID)?.Name is { Length: > 0 } music
            ? choice with
            {
                Song = Path.GetFileNameWithoutExtension(music),
            }
            : choice;
    }
}
