using System.Text;
using System.Text.Json;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Content;

/// <summary>What a maker, or one part of its work, produced in the last build.</summary>
/// <param name="Inputs">
/// Fingerprint of everything that the files were made from. Empty if they have to be made again, for example because
/// the build was interrupted.
/// </param>
/// <param name="Files">Paths of all produced files, relative to the output folder.</param>
/// <param name="List">The entries of these files in the patch list, as CSV.</param>
/// <param name="Parts">The parts that can be reused separately, by name. Null if there are none.</param>
sealed record BuildRecord(string Inputs, string[] Files, string List, Dictionary<string, BuildRecord>? Parts = null)
{
    public static readonly BuildRecord Empty = new("", [], "");

    /// <summary>
    /// Returns the record to store while the files are being replaced. If the build is interrupted then, the next one
    /// makes all of them again.
    /// </summary>
    public BuildRecord AsIncomplete() => this with { Inputs = "", Parts = null };

    /// <summary>Returns the entries of the files in the patch list.</summary>
    public IEnumerable<PatchFileEntry> ReadPatchList()
    {
        var entries = new Dictionary<string, PatchFileEntry>();
        PatchList.Read(Encoding.UTF8.GetBytes(List), PatchPlatformHelper.Current, TableSource.Language, entries);
        return entries.Values;
    }
}

/// <summary>Reads and writes the records of all makers, which are stored as JSON in the output folder.</summary>
static class BuildRecordFile
{
    const string FileName = "made.json";

    /// <summary>
    /// Returns the records of the last build by maker name. Returns an empty dictionary if there is no readable file,
    /// so that everything is made again.
    /// </summary>
    public static Dictionary<string, BuildRecord> Read(string folder)
    {
        var file = Path.Combine(folder, FileName);
        if (!File.Exists(file))
            return [];
        try
        {
            return Json.Read<Dictionary<string, BuildRecord>>(File.ReadAllText(file)) ?? [];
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
