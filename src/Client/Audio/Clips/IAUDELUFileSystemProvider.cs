namespace Velmora;

/// <summary>Where sound files come from.</summary>
public interface IAUDELUFileSystemProvider
{
    bool FileExists(string uri);

    /// <summary>The whole file, null when there is none.</summary>
    byte[]? LoadFileBytesFromUri(string uri);
}
