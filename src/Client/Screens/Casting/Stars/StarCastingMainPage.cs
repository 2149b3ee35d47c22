using Velmora.Data;

namespace Velmora;

/// <summary>The castings of stars: an entry, and pages that lie behind it.</summary>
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

    /// <summary>Back to the entry.</summary>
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

    /// <summary>What is no page of stars leads to the entry.</summary>
    void ShowPage(PageType type)
    {
        currentPage = Array.Find(pages, page => page.CurrentPageType == type) ?? pages[0];
        foreach (var page in pages)
            if (page != currentPage)
                page.Hide();
        currentPage.Show();
    }
}
