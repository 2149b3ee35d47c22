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
    public static Row TopBar(Widget start, params ReadOnlySpan<Component> pills) =>
        Row(Theme.TopBarGap, start, Row(Theme.TopBarGap, pills))
            .Spread(Screen.Width - 2 * Theme.Margin)
            .Sized(Screen.Width - 2 * Theme.Margin, Theme.TopBarHeight)
            .Anchored(Theme.Margin, Theme.TopBarTop, Theme.Margin);

    /// <summary>A picture of the game's world, such as "Scene/room", that covers the window behind a screen.</summary>
    public static Image SceneBackground(string name)
    {
        var image = new Image().CoveringWindow();
        OnDemandTextureLoader.Instance.LoadTexture($"Textures/{name}", image);
        return image;
    }

    /// <summary>
    /// What lies behind a popup: the screen as it was, blurred, under a veil of night. It lets no touch through.
    /// </summary>
    public static Image BlurredBackground()
    {
        var image = new Image();
        var overlay = new Shape(0, 0, Theme.Popups.OverlayColor);
        foreach (var Object in (ReadOnlySpan<Widget>)[image, overlay])
            Object.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        image.Object.Add<BlurredScreen>().ColorTint = SKColors.White;
        image.Object.Add<Trigger>();
        return image.With(overlay);
    }

    /// <summary>Fills the window and takes every touch that reaches nothing above it.</summary>
    public static Widget TouchBlocker(Action? clicked = null)
    {
        var blocker = new Widget();
        blocker.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        var trigger = blocker.Object.Add<Trigger>();
        if (clicked != null)
            trigger.Clicked.Add(clicked);
        return blocker;
    }

    /// <summary>
    /// The white card of a message, with an icon over its upper edge. It is as high as what it holds.
    /// </summary>
    public static Column PopupCard(string icon, params ReadOnlySpan<Component> children) =>
        PopupCard(PopupIcon(icon), children);

    public static Column PopupCard(Shape icon, params ReadOnlySpan<Component> children) =>
        new Column { Width = Theme.Popups.Width, Gap = Theme.Popups.Gap }
            .Padded(
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingTop,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingBottom
            )
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(children)
            .WithIconOnUpperEdge(icon);

    /// <summary>
    /// The sheet of a large popup, from 1080 wide: a title or tabs at its upper left, and below what it holds, from top
    /// to bottom.
    /// </summary>
    /// <example><code>PopupSheet(1364, 874, Title("Settings"), Row(20, left, right)).Topped(Disc("gear"))</code></example>
    public static Column PopupSheet(
        float width,
        float height,
        Widget header,
        params ReadOnlySpan<Component> children
    ) =>
        new Column { Gap = Theme.ListGap, MainAlign = Align.Start }
            .Padded(
                Theme.Popups.SheetPaddingSide,
                Theme.Popups.SheetPaddingTop,
                Theme.Popups.SheetPaddingSide,
                Theme.Popups.SheetPaddingSide
            )
            .Sized(width, height)
            .WithBackground(
                new(0, 0, SKColors.White, Theme.Popups.SheetRadius) { Shadows = [Theme.Popups.SheetShadow] }
            )
            .With(
                new Row { Height = Theme.Popups.HeaderHeight }
                    .With(header)
                    .AnchoredInParent(Theme.Popups.SheetPaddingSide, Theme.Popups.HeaderTop)
            )
            .With(children);

    /// <summary>
    /// Puts a disc over the middle of a sheet's upper edge. The sheet stands lower for it: both together look centred.
    /// </summary>
    public static T WithPopupIcon<T>(this T sheet, Shape icon)
        where T : Widget
    {
        sheet.Object.Y -= Theme.Popups.SheetOffsetY;
        return sheet.WithIconOnUpperEdge(icon);
    }

    static T WithIconOnUpperEdge<T>(this T card, Shape icon)
        where T : Widget
    {
        var anchors = icon.Object.Add<Anchors>();
        anchors.Left = new(card.Object, 0.5f, (int)-icon.Width / 2);
        anchors.Bottom = new(card.Object, 1, (int)-icon.Height / 2);
        return card.With(icon);
    }

    /// <summary>
    /// What tells at the top of a popup what it is about: an icon, or any widget that fits into
    /// <see cref="Theme.Popups.PopupIconInnerSize"/>, such as a cover.
    /// </summary>
    public static Shape PopupIcon(string icon, Gradient? color = null) =>
        PopupIcon(RoundIcon(icon, color ?? Theme.SecondaryGradient, Theme.Popups.PopupIconInnerSize));

    public static Shape PopupIcon(Widget contents) =>
        new Shape(Theme.Popups.PopupIconSize, Theme.Popups.PopupIconSize, SKColors.White, Shape.Round).With(contents);

    /// <summary>
    /// A row of a list. At its right end stands what it is given, such as a value or a switch; otherwise an arrow. With
    /// <c>Then</c> it can be pressed.
    /// </summary>
    public static ListRow ListRow(
        float width,
        Widget image,
        string title,
        string subtitle = "",
        Component? end = null
    ) => new(width, image, title, subtitle, end);

    /// <summary>The same for something to set or to open: higher, under an icon in a colour of its own.</summary>
    public static ListRow OptionRow(float width, string icon, Gradient color, string title, Component? end = null) =>
        new(width, IconTile(icon, color), title, "", end)
        {
            Height = Theme.Lists.OptionHeight,
            Radius = Theme.Lists.OptionRadius,
            Padding = new(Theme.Lists.OptionPadding, 0, Theme.Lists.OptionPadding, 0),
        };

    /// <summary>An icon on a square plate with round corners.</summary>
    public static Shape IconTile(string icon, Gradient color) =>
        new Shape(Theme.Lists.TileSize, Theme.Lists.TileSize, color, Theme.Lists.TileRadius).With(
            new Icon(icon, Theme.Lists.TileIconSize)
        );

    /// <summary>What a list says when there is nothing to show.</summary>
    public static Column EmptyListMessage(string icon, string key, float size = Theme.Lists.EmptyIconSize) =>
        Column(
            Theme.Gap,
            new Icon(icon, size, Theme.LineColor),
            Text(key.UiLocalize(), color: Theme.SecondaryTextColor)
        );

    /// <summary>Tells at the end of a row that it leads on.</summary>
    public static Icon Arrow() => new("next", Theme.Lists.ListRowIconSize, Theme.Lists.ArrowColor);
}
