using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class GiftBoxPage
{
    const float ListHeight = 654;
    const float ListUp = 16;
    const float BarRoom = Theme.Lists.BarWidth + Theme.Lists.BarGap;
    const float ButtonWidth = 440;
    const float RefreshRight = Theme.Popups.CloseMargin + Theme.Popups.Close + Theme.ListGap - Theme.Popups.SheetSide;

    readonly LongList list;
    readonly Column emptyMarker = Nothing("mail", "MAIL_EMPTY");
    readonly VL2ButtonDirection RewardAllButton = Button(
            "MAIL_RECEIVE_ALL".UiLocalize(),
            Look.Go,
            ButtonWidth,
            Theme.Buttons.MainHeight
        )
        .Named(nameof(RewardAllButton));

    public GiftBoxPage()
    {
        this.Sized(MailPopup.PageWidth, MailPopup.PageHeight);
        list = new(Width + BarRoom, ListHeight, MailNode.Height, CreateGiftBoxMailNodeSlot);
        emptyMarker.Object.Active = false;
        RewardAllButton.SetEnabled(false);
        Object.With(
            list.At(BarRoom / 2, (Height - ListHeight) / 2 + ListUp),
            emptyMarker.At(0, (Height - ListHeight) / 2),
            RewardAllButton.Then(OnClickMailRewardAll).At(0, (RewardAllButton.Height - Height) / 2),
            QuietButton("retry")
                .Then(OnClickRefresh)
                .Inside(top: Theme.Popups.CloseMargin - (int)Theme.Popups.SheetTop, right: RefreshRight)
        );
    }

    MailNode CreateGiftBoxMailNodeSlot() =>
        new(Width, RemoveMailItem, OnClickMore, popup => parent.NestedTrack.Show(popup));
}
