using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class MailPopup
{
    const float Width = 1240;
    const float Height = 936;
    const float Down = 24;

    /// <summary>The room for a page.</summary>
    internal const float PageWidth = Width - 2 * Theme.Popups.SheetSide;
    internal const float PageHeight = Height - Theme.Popups.SheetTop - Theme.Popups.SheetSide;

    TabBar tabs = null!;
    MailPopupPage[] MailPages = [];
    VL2ButtonDirection closeButton = null!;

    protected override void Build()
    {
        tabs = Tabs("MAIL_TAB_GIFTS".UiLocalize(), "MAIL_TAB_NOTICES".UiLocalize());
        tabs[(int)MailPopupTab.TextNotice].Ticked("TEXT_NOTICE_PAGE");
        MailPages = [new GiftBoxPage(), new TextNoticePage()];
        var sheet = PopupSheet(Width, Height, tabs, Stack([.. MailPages])).Topped(Disc("mail"));
        closeButton = CloseButton(sheet).Named("CloseMail");
        Dress(sheet.At(0, -Down));
    }
}
