namespace Velmora.Data;

/// <summary>The list of all files that a player's machine should hold: a line of text for each.</summary>
public static class PatchList
{
    /// <summary>The list's file name for a kind of device.</summary>
    public static string FileName(PatchPlatform platform) => throw new NotImplementedException();

    /// <summary>Adds the entries that are meant for this device and language. Lines that don't hold what they should are skipped.</summary>
    public static void Read(ReadOnlySpan<byte> text, PatchPlatform device, string language, IDictionary<string, PatchFileEntry> entries) =>
        throw new NotImplementedException();

    public static byte[] Write(IEnumerable<PatchFileEntry> entries) => throw new NotImplementedException();
}
