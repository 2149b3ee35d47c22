using Orrik.Host;

namespace Velmora;

/// <summary>Pages to swipe through, all of the same size, with a button on each side and dots below.</summary>
public sealed class PageView : Column
{
    /// <summary>High enough to slow down a quick swipe, so that it turns only one page.</summary>
    const double PageStrength = 12;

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
        Pages.activeLeftButtonObj = left.Object;
        Pages.inactiveLeftButtonObj = disabledLeft.Object;
        Pages.activeRightButtonObj = right.Object;
        Pages.inactiveRightButtonObj = disabledRight.Object;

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

    /// <summary>Creates a button and a disabled copy, which replaces it on the first or last page.</summary>
    static (VL2ButtonDirection Enabled, VL2ButtonDirection Disabled) CreateButtons(string icon, Action clicked)
    {
        var disabled = RoundButton(icon);
        disabled.SetEnabled(false);
        return (RoundButton(icon).OnClick(clicked), disabled);
    }
}
