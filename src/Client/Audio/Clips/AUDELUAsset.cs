using Velmora.Data;

namespace Velmora;

/// <summary>
/// A sound file, identified by a path or URI with or without its extension. The file is read only once.
/// </summary>
public sealed class AUDELUAsset(string path)
{
    /// <summary>
    /// The length of the shortest extension, including its dot. What follows the last dot of a path is part of the name
    /// if it is shorter.
    /// </summary>
    const int MinExtensionLength = 4;

    static readonly string[] enabledExtensions = [".opus", ".wav"];

    byte[]? assetBuffer;

    /// <summary>Provides the contents of all sound files.</summary>
    public static IAUDELUFileSystemProvider FileSystemProvider { get; set; } = new AUDELUOrrikFileSystemProvider();

    /// <summary>The path or URI. Includes the extension once the file has been read.</summary>
    public string Path { get; private set; } = path;

    /// <summary>Whether the file exists.</summary>
    public bool IsValid => assetBuffer != null || FindPath() != null;

    /// <summary>Returns the contents of the file, or null if it does not exist.</summary>
    public byte[]? GetAssetBuffer()
    {
        if (assetBuffer == null && FindPath() is { } found)
        {
            Path = found;
            assetBuffer = FileSystemProvider.LoadFileBytesFromUri(found);
        }
        return assetBuffer;
    }

    /// <summary>Returns a loader at the start of the sound.</summary>
    /// <exception cref="FileNotFoundException">The file does not exist.</exception>
    /// <exception cref="InvalidDataException">The file is not a valid sound.</exception>
    public IAudioLoader CreateAudioLoader()
    {
        var bytes = GetAssetBuffer() ?? throw new FileNotFoundException("The file does not exist.");
        var loader =
            AudioLoader.MakeAudioLoaderFromAudioFormat(AudioLoader.DetermineAudioFormatFromPath(Path))
            ?? throw new InvalidDataException("Only .opus and .wav files can be played.");
        loader.OpenBuffer(bytes, looping: false);
        return loader;
    }

    /// <summary>
    /// Returns the path with its extension, or null if there is no such file. Paths that contain ".." are rejected,
    /// because they could leave the folder of the sounds.
    /// </summary>
    string? FindPath()
    {
        if (Path.Split('/', '\\').Contains(".."))
            return null;
        if (System.IO.Path.GetExtension(Path).Length >= MinExtensionLength)
            return FileSystemProvider.FileExists(Path) ? Path : null;
        return enabledExtensions.Select(extension => Path + extension).FirstOrDefault(FileSystemProvider.FileExists);
    }
}
