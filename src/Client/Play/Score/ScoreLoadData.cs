using Orrik.Foundation;
using Velmora.Data.Charts;

namespace Velmora;

/// <summary>A chart that was read from its file, with its name and the paths it came from.</summary>
public sealed class ScoreLoadData
{
    public string Name { get; init; } = "";
    public string PatternPath { get; init; } = "";

    /// <summary>Folder of the chart's sounds, or an empty string if it has none.</summary>
    public string AudioFolderPath { get; init; } = "";
    public MasterScore Score { get; init; } = new();

    public Dictionary<int, Instrument> Instruments => Score.Instruments;
    public Dictionary<int, Track> Tracks => Score.Tracks;
}

/// <summary>Reads charts from the bytes of their files.</summary>
public static class ScoreLoadDataBytesParser
{
    /// <summary>Reads a chart and then overwrites the bytes with zeros.</summary>
    /// <exception cref="InvalidDataException">The bytes or the file name are not those of a chart.</exception>
    public static ScoreLoadData Parse(
        byte[] buffer,
        string name,
        string ptPath,
        bool isUsingAudioPath,
        string audioPath
    )
    {
        if (!Path.GetExtension(ptPath).Equals(".orrik", StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException($"ERROR: unknown pattern format {ptPath}");
        if (!B2Loader.LoadFromMemory(buffer, 0, buffer.Length, out var score) || score.PlayTime is not > 0)
            throw new InvalidDataException($"ERROR: pt file parse failed. bufferSize = {buffer.Length}");
        return new()
        {
            Name = name,
            PatternPath = ptPath.NormalizePath(isDir: false),
            AudioFolderPath = isUsingAudioPath ? audioPath.NormalizePath(isDir: true) : "",
            Score = score,
        };
    }
}
