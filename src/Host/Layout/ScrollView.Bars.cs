namespace Orrik.Host;

/// <summary>When a <see cref="ScrollView"/> shows its scroll bars.</summary>
public enum ScrollBarVisibility
{
    WhenNeeded,
    Always,
    WhileMoving,
}

partial class ScrollView
{
    const double FadeStrength = 12;

    float horizontalBarAlpha = 1;
    float verticalBarAlpha = 1;

    /// <summary>
    /// The horizontal scroll bar, or null. It must not lie below the panel's object, which moves with the contents.
    /// </summary>
    public ScrollBar? HorizontalBar
    {
        get;
        set => ReplaceBar(ref field, value, MoveByHorizontalBar);
    }

    /// <summary>
    /// The vertical scroll bar, or null. It must not lie below the panel's object, which moves with the contents.
    /// </summary>
    public ScrollBar? VerticalBar
    {
        get;
        set => ReplaceBar(ref field, value, MoveByVerticalBar);
    }

    public ScrollBarVisibility BarVisibility { get; set; }

    /// <summary>Updates the scroll bars to the current position.</summary>
    public void UpdateBars()
    {
        if (HorizontalBar == null && VerticalBar == null)
            return;
        var position = NormalizedPosition;
        var bounds = ContentBounds!.Value;
        var region = Panel.InnerRegion;
        UpdateBar(HorizontalBar, position.X, region.Width / bounds.Width, ref horizontalBarAlpha);
        UpdateBar(VerticalBar, position.Y, region.Height / bounds.Height, ref verticalBarAlpha);
    }

    /// <summary>Updates a bar and fades it in or out.</summary>
    void UpdateBar(ScrollBar? bar, float position, float visibleFraction, ref float alpha)
    {
        if (bar is not { IsAlive: true })
            return;
        bar.VisibleFraction = visibleFraction is >= 0 and < 1 ? visibleFraction : 1;
        bar.Set(position, notify: false);
        bool isVisible = BarVisibility switch
        {
            ScrollBarVisibility.Always => true,
            ScrollBarVisibility.WhenNeeded => bar.VisibleFraction < 1,
            _ => bar.VisibleFraction < 1 && IsMoving,
        };
        float targetAlpha = isVisible ? 1 : 0;
        if (alpha == targetAlpha)
            return;
        alpha =
            Math.Abs(alpha - targetAlpha) < 0.01f
                ? targetAlpha
                : Spring.Approach(alpha, targetAlpha, FadeStrength, Clock.UnscaledDeltaTime);
        bar.Alpha = alpha;
        bar.IsTouchable = isVisible;
    }

    void MoveByHorizontalBar() => SetNormalizedPosition(HorizontalBar!.Value, NormalizedPosition.Y);

    void MoveByVerticalBar() => SetNormalizedPosition(NormalizedPosition.X, VerticalBar!.Value);

    /// <summary>Replaces a bar and connects its handler.</summary>
    static void ReplaceBar(ref ScrollBar? field, ScrollBar? bar, Action moved)
    {
        field?.Changed.Remove(moved);
        field = bar;
        bar?.Changed.Add(moved);
    }
}
