namespace Velmora;

/// <summary>Provides the contents of sound files.</summary>
public interface IAUDELUFileSystemProvider
{
    bool FileExists(string uri);

    /// <summary>Returns the contents of a file, or null if it does not exist.</summary>
    byte[]? LoadFileBytesFromUri(string uri);
}
