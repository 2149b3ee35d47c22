using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A banner that opens its target on a click. It fades in as soon as its image has been downloaded.</summary>
public sealed class BannerSlot : Widget
{
    const double FadeSeconds = 0.2;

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
        Alpha = 0;
        this.With(card);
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
                    // Only now, because players would also hit an invisible banner.
                    card.OnClick(() => BannerNavigation.Open(banner));
                    this.FadeTo(1, FadeSeconds);
                }
            }
        );

    protected override void Destroyed() => loadedTexture?.Dispose();
}
