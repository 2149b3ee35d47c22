using Orrik.Foundation;
using Velmora.Data.Charts;

namespace Velmora;

/// <summary>A chart that has been read, with its name and the places it came from.</summary>
public sealed class ScoreLoadData
{
    public string Name { get; init; } = "";
    public string PatternPath { get; init; } = "";

    /// <summary>The folder of its sounds; empty when it has none.</summary>
    public string AudioFolderPath { get; init; } = "";
    public MasterScore Score { get; init; } = new();

    public Dictionary<int, Instrument> Instruments => Score.Instruments;
    public Dictionary<int, Track> Tracks => Score.Tracks;
}

/// <summary>Makes a chart of the bytes of its file.</summary>
public static class ScoreLoadDataBytesParser
{
    /// <summary>Reads the chart and erases the bytes.</summary>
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
