using Orrik.Host;

namespace Velmora;

/// <summary>
/// The pictures of what happens just now, by turns: every few seconds the next one comes, and the player can draw them
/// along.
/// </summary>
public sealed class AutoRotateBanners : Widget
{
    const float BannerWidth = 500;
    const float BannerHeight = 236;
    const double SnapStrength = 12; // a picture that creeps to its place looks cut

    readonly Widget strip = new();
    readonly Centering centerComp;
    readonly VirtualizedList wrapContent;
    readonly ScrollView scrollView = new() { Size = new(BannerWidth, BannerHeight), Axes = Axes.X };
    double countdown;

    /// <summary>Until it has any, it takes no room.</summary>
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

    /// <summary>Shows these in place of all others.</summary>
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
            countdown = RotateIntervalSecond;
        else if ((countdown -= Clock.DeltaTime) <= 0)
            centerComp.MoveByCells(1);
    }

    /// <summary>Its picture can't be had.</summary>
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
