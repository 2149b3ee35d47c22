using Velmora.Data;

namespace Velmora;

/// <summary>Provides sound files from packs, from the built-in assets and from the disk.</summary>
public sealed class AUDELUOrrikFileSystemProvider : IAUDELUFileSystemProvider
{
    public bool FileExists(string uri) => VirtualFileSystem.FileExists(uri);

    public byte[]? LoadFileBytesFromUri(string uri) => VirtualFileSystem.LoadFileBytesFromUri(uri);
}
