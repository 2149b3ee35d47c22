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

        var dots = new Widget().Sized(width, Theme.Lists.PageDotsHeight);
        for (int i = 0; i < pages.Length; i++)
            dots.With(
                new Shape(
                    Theme.Lists.PageDotSize,
                    Theme.Lists.PageDotSize,
                    Theme.BadgeStyles.TrackColor,
                    Shape.Round
                ).At((i - (pages.Length - 1) / 2f) * Theme.Lists.PageDotDistance, 0)
            );
        Pages.dotObjs = [.. dots.Object.Children];
        var activeDot = new Shape(Theme.Lists.ActivePageDotSize, Theme.Lists.ActivePageDotSize, Theme.Pink, Shape.Round)
        {
            IsTouchable = false,
        };
        Pages.activeDotObj = activeDot.Object;

        var (left, disabledLeft) = CreateButtons("back", Pages.OnLeftButtonClick);
        var (right, disabledRight) = CreateButtons("next", Pages.OnRightButtonClick);
        (Pages.activeLeftButtonObj, Pages.inactiveLeftButtonObj) = (left.Object, disabledLeft.Object);
        (Pages.activeRightButtonObj, Pages.inactiveRightButtonObj) = (right.Object, disabledRight.Object);

        Gap = Theme.ListGap;
        this.With(
            Row(
                Theme.Gap,
                Stack(left, disabledLeft),
                new ScrollView
                {
                    Size = new(width, height),
                    Axes = Axes.X,
                    MomentumStrength = PageStrength,
                }.With(line),
                Stack(right, disabledRight)
            ),
            dots.With(activeDot)
        );
    }

    public PageScroll Pages { get; }

    static (VL2ButtonDirection Usable, VL2ButtonDirection Grey) CreateButtons(string icon, Action clicked)
    {
        var disabled = RoundButton(icon);
        disabled.SetEnabled(false);
        return (RoundButton(icon).OnClick(clicked), disabled);
    }
}
