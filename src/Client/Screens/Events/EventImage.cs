using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows a picture of an event as soon as it is there. One that was asked for before the last is dropped.
/// </summary>
public sealed class EventImage : Image
{
    Texture? ownedTexture;
    string requestedUrl = "";

    /// <summary>Where no picture can be had, the one before goes all the same.</summary>
    /// <param name="completed">Told in any case.</param>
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

    /// <summary>Shows one that is there already, and keeps it.</summary>
    public void SetTexture(Texture? texture)
    {
        var previous = ownedTexture;
        TextureTarget.CropToFill(this).Show(ownedTexture = texture);
        if (previous != texture)
            previous?.Dispose();
    }

    protected override void Destroyed() => ownedTexture?.Dispose();
}
