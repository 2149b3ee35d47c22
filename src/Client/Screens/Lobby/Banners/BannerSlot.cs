using Orrik.Host;

namespace Velmora;

/// <summary>A banner. It leaves when its picture can't be had.</summary>
public sealed class BannerSlot : Widget
{
    readonly PictureCard card;
    readonly ScrollEvent shown;
    readonly Action<BannerSlot> deleteDataAction;
    Picture? downloaded;

    public BannerSlot(float width, float height, ScrollEvent shown, Action<BannerSlot> deleteDataAction)
    {
        (this.shown, this.deleteDataAction) = (shown, deleteDataAction);
        SetSize(width, height);
        card = new(width, height, shown.Title ?? "", "");
        this.With(card.Then(() => BannerWays.Open(shown)));
    }

    protected override void Started() =>
        PlayEventPopupOpenProcessor.DownloadTexture(
            shown.Banner ?? "",
            picture =>
            {
                if (!Alive)
                    picture?.Dispose();
                else if (picture == null)
                    deleteDataAction(this);
                else
                    card.Picture.Show(downloaded = picture);
            }
        );

    protected override void Destroyed() => downloaded?.Dispose();
}
