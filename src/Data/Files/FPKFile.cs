namespace Velmora.Data;

/// <summary>Reads a pack: many files in one, found by their path.</summary>
public sealed class FPKFile
{
    /// <summary>False when the pack can't be read whole; the stream is then left to the caller.</summary>
    public bool Open(Stream stream) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public int FileCount => throw new NotImplementedException();

    /// <summary>The number of the entry whose path begins at this place of the text, or -1. Letter case and the kind of slash don't count.</summary>
    public int FindFileFromPath(string uri, int start = 0) => throw new NotImplementedException();

    /// <summary>The path as it was packed, null for a number that the pack doesn't have.</summary>
    public string? GetFileName(int index) => throw new NotImplementedException();

    /// <summary>The entry's content, null when there is none or when it is damaged.</summary>
    public byte[]? GetFileData(int index) => throw new NotImplementedException();
}
