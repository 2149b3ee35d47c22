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
    const double Strength = 12; // a picture that creeps to its place looks cut

    readonly Widget line = new();
    readonly Centering centerComp;
    readonly EndlessList wrapContent;
    readonly ScrollView view = new() { Size = new(BannerWidth, BannerHeight), Axes = Axes.X };
    double countdown;

    /// <summary>Until it has any, it takes no room.</summary>
    public AutoRotateBanners()
    {
        SetSize(BannerWidth, BannerHeight);
        wrapContent = line.Object.Add<EndlessList>();
        wrapContent.CellLength = BannerWidth + Theme.Gap;
        centerComp = line.Object.Add<Centering>();
        centerComp.Strength = Strength;
        centerComp.ChildCentred.Add(() => countdown = RotateIntervalSecond);
        this.With(view.With(line));
        Object.Active = false;
    }

    public double RotateIntervalSecond { get; init; } = 3;

    /// <summary>Shows these in place of all others.</summary>
    public void UpdateItemData(IEnumerable<ScrollEvent> events)
    {
        foreach (var old in line.Object.Children.ToArray())
            old.Destroy();
        foreach (var shown in events)
            line.With(new BannerSlot(BannerWidth, BannerHeight, shown, DeleteData));
        ResetPosition();
    }

    protected override void Frame()
    {
        if (view.IsHeld)
            countdown = RotateIntervalSecond;
        else if ((countdown -= Clock.Delta) <= 0)
            centerComp.CenterNext(1);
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
        Object.Active = line.Object.Children.Any(static banner => banner.Alive);
        wrapContent.Refresh();
    }
}
