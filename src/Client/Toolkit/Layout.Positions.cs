using System.Numerics;
using Orrik.Host;

namespace Velmora;

// Positions of widgets that are not placed by a container:
// - At: relative to the parent, y upwards.
// - AtTopLeft: in coordinates of the virtual screen (1920 x 1080).
// - Anchored: at fixed distances from edges of the window, whatever its size.
// - AnchoredInParent: at fixed distances from edges of the surrounding widget.
// All except At keep these distances when the widget changes its size later, for example because its text is set.
partial class Layout
{
    /// <summary>
    /// Places the upper left corner of the widget at these coordinates of the virtual screen, counted from its upper
    /// left corner. The parent has to be in the center of the screen.
    /// </summary>
    public static T AtTopLeft<T>(this T widget, float left, float top)
        where T : Widget
    {
        var pivot = GetPivot();
        widget.Resized += KeepCorner;
        return widget.At(left - Screen.Width / 2f + pivot.X, Screen.Height / 2f - top + pivot.Y);

        // The position of the pivot, seen from the upper left corner.
        Vector2 GetPivot() => new(widget.PivotX * widget.Width, -widget.PivotY * widget.Height);

        void KeepCorner()
        {
            var oldPivot = pivot;
            pivot = GetPivot();
            widget.Object.Position += new Vector3(pivot - oldPivot, 0);
        }
    }

    /// <summary>
    /// Keeps the widget at these distances from edges of the window, even when the window is resized. Between two
    /// opposite edges, the widget is stretched. A distance above 0 from the left or right edge is measured from
    /// <see cref="WidgetScreen.SafeArea"/>, so that controls stay clear of a notch.
    /// </summary>
    /// <example>
    /// A button in the upper right corner, and a line across the whole window at its lower edge:
    /// <code>
    /// RoundButton("close").Anchored(top: Theme.Margin, right: Theme.Margin)
    /// new Shape(0, 12, Theme.Pink).Anchored(left: 0, right: 0, bottom: 0)
    /// </code>
    /// </example>
    /// <param name="screenTop">
    /// Distance from the upper edge of the virtual screen, which is centered in a taller window. Use it instead of
    /// <paramref name="top"/> for contents that belong to the center of the screen.
    /// </param>
    public static T Anchored<T>(
        this T widget,
        float? left = null,
        float? top = null,
        float? right = null,
        float? bottom = null,
        float? screenTop = null
    )
        where T : Widget
    {
        var anchors = widget.Object.Add<Anchors>();
        SetAnchors(anchors, GameHost.Current!.UiRoot, WidgetScreen.Inst.SafeArea.Object, left, top, right, bottom);
        if (screenTop is { } distance)
            anchors.Top = new(GameHost.Current!.UiRoot, 0.5f, (int)(Screen.Height / 2f - distance));
        return widget;
    }

    /// <summary>
    /// Keeps the widget at these distances from edges of the widget that contains it, such as a card or a button.
    /// </summary>
    public static T AnchoredInParent<T>(
        this T widget,
        float? left = null,
        float? top = null,
        float? right = null,
        float? bottom = null
    )
        where T : Widget
    {
        widget.Object.Add<ParentAnchors>().Configure = (anchors, container) =>
            SetAnchors(anchors, container, container, left, top, right, bottom);
        return widget;
    }

    /// <summary>
    /// Shows the image in the right part of a dark card of this size. The image fades out towards the left, where the
    /// card has its text.
    /// </summary>
    /// <param name="imageStart">
    /// Distance of the image from the left edge of the card, as a fraction of its width.
    /// </param>
    public static Widget FadedToLeft(this Image image, float width, float height, float imageStart = 0.4f)
    {
        const float fadeEnd = 0.75f;
        image.Radius = Theme.Cards.Radius;
        image.RoundedCorners = Corners.TopRight | Corners.BottomRight;
        return new Widget().With(
            image.Sized(width * (1 - imageStart), height).At(width * imageStart / 2, 0),
            new Shape(
                width,
                height,
                new Gradient(90, (imageStart, Theme.Night), (fadeEnd, Theme.Night.WithAlpha(0))),
                Theme.Cards.Radius
            )
        );
    }

    /// <param name="outer">
    /// Target of the upper and lower edge, and of the sides if their distance is 0 or negative.
    /// </param>
    /// <param name="inner">Target of the sides if their distance is positive.</param>
    static void SetAnchors(
        Anchors anchors,
        SceneObject outer,
        SceneObject inner,
        float? left,
        float? top,
        float? right,
        float? bottom
    )
    {
        if (left is { } fromLeft)
            anchors.Left = new(fromLeft > 0 ? inner : outer, 0, (int)fromLeft);
        if (right is { } fromRight)
            anchors.Right = new(fromRight > 0 ? inner : outer, 1, (int)-fromRight);
        if (bottom is { } fromBottom)
            anchors.Bottom = new(outer, 0, (int)fromBottom);
        if (top is { } fromTop)
            anchors.Top = new(outer, 1, (int)-fromTop);
    }

    /// <summary>
    /// Scales a background so that it covers the window, and keeps its aspect ratio. With
    /// <paramref name="scrollSource"/>, the background also follows the movement of another widget more slowly, as if
    /// it were farther away.
    /// </summary>
    /// <param name="scrollSource">The widget that the background follows.</param>
    /// <param name="parallaxFactor">
    /// Distance that the background moves for each unit that the other widget moves.
    /// </param>
    /// <param name="maxOffset">
    /// Maximum distance that the background moves to each side. It is enlarged so that its edges stay out of sight.
    /// </param>
    public static T CoveringWindow<T>(
        this T background,
        Component? scrollSource = null,
        float parallaxFactor = 0,
        float maxOffset = 0
    )
        where T : Widget
    {
        var cover = background.Object.Add<WindowBackground>();
        cover.ScrollSource = scrollSource?.Object;
        cover.ParallaxFactor = parallaxFactor;
        cover.MaxOffset = maxOffset;
        return background;
    }
}

/// <summary>
/// Anchors a widget to the widget that contains it. The container is looked up when the component is enabled, because a
/// widget has no parent yet while a layout is being created.
/// </summary>
sealed class ParentAnchors : Anchors
{
    public Action<Anchors, SceneObject>? Configure { get; set; }

    protected override void Enabled()
    {
        if (Object.Parent?.FindInParents<Widget>() is { } container)
            Configure?.Invoke(this, container.Object);
        base.Enabled();
    }
}
