/*
 * Builds the widgets of the page in the constructor, before any mails are known. The list
 * therefore starts empty, with the marker hidden and the button for receiving everything disabled,
 * until ApplyGiftBox sets all three from the loaded mails.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class GiftBoxPage
{
    const float ListHeight = 654;
    const float ListOffsetY = 16;
    const float ButtonWidth = 440;

    /// <summary>Places the refresh button to the left of the close button of the mailbox.</summary>
    const float RefreshRight =
        Theme.Popups.CloseMargin + Theme.Popups.CloseButtonSize + Theme.ListGap - Theme.Popups.SheetPaddingSide;

    readonly VirtualList list;
    readonly Column emptyMarker = EmptyListMessage("mail", "MAIL_EMPTY");
    readonly VL2ButtonDirection RewardAllButton = Button(
            "MAIL_RECEIVE_ALL".UiLocalize(),
            ButtonStyles.Primary,
            ButtonWidth,
            Theme.Buttons.MainHeight
        )
        .Named(nameof(RewardAllButton));

    public GiftBoxPage()
    {
        // Has to come first, because the list and the positions below are computed from Width and
        // Height.
        this.Sized(MailPopup.PageWidth, MailPopup.PageHeight);
        // BarSpace is added for the scroll bar. Moving the list right by half of it keeps its left
        // edge level with that of the page.
        list = new(Width + VirtualList.BarSpace, ListHeight, MailNode.Height, CreateGiftBoxMailNodeSlot);
        emptyMarker.Object.Active = false;
        RewardAllButton.SetEnabled(false);
        Object.With(
            list.At(VirtualList.BarSpace / 2, (Height - ListHeight) / 2 + ListOffsetY),
            emptyMarker.At(0, (Height - ListHeight) / 2),
            RewardAllButton.OnClick(OnClickMailRewardAll).At(0, (RewardAllButton.Height - Height) / 2),
            SubtleButton("retry")
                .OnClick(OnClickRefresh)
                .AnchoredInParent(top: Theme.Popups.CloseMargin - Theme.Popups.SheetPaddingTop, right: RefreshRight)
        );
    }

    /// <summary>
    /// The lambda reads parent only when a popup opens, since OnOpen sets it after construction.
    /// </summary>
    MailNode CreateGiftBoxMailNodeSlot() =>
        new(Width, RemoveMailItem, OnClickMore, popup => parent.NestedTrack.Show(popup));
}
