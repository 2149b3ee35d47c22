using Orrik.Host;

namespace Velmora.Data;

/// <summary>A downloadable file of pictures: textures and atlases by name. Whoever asks for one owns it.</summary>
public sealed class Bundle : IDisposable
{
    /// <summary>Null, with a line in the log, when the file is missing or broken.</summary>
    public static Bundle? Open(string file) => throw new NotImplementedException();

    /// <summary>The same from memory; the name is for the log.</summary>
    public static Bundle? Open(byte[] bytes, string name) => throw new NotImplementedException();

    public IReadOnlyCollection<string> TextureNames => throw new NotImplementedException();
    public IReadOnlyCollection<string> AtlasNames => throw new NotImplementedException();

    /// <summary>Decodes the picture, also that of the atlas of this name; null when there is none or it is broken. Any thread may call it.</summary>
    public Picture? Texture(string name) => throw new NotImplementedException();

    /// <summary>The atlas with its picture, on the same terms.</summary>
    public Atlas? Atlas(string name) => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
