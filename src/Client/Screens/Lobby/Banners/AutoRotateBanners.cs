using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows banners in turn. The next one follows after a few seconds, and the player can also drag them.
/// </summary>
public sealed class AutoRotateBanners : Widget
{
    const float BannerWidth = 500;
    const float BannerHeight = 236;

    // How strongly a banner is pulled to its position. With a lower value, banners would move so slowly that they look
    // cut off.
    const double SnapStrength = 12;

    readonly Widget strip = new();
    readonly Centering centerComp;
    readonly VirtualizedList wrapContent;
    readonly ScrollView scrollView = new() { Size = new(BannerWidth, BannerHeight), Axes = Axes.X };
    double countdown;

    /// <summary>
    /// Creates the widget. It is inactive until it has banners. If it is activated before, it keeps their space free.
    /// </summary>
    public AutoRotateBanners()
    {
        SetSize(BannerWidth, BannerHeight);
        wrapContent = strip.Object.Add<VirtualizedList>();
        wrapContent.CellLength = BannerWidth + Theme.Gap;
        centerComp = strip.Object.Add<Centering>();
        centerComp.Strength = SnapStrength;
        centerComp.ChildCentered.Add(() => countdown = RotateIntervalSecond);
        this.With(scrollView.With(strip));
        Object.Active = false;
    }

    public double RotateIntervalSecond { get; init; } = 3;

    /// <summary>Replaces all banners.</summary>
    public void UpdateItemData(IEnumerable<ScrollEvent> events)
    {
        foreach (var oldBanner in strip.Object.Children.ToArray())
            oldBanner.Destroy();
        foreach (var scrollEvent in events)
            strip.With(new BannerSlot(BannerWidth, BannerHeight, scrollEvent, DeleteData));
        ResetPosition();
    }

    protected override void Frame()
    {
        if (scrollView.IsHeld)
        {
            countdown = RotateIntervalSecond;
            return;
        }
        countdown -= Clock.DeltaTime;
        if (countdown <= 0)
            centerComp.MoveByCells(1);
    }

    /// <summary>Removes a banner whose image is not available.</summary>
    void DeleteData(BannerSlot banner)
    {
        banner.Object.Destroy();
        ResetPosition();
    }

    void ResetPosition()
    {
        countdown = RotateIntervalSecond;
        Object.Active = strip.Object.Children.Any(static banner => banner.IsAlive);
        wrapContent.Refresh();
    }
}
