using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Top bars, backgrounds, popups and rows: the large parts of a screen.
partial class Layout
{
    /// <summary>Creates the bar at the top of a screen, with a back button and the title of the screen.</summary>
    /// <param name="pills">Widgets at the right end, usually the currencies of the player.</param>
    public static Row TopBar(VL2ButtonDirection back, string title, params ReadOnlySpan<Component> pills) =>
        TopBar(back, Title(title, SKColors.White), pills);

    /// <summary>Creates a top bar whose title can be changed later.</summary>
    /// <param name="pills">Widgets at the right end, usually the currencies of the player.</param>
    public static Row TopBar(VL2ButtonDirection back, Label title, params ReadOnlySpan<Component> pills) =>
        TopBar(Row(Theme.TopBarGap + 6, back, title), pills);

    /// <summary>Creates a top bar with any widget at its left end. The bar is as wide as the window.</summary>
    /// <param name="pills">Widgets at the right end, usually the currencies of the player.</param>
    public static Row TopBar(Widget start, params ReadOnlySpan<Component> pills) =>
        Row(Theme.TopBarGap, start, Row(Theme.TopBarGap, pills))
            .Spread(Screen.Width - 2 * Theme.Margin)
            .Sized(Screen.Width - 2 * Theme.Margin, Theme.TopBarHeight)
            .Anchored(left: Theme.Margin, top: Theme.TopBarTop, right: Theme.Margin);

    /// <summary>Creates a background that covers the window. The image appears as soon as it has been loaded.</summary>
    /// <param name="name">Path below "Textures", such as "Scene/room".</param>
    public static Image SceneBackground(string name)
    {
        var image = new Image().CoveringWindow();
        OnDemandTextureLoader.Instance.LoadTexture($"Textures/{name}", image);
        return image;
    }

    /// <summary>
    /// Creates the background of a popup: a blurred and darkened image of what the screen showed before. It blocks
    /// touches to everything behind the popup.
    /// </summary>
    public static Image BlurredBackground()
    {
        var image = new Image();
        var overlay = new Shape(0, 0, Theme.Popups.OverlayColor);
        image.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        overlay.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        image.Object.Add<BlurredScreen>().ColorTint = SKColors.White;
        image.Object.Add<Trigger>();
        return image.With(overlay);
    }

    /// <summary>
    /// Creates an invisible widget that covers the window and blocks touches to everything behind it.
    /// </summary>
    /// <param name="clicked">Called when the player clicks the widget.</param>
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
    /// Creates the white card of a message, with an icon over its upper edge. Its height follows from its children.
    /// </summary>
    public static Column PopupCard(string icon, params ReadOnlySpan<Component> children) =>
        PopupCard(PopupIcon(icon), children);

    /// <summary>
    /// Creates the white card of a message, with the result of a <c>PopupIcon</c> method over its upper edge.
    /// </summary>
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

    /// <summary>Creates the white sheet of a large popup. The children are placed below each other.</summary>
    /// <example>
    /// <code>PopupSheet(1364, 874, Title("Settings"), Row(20, left, right)).WithPopupIcon(PopupIcon("gear"))</code>
    /// </example>
    /// <param name="header">Title or tabs in the upper left corner.</param>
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
                    .AnchoredInParent(left: Theme.Popups.SheetPaddingSide, top: Theme.Popups.HeaderTop)
            )
            .With(children);

    /// <summary>
    /// Puts a round icon over the center of the upper edge of a sheet. The sheet is moved down a little, so that both
    /// together look centered.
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

    /// <summary>Creates the round icon over the upper edge of a popup, which shows what the popup is about.</summary>
    public static Shape PopupIcon(string icon, Gradient? color = null) =>
        PopupIcon(RoundIcon(icon, color ?? Theme.SecondaryGradient, Theme.Popups.PopupIconInnerSize));

    /// <summary>
    /// Creates the round icon of a popup from any widget that fits into <see cref="Theme.Popups.PopupIconInnerSize"/>,
    /// such as an album cover.
    /// </summary>
    public static Shape PopupIcon(Widget contents) =>
        new Shape(Theme.Popups.PopupIconSize, Theme.Popups.PopupIconSize, SKColors.White, Shape.Round).With(contents);

    /// <summary>Creates a row of a list. Call <c>OnClick</c> to make it clickable.</summary>
    /// <param name="subtitle">Smaller text below the title.</param>
    /// <param name="end">Widget at the right end, such as a value or a switch. By default, an arrow.</param>
    public static ListRow ListRow(
        float width,
        Widget image,
        string title,
        string subtitle = "",
        Component? end = null
    ) => new(width, image, title, subtitle, end);

    /// <summary>
    /// Creates a row for a setting or an entry of a menu. It is taller than other rows and has an icon on a colored
    /// tile.
    /// </summary>
    /// <param name="end">Widget at the right end, such as a value or a switch. By default, an arrow.</param>
    public static ListRow OptionRow(float width, string icon, Gradient color, string title, Component? end = null) =>
        new(width, IconTile(icon, color), title, "", end)
        {
            Height = Theme.Lists.OptionHeight,
            Radius = Theme.Lists.OptionRadius,
            Padding = new(Theme.Lists.OptionPadding, 0, Theme.Lists.OptionPadding, 0),
        };

    /// <summary>Creates an icon on a square tile with rounded corners.</summary>
    public static Shape IconTile(string icon, Gradient color) =>
        new Shape(Theme.Lists.TileSize, Theme.Lists.TileSize, color, Theme.Lists.TileRadius).With(
            new Icon(icon, Theme.Lists.TileIconSize)
        );

    /// <summary>Creates the message that a list shows while it has no rows.</summary>
    /// <param name="key">Key of the text in the string tables.</param>
    public static Column EmptyListMessage(string icon, string key, float size = Theme.Lists.EmptyIconSize) =>
        Column(
            Theme.Gap,
            new Icon(icon, size, Theme.LineColor),
            Text(key.UiLocalize(), color: Theme.SecondaryTextColor)
        );

    /// <summary>Creates the arrow at the end of a row that opens something.</summary>
    public static Icon Arrow() => new("next", Theme.Lists.ListRowIconSize, Theme.Lists.ArrowColor);
}
