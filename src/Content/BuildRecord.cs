using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>What a maker made the last time.</summary>
/// <param name="Inputs">What it was made from; empty when it was stopped half-way.</param>
/// <param name="Files">All files below the made folder.</param>
/// <param name="List">Its part of the patch list.</param>
/// <param name="Parts">Those of its works that can stay while others are made again, by their names.</param>
sealed record BuildRecord(string Inputs, string[] Files, string List, Dictionary<string, BuildRecord>? Parts = null)
{
    public static readonly BuildRecord Empty = new("", [], "");

    /// <summary>The same while its files change: nobody knows which of them are new.</summary>
    public BuildRecord AsIncomplete() => this with { Inputs = "", Parts = null };

    public IEnumerable<PatchFileEntry> ReadPatchList()
    {
        var entries = new Dictionary<string, PatchFileEntry>();
        PatchList.Read(Encoding.UTF8.GetBytes(List), PatchPlatformHelper.Current, TableSource.Language, entries);
        return entries.Values;
    }
}

/// <summary>The work of all makers by their names, kept beside what they made.</summary>
static class BuildRecordFile
{
    const string FileName = "made.json";

    /// <summary>Without a ledger that can be read, all is made anew.</summary>
    public static Dictionary<string, BuildRecord> Read(string folder)
    {
        var file = Path.Combine(folder, FileName);
        try
        {
            return File.Exists(file) && Json.Read<Dictionary<string, BuildRecord>>(File.ReadAllText(file)) is { } ledger
                ? ledger
                : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public static void Write(string folder, Dictionary<string, BuildRecord> records)
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, FileName), Json.Write(records));
    }
}
