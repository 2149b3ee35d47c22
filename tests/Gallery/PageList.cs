/*
 * Switches between a scrolling list of buttons, one per page type, and the page that was picked.
 * Show hides the list and creates the page, Frame destroys that page again, and currentPage is
 * null exactly while the list is visible.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Lists all pages as buttons. The Escape key closes the open page, or quits the program if the list is visible.
/// </summary>
sealed class PageList : Component
{
    readonly ScrollView list = new() { Size = new(1824, 984) };
    Page? currentPage;

    protected override void Build()
    {
        var buttons = new Grid { CellsPerLine = 4, Gap = 32 };
        foreach (var page in Page.All)
            buttons.With(Button(Page.GetName(page), width: 420).OnClick(() => Show(page)));
        Object.With(
            new NightSky(),
            list.With(
                Column(
                    32,
                    buttons,
                    Text(
                        "Press Escape to return to this list, or to quit from here.",
                        Theme.FontSizes.Tab,
                        SkiaSharp.SKColors.White
                    )
                )
            )
        );
    }

    protected override void Frame()
    {
        if (!Keys.Back)
            return;
        if (currentPage == null)
            GameHost.Current!.Quit();
        // There is no return after Quit, so this can also run with no page open: the null check
        // then skips the destruction.
        currentPage?.Object.Destroy();
        currentPage = null;
        list.Object.Active = true;
    }

    void Show(Type page)
    {
        // Only the list is deactivated, so the night sky stays active behind the page.
        list.Object.Active = false;
        currentPage = (Page)new Template(page).Create(Object);
    }
}
