using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page for casting stars. It consists of an overview and nested pages for the kinds of castings.
/// </summary>
public sealed class StarCastingMainPage : CastingPageBase
{
    readonly CastingPageBase[] pages;
    CastingPageBase currentPage;

    public StarCastingMainPage()
    {
        pages =
        [
            new StarCastingLobbyPage(ShowPage),
            new StarCastingPickUpPage(),
            new StarCastingTicketPage(PageType.Casting_Legend, GachaGradeType.Legend, "casting_legend"),
            new StarCastingTicketPage(PageType.Casting_Super, GachaGradeType.Super, "casting_super"),
            new StarCastingTicketPage(PageType.Casting_Normal, GachaGradeType.Normal, "casting_normal"),
            new StarCastingTicketPage(PageType.Casting_Type, GachaGradeType.Type, ""),
        ];
        currentPage = pages[0];
    }

    public override void Initialize()
    {
        foreach (var page in pages)
            page.Initialize();
        ShowPage(initData!.InitialCastingPageType);
    }

    public override void Refresh()
    {
        foreach (var page in pages)
            page.Refresh();
    }

    /// <summary>Returns to the overview. Returns false if it is open already.</summary>
    public override bool OnBack()
    {
        if (currentPage.CurrentPageType == PageType.Casting_Lobby)
            return false;
        ShowPage(PageType.Casting_Lobby);
        return true;
    }

    protected override void Build()
    {
        foreach (var page in pages)
            page.Object.Active = false;
        Object.With(pages);
    }

    /// <summary>Shows a nested page, or the overview if there is no nested page of this type.</summary>
    void ShowPage(PageType type)
    {
        currentPage = Array.Find(pages, page => page.CurrentPageType == type) ?? pages[0];
        foreach (var page in pages)
            if (page != currentPage)
                page.Hide();
        currentPage.Show();
    }
}
