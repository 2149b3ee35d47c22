/*
 * Builds the mailbox as one sheet with the tabs and a stack of both pages, of which ShowPages
 * activates one. Build has to assign tabs and closeButton before Created attaches handlers to
 * them.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class MailPopup
{
    const float Width = 1240;
    const float Height = 936;
    const float DistanceBelowCenter = 24;

    // Size of the pages.
    internal const float PageWidth = Width - 2 * Theme.Popups.SheetPaddingSide;
    internal const float PageHeight = Height - Theme.Popups.SheetPaddingTop - Theme.Popups.SheetPaddingSide;

    TabBar tabs = null!;
    MailPopupPage[] MailPages = [];
    VL2ButtonDirection closeButton = null!;

    protected override void Build()
    {
        tabs = Tabs("MAIL_TAB_GIFTS".UiLocalize(), "MAIL_TAB_NOTICES".UiLocalize());
        tabs[(int)MailPopupTab.TextNotice].WithTickerBadge("TEXT_NOTICE_PAGE");
        // Same order as MailPopupTab and the tabs above, because the selected tab's index picks
        // the page.
        MailPages = [new GiftBoxPage(), new TextNoticePage()];
        var sheet = PopupSheet(Width, Height, tabs, Stack([.. MailPages])).WithPopupIcon(PopupIcon("mail"));
        closeButton = CloseButton(sheet).Named("CloseMail");
        SetContent(sheet.At(0, -DistanceBelowCenter));
    }
}
