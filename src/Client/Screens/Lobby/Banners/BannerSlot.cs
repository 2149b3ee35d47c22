using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A banner that downloads its image and opens its target on a click.</summary>
public sealed class BannerSlot : Widget
{
    readonly ImageCard card;
    readonly ScrollEvent banner;
    readonly Action<BannerSlot> deleteDataAction;
    Texture? loadedTexture;

    /// <param name="deleteDataAction">Called if the image is not available.</param>
    public BannerSlot(float width, float height, ScrollEvent scrollEvent, Action<BannerSlot> deleteDataAction)
    {
        banner = scrollEvent;
        this.deleteDataAction = deleteDataAction;
        SetSize(width, height);
        card = new(width, height, scrollEvent.Title, "");
        this.With(card.OnClick(() => BannerNavigation.Open(scrollEvent)));
    }

    protected override void Started() =>
        PlayEventPopupOpenProcessor.DownloadTexture(
            banner.Banner,
            texture =>
            {
                if (!IsAlive)
                    texture?.Dispose();
                else if (texture == null)
                    deleteDataAction(this);
                else
                {
                    loadedTexture = texture;
                    card.ImageTarget.Show(texture);
                }
            }
        );

    protected override void Destroyed() => loadedTexture?.Dispose();
}
