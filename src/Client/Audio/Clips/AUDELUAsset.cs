using Velmora.Data;

namespace Velmora;

/// <summary>A sound file by its path or address, with or without its extension. Its bytes are read once.</summary>
public sealed class AUDELUAsset(string path)
{
    const int MinExtensionLength = 4;

    static readonly string[] enabledExtensions = [".opus", ".wav"];

    byte[]? assetBuffer;

    /// <summary>Where all sound files come from.</summary>
    public static IAUDELUFileSystemProvider FileSystemProvider { get; set; } = new AUDELUOrrikFileSystemProvider();

    /// <summary>Complete once the file has been found.</summary>
    public string Path { get; private set; } = path;

    public bool IsValid => assetBuffer != null || FindPath() != null;

    /// <summary>The file's bytes, null when there is no such file.</summary>
    public byte[]? GetAssetBuffer()
    {
        if (assetBuffer == null && FindPath() is { } found)
            assetBuffer = FileSystemProvider.LoadFileBytesFromUri(Path = found);
        return assetBuffer;
    }

    /// <summary>A reader at the start of the sound. Fails with the reason when there is none to be had.</summary>
    public IAudioLoader CreateAudioLoader()
    {
        var bytes = GetAssetBuffer() ?? throw new FileNotFoundException("There is no such file.");
        var loader =
            AudioLoader.MakeAudioLoaderFromAudioFormat(AudioLoader.DetermineAudioFormatFromPath(Path))
            ?? throw new InvalidDataException("Only .opus and .wav files can be played.");
        loader.OpenBuffer(bytes, looping: false);
        return loader;
    }

    /// <summary>A path that leads out of its folder finds nothing.</summary>
    string? FindPath()
    {
        if (Path.Split('/', '\\').Contains(".."))
            return null;
        if (System.IO.Path.GetExtension(Path).Length >= MinExtensionLength)
            return FileSystemProvider.FileExists(Path) ? Path : null;
        return enabledExtensions.Select(extension => Path + extension).FirstOrDefault(FileSystemProvider.FileExists);
    }
}
