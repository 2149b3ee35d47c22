using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows an image of an event, which is downloaded first. If another image is requested meanwhile, the outdated
/// download is discarded.
/// </summary>
public sealed class EventImage : Image
{
    Texture? ownedTexture;
    string requestedUrl = "";

    /// <summary>
    /// Which part of a texture is visible if it is wider than this widget, from 0 (its left end) to 1 (its right end).
    /// </summary>
    public float Focus { get; set; } = 0.5f;

    /// <summary>Downloads and shows an image. If it is not available, the previous image is removed.</summary>
    /// <param name="completed">Called when the download has ended, even if it has failed or is outdated.</param>
    public void Show(string url, Action? completed = null)
    {
        requestedUrl = url;
        PlayEventPopupOpenProcessor.DownloadTexture(
            url,
            texture =>
            {
                if (!IsAlive || requestedUrl != url)
                    texture?.Dispose();
                else
                    SetTexture(texture);
                completed?.Invoke();
            }
        );
    }

    /// <summary>
    /// Shows a texture that is already loaded, or nothing if it is null. This widget disposes of the texture.
    /// </summary>
    public void SetTexture(Texture? texture)
    {
        var previous = ownedTexture;
        ownedTexture = texture;
        TextureTarget.CropToFill(this).Show(texture);
        SourceRect = SKRect.Create((1 - SourceRect.Width) * Focus, SourceRect.Top, SourceRect.Width, SourceRect.Height);
        if (previous != texture)
            previous?.Dispose();
    }

    protected override void Destroyed() => ownedTexture?.Dispose();
}
