using SkiaSharp;

namespace Velmora.Data;

/// <summary>Writes a <see cref="Bundle"/>. The same pictures give the same bytes, in whatever order they were added.</summary>
public sealed class BundleWriter
{
    /// <summary>A part of an atlas' picture and its borders (left, top, right, bottom).</summary>
    public sealed record Part(string Name, SKRectI Area, SKRectI Border = default);

    public void AddTexture(string name, byte[] png) => throw new NotImplementedException();

    public void AddAtlas(string name, byte[] png, IEnumerable<Part> sprites) => throw new NotImplementedException();

    public byte[] ToArray() => throw new NotImplementedException();
}
