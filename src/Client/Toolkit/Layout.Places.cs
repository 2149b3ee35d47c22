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
    public static T From<T>(this T widget, float left, float top)
        where T : Widget
    {
        var corner = Corner();
        widget.Resized += Follow;
        return widget.At(left - Screen.Width / 2f + corner.X, Screen.Height / 2f - top + corner.Y);

        Vector2 Corner() => new(widget.PivotX * widget.Width, -widget.PivotY * widget.Height);

        void Follow()
        {
            var before = corner;
            corner = Corner();
            widget.Object.Position += new Vector3(corner - before, 0);
        }
    }

    /// <summary>
    /// Hangs it on edges of the window, so far from each: it goes with them when the window has another shape. Between
    /// two of them it stretches. What keeps a distance from a side also keeps clear of the room that the player wants
    /// free there; all else reaches to the very edge.
    /// </summary>
    /// <param name="level">
    /// In place of <paramref name="top"/> for what has one height: so far from the top of the field, which stands in
    /// the middle of a higher window.
    /// </param>
    public static T Hung<T>(
        this T widget,
        float? left = null,
        float? top = null,
        float? right = null,
        float? bottom = null,
        float? level = null
    )
        where T : Widget
    {
        var anchors = widget.Object.Add<Anchors>();
        Hang(anchors, GameHost.Current!.Ui, WidgetScreen.Inst.BetweenEdges.Object, left, top, right, bottom);
        if (level is { } down)
            anchors.Top = new(GameHost.Current!.Ui, 0.5f, (int)(Screen.Height / 2f - down));
        return widget;
    }

    /// <summary>The same on edges of the widget that it is put into: a card, a row, a button.</summary>
    public static T Inside<T>(
        this T widget,
        float? left = null,
        float? top = null,
        float? right = null,
        float? bottom = null
    )
        where T : Widget
    {
        widget.Object.Add<InnerAnchors>().Hang = (anchors, card) => Hang(anchors, card, card, left, top, right, bottom);
        return widget;
    }

    /// <summary>A picture at the right of a low card; it fades to the left, where words stand on it.</summary>
    public static Widget BesideWords(this Image picture, float width, float height)
    {
        const float left = 0.4f;
        const float clear = 0.75f;
        (picture.Radius, picture.Rounded) = (Theme.Cards.Radius, Corners.TopRight | Corners.BottomRight);
        return new Widget().With(
            picture.Sized(width * (1 - left), height).At(width * left / 2, 0),
            new Shape(
                width,
                height,
                new Gradient(90, (left, Theme.Night), (clear, Theme.Night.WithAlpha(0))),
                Theme.Cards.Radius
            )
        );
    }

    static void Hang(
        Anchors anchors,
        SceneObject on,
        SceneObject inside,
        float? left,
        float? top,
        float? right,
        float? bottom
    )
    {
        if (left is { } fromLeft)
            anchors.Left = new(fromLeft > 0 ? inside : on, 0, (int)fromLeft);
        if (right is { } fromRight)
            anchors.Right = new(fromRight > 0 ? inside : on, 1, (int)-fromRight);
        if (bottom is { } fromBottom)
            anchors.Bottom = new(on, 0, (int)fromBottom);
        if (top is { } fromTop)
            anchors.Top = new(on, 1, (int)-fromTop);
    }

    /// <summary>
    /// Makes a background cover the window in its own shape. With another thing it moves by a share of that one's way,
    /// as what lies further off does.
    /// </summary>
    /// <param name="reach">How far it may move to each side before an edge would show.</param>
    public static T Covering<T>(this T background, Component? with = null, float share = 0, float reach = 0)
        where T : Widget
    {
        var cover = background.Object.Add<Cover>();
        (cover.MovesWith, cover.Share, cover.Reach) = (with?.Object, share, reach);
        return background;
    }
}

/// <summary>Anchors on the widget above, which is only known once they stand in it.</summary>
sealed class InnerAnchors : Anchors
{
    public Action<Anchors, SceneObject>? Hang { get; set; }

    protected override void Enabled()
    {
        if (Object.Parent?.Above<Widget>() is { } card)
            Hang?.Invoke(this, card.Object);
        base.Enabled();
    }
}
