using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// The large parts of a screen.
partial class Layout
{
    /// <summary>
    /// Over every screen but the first: the way back, where the player is, and at the right what she owns.
    /// </summary>
    public static Row TopBar(VL2ButtonDirection back, string title, params ReadOnlySpan<Component> pills) =>
        TopBar(back, Title(title, SKColors.White), pills);

    /// <summary>The same with a title that changes.</summary>
    public static Row TopBar(VL2ButtonDirection back, Label title, params ReadOnlySpan<Component> pills) =>
        TopBar(Row(Theme.TopBarGap + 6, back, title), pills);

    /// <summary>
    /// The same with something else at the left. It reaches from one side of the window to the other.
    /// </summary>
    public static Row TopBar(Widget head, params ReadOnlySpan<Component> pills) =>
        Row(Theme.TopBarGap, head, Row(Theme.TopBarGap, pills))
            .Spread(Screen.Width - 2 * Theme.Margin)
            .Sized(Screen.Width - 2 * Theme.Margin, Theme.TopBarHeight)
            .Hung(Theme.Margin, Theme.TopBarTop, Theme.Margin);

    /// <summary>A picture of the game's world, such as "Scene/room", that covers the window behind a screen.</summary>
    public static Image Scenery(string name)
    {
        var picture = new Image().Covering();
        OnDemandTextureLoader.Instance.LoadTexture($"Textures/{name}", picture);
        return picture;
    }

    /// <summary>
    /// What lies behind a popup: the screen as it was, blurred, under a veil of night. It lets no touch through.
    /// </summary>
    public static Image Backdrop()
    {
        var picture = new Image();
        var veil = new Shape(0, 0, Theme.Popups.Veil);
        foreach (var layer in (ReadOnlySpan<Widget>)[picture, veil])
            layer.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        picture.Object.Add<BlurredScreen>().ColorTint = SKColors.White;
        picture.Object.Add<Trigger>();
        return picture.With(veil);
    }

    /// <summary>Fills the window and takes every touch that reaches nothing above it.</summary>
    public static Widget Screenful(Action? clicked = null)
    {
        var area = new Widget();
        area.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        var trigger = area.Object.Add<Trigger>();
        if (clicked != null)
            trigger.Clicked.Add(clicked);
        return area;
    }

    /// <summary>
    /// The white card of a message, with an icon over its upper edge. It is as high as what it holds.
    /// </summary>
    public static Column PopupCard(string icon, params ReadOnlySpan<Component> children) =>
        PopupCard(Disc(icon), children);

    public static Column PopupCard(Shape disc, params ReadOnlySpan<Component> children) =>
        new Column { Width = Theme.Popups.Width, Gap = Theme.Popups.Gap }
            .Padded(
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingTop,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingBottom
            )
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(children)
            .Crowned(disc);

    /// <summary>
    /// The sheet of a large popup, from 1080 wide: a title or tabs at its upper left, and below what it holds, from top
    /// to bottom.
    /// </summary>
    /// <example><code>PopupSheet(1364, 874, Title("Settings"), Row(20, left, right)).Topped(Disc("gear"))</code></example>
    public static Column PopupSheet(float width, float height, Widget head, params ReadOnlySpan<Component> children) =>
        new Column { Gap = Theme.ListGap, Along = Align.Start }
            .Padded(Theme.Popups.SheetSide, Theme.Popups.SheetTop, Theme.Popups.SheetSide, Theme.Popups.SheetSide)
            .Sized(width, height)
            .On(new(0, 0, SKColors.White, Theme.Popups.SheetRadius) { Shadows = [Theme.Popups.SheetShadow] })
            .With(
                new Row { Height = Theme.Popups.HeadHeight }
                    .With(head)
                    .Inside(Theme.Popups.SheetSide, Theme.Popups.HeadTop)
            )
            .With(children);

    /// <summary>
    /// Puts a disc over the middle of a sheet's upper edge. The sheet stands lower for it: both together look centred.
    /// </summary>
    public static T Topped<T>(this T sheet, Shape disc)
        where T : Widget
    {
        sheet.Object.Y -= Theme.Popups.SheetDown;
        return sheet.Crowned(disc);
    }

    static T Crowned<T>(this T card, Shape disc)
        where T : Widget
    {
        var edge = disc.Object.Add<Anchors>();
        edge.Left = new(card.Object, 0.5f, (int)-disc.Width / 2);
        edge.Bottom = new(card.Object, 1, (int)-disc.Height / 2);
        return card.With(disc);
    }

    /// <summary>
    /// What tells at the top of a popup what it is about: an icon, or any widget that fits into
    /// <see cref="Theme.Popups.DiscInside"/>, such as a cover.
    /// </summary>
    public static Shape Disc(string icon, Gradient? color = null) =>
        Disc(Dot(icon, color ?? Theme.Cool, Theme.Popups.DiscInside));

    public static Shape Disc(Widget contents) =>
        new Shape(Theme.Popups.Disc, Theme.Popups.Disc, SKColors.White, Shape.Round).With(contents);

    /// <summary>
    /// A row of a list. At its right end stands what it is given, such as a value or a switch; otherwise an arrow. With
    /// <c>Then</c> it can be pressed.
    /// </summary>
    public static ListLine ListRow(
        float width,
        Widget picture,
        string title,
        string words = "",
        Component? end = null
    ) => new(width, picture, title, words, end);

    /// <summary>The same for something to set or to open: higher, under an icon in a colour of its own.</summary>
    public static ListLine OptionRow(float width, string icon, Gradient color, string title, Component? end = null) =>
        new(width, Tile(icon, color), title, "", end)
        {
            Height = Theme.Lists.OptionHeight,
            Radius = Theme.Lists.OptionRadius,
            Padding = new(Theme.Lists.OptionPadding, 0, Theme.Lists.OptionPadding, 0),
        };

    /// <summary>An icon on a square plate with round corners.</summary>
    public static Shape Tile(string icon, Gradient color) =>
        new Shape(Theme.Lists.Tile, Theme.Lists.Tile, color, Theme.Lists.TileRadius).With(
            new Icon(icon, Theme.Lists.TileIcon)
        );

    /// <summary>What a list says when there is nothing to show.</summary>
    public static Column Nothing(string icon, string key, float size = Theme.Lists.NothingIcon) =>
        Column(Theme.Gap, new Icon(icon, size, Theme.Line), Text(key.UiLocalize(), color: Theme.SoftInk));

    /// <summary>Tells at the end of a row that it leads on.</summary>
    public static Icon Arrow() => new("next", Theme.Lists.LineIcon, Theme.Lists.Arrow);
}
