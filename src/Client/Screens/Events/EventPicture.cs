using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows a picture of an event as soon as it is there. One that was asked for before the last is dropped.
/// </summary>
public sealed class EventPicture : Image
{
    Picture? own;
    string asked = "";

    /// <summary>Where no picture can be had, the one before goes all the same.</summary>
    /// <param name="over">Told in any case.</param>
    public void Show(string address, Action? over = null)
    {
        asked = address;
        PlayEventPopupOpenProcessor.DownloadTexture(
            address,
            picture =>
            {
                if (!Alive || asked != address)
                    picture?.Dispose();
                else
                    Take(picture);
                over?.Invoke();
            }
        );
    }

    /// <summary>Shows one that is there already, and keeps it.</summary>
    public void Take(Picture? picture)
    {
        var old = own;
        PictureTarget.Filling(this).Show(own = picture);
        if (old != picture)
            old?.Dispose();
    }

    protected override void Destroyed() => own?.Dispose();
}
