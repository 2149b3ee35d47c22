using System.Globalization;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Reads and writes patch lists. A patch list is a CSV file with the files that a player's device should have.
/// </summary>
public static class PatchList
{
    const string Header = "path,size,md5,compressed size,compressed md5,on demand,compressed,platform,tags";
    const int MinColumns = 8;

    /// <summary>Returns the file name of the patch list for a platform.</summary>
    public static string FileName(PatchPlatform platform) =>
        platform == PatchPlatform.NotSpecified
            ? "patch_new.csv"
            : $"patch_new_{platform.ToString().ToLowerInvariant()}.csv";

    /// <summary>
    /// Adds the entries that apply to this device and language. Invalid lines are skipped. If several lines have the
    /// same path, the last one applies.
    /// </summary>
    public static void Read(
        ReadOnlySpan<byte> text,
        PatchPlatform device,
        string language,
        IDictionary<string, PatchFileEntry> entries
    )
    {
        var lines = new StringReader(Encoding.UTF8.GetString(text));
        lines.ReadLine();
        while (lines.ReadLine() is { } line)
        {
            if (ReadLine(line) is not { } entry)
                continue;
            if (entry.Platform != PatchPlatform.NotSpecified && entry.Platform != device)
                continue;
            var locale = entry.Tags.LastOrDefault(static tag => tag.Key == "Locale")?.Value.ToLowerInvariant();
            if (!string.IsNullOrEmpty(locale) && locale != language)
                continue;
            if (SafePath.IsInside(entry.FilePath))
                entries[entry.FilePath] = entry;
            else
                PatchLogger.LogWarning($"The patch list contains a path outside of its folder: '{entry.FilePath}'");
        }
    }

    public static byte[] Write(IEnumerable<PatchFileEntry> entries)
    {
        var text = new StringBuilder(Header).Append('\n');
        foreach (var entry in entries)
        {
            if (entry.FilePath.Contains(',') || !SafePath.IsInside(entry.FilePath))
                throw new ArgumentException($"The path '{entry.FilePath}' can't be written to a patch list.");
            var platform = entry.Platform == PatchPlatform.NotSpecified ? "" : entry.Platform.ToString();
            var tags = string.Join(';', entry.Tags.Select(static tag => $"{tag.Key}={tag.Value}"));
            text.Append(CultureInfo.InvariantCulture, $"{entry.FilePath},{entry.FileSize},{entry.Checksum},")
                .Append(CultureInfo.InvariantCulture, $"{entry.CompressedFileSize},{entry.CompressedChecksum},")
                .Append(
                    $"{FormatBoolean(entry.AcquireOnDemand)},{FormatBoolean(entry.Compressed)},{platform},{tags}\n"
                );
        }
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    static PatchFileEntry? ReadLine(string line)
    {
        var columns = line.Split(',');
        if (columns.Length < MinColumns || ReadHash(columns[2]) is not { } checksum)
            return null;
        bool isCompressed = columns[6].ParseBoolean();
        var compressedChecksum = isCompressed ? ReadHash(columns[4]) : null;
        if (isCompressed && compressedChecksum == null)
            return null;
        return new(columns[0].Replace('\\', '/'), ReadSize(columns[1]), checksum)
        {
            Compressed = isCompressed,
            CompressedFileSize = ReadSize(columns[3]),
            CompressedChecksum = compressedChecksum,
            AcquireOnDemand = columns[5].ParseBoolean(),
            Platform = columns[7] switch
            {
                "Android" => PatchPlatform.Android,
                "iOS" => PatchPlatform.iOS,
                _ => PatchPlatform.NotSpecified,
            },
            Tags = columns.Length > MinColumns ? [.. columns[8].Split(';').Select(ReadTag)] : [],
        };
    }

    static PatchFileEntryTag ReadTag(string text) =>
        text.Split('=') is [var key, var value, ..] ? new(key, value) : new(text, "");

    static Hash? ReadHash(string text) => text.Length == 32 && text.All(char.IsAsciiHexDigit) ? new(text) : null;

    /// <summary>Returns the size in bytes, or 0 if the text is not a number or exceeds the range of int.</summary>
    static int ReadSize(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int size) ? size : 0;

    static string FormatBoolean(bool value) => value ? "true" : "false";
}
