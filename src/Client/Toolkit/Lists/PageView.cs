using Orrik.Host;

namespace Velmora;

/// <summary>Pages of one size to swipe through, with a button at each side and a dot for each page below.</summary>
public sealed class PageView : Column
{
    const double PageStrength = 12; // a quick swipe turns one page, not several

    public PageView(float width, float height, params ReadOnlySpan<Widget> pages)
    {
        var line = new Row().With([.. pages]);
        Pages = line.Object.Add<PageScroll>();
        Pages.pageObjs = [.. pages.ToArray().Select(static page => page.Object)];

        var dots = new Widget().Sized(width, Theme.Lists.PageDots);
        for (int i = 0; i < pages.Length; i++)
            dots.With(
                new Shape(Theme.Lists.PageDot, Theme.Lists.PageDot, Theme.Marks.Track, Shape.Round).At(
                    (i - (pages.Length - 1) / 2f) * Theme.Lists.PageDotStep,
                    0
                )
            );
        Pages.dotObjs = [.. dots.Object.Children];
        var active = new Shape(Theme.Lists.ActivePageDot, Theme.Lists.ActivePageDot, Theme.Pink, Shape.Round)
        {
            Touchable = false,
        };
        Pages.activeDotObj = active.Object;

        var (left, noLeft) = Pair("back", Pages.OnLeftButtonClick);
        var (right, noRight) = Pair("next", Pages.OnRightButtonClick);
        (Pages.activeLeftButtonObj, Pages.inactiveLeftButtonObj) = (left.Object, noLeft.Object);
        (Pages.activeRightButtonObj, Pages.inactiveRightButtonObj) = (right.Object, noRight.Object);

        Gap = Theme.ListGap;
        this.With(
            Row(
                Theme.Gap,
                Stack(left, noLeft),
                new ScrollView
                {
                    Size = new(width, height),
                    Axes = Axes.X,
                    MomentumStrength = PageStrength,
                }.With(line),
                Stack(right, noRight)
            ),
            dots.With(active)
        );
    }

    public PageScroll Pages { get; }

    static (VL2ButtonDirection Usable, VL2ButtonDirection Grey) Pair(string icon, Action clicked)
    {
        var grey = RoundButton(icon);
        grey.SetEnabled(false);
        return (RoundButton(icon).Then(clicked), grey);
    }
}
