using System.Numerics;
using Orrik.Host;

namespace Velmora;

// Where a widget stands that no row or column places. Each of these holds on to edges: whatever size the widget takes
// later, as a text does once its words are there, they stay.
partial class Layout
{
    /// <summary>
    /// Where a thing stands whose upper left corner lies at this place of the field, from its upper left corner.
    /// </summary>
    public static T AtTopLeft<T>(this T widget, float left, float top)
        where T : Widget
    {
        var pivot = GetPivot();
        widget.Resized += KeepCorner;
        return widget.At(left - Screen.Width / 2f + pivot.X, Screen.Height / 2f - top + pivot.Y);

        Vector2 GetPivot() => new(widget.PivotX * widget.Width, -widget.PivotY * widget.Height);

        void KeepCorner()
        {
            var oldPivot = pivot;
            pivot = GetPivot();
            widget.Object.Position += new Vector3(pivot - oldPivot, 0);
        }
    }

    /// <summary>
    /// Hangs it on edges of the window, so far from each: it goes with them when the window has another shape. Between
    /// two of them it stretches. What keeps a distance from a side also keeps clear of the room that the player wants
    /// free there; all else reaches to the very edge.
    /// </summary>
    /// <param name="screenTop">
    /// In place of <paramref name="top"/> for what has one height: so far from the top of the field, which stands in
    /// the middle of a higher window.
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

    /// <summary>The same on edges of the widget that it is put into: a card, a row, a button.</summary>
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

    /// <summary>A picture at the right of a low card; it fades to the left, where words stand on it.</summary>
    public static Widget FadedToLeft(this Image image, float width, float height)
    {
        const float imageStart = 0.4f;
        const float fadeEnd = 0.75f;
        (image.Radius, image.RoundedCorners) = (Theme.Cards.Radius, Corners.TopRight | Corners.BottomRight);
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
    /// Makes a background cover the window in its own shape. With another thing it moves by a share of that one's way,
    /// as what lies further off does.
    /// </summary>
    /// <param name="maxOffset">How far it may move to each side before an edge would show.</param>
    public static T CoveringWindow<T>(
        this T background,
        Component? scrollSource = null,
        float parallaxFactor = 0,
        float maxOffset = 0
    )
        where T : Widget
    {
        var cover = background.Object.Add<WindowBackground>();
        (cover.ScrollSource, cover.ParallaxFactor, cover.MaxOffset) = (scrollSource?.Object, parallaxFactor, maxOffset);
        return background;
    }
}

/// <summary>Anchors on the widget above, which is only known once they stand in it.</summary>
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
