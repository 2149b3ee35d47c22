using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// The large parts of a screen.
partial class Layout
{
    /// <summary>Over every screen but the first: the way back, where the player is, and at the right what she owns.</summary>
    public static Row TopBar(VL2ButtonDirection back, string title, params ReadOnlySpan<Component> pills)
    {
        const float width = Screen.Width - 2 * Theme.Margin, middle = Screen.Height / 2f - Theme.TopBarTop - Theme.TopBarHeight / 2;
        return Row(Theme.TopBarGap, Row(Theme.TopBarGap + 6, back, Title(title, SKColors.White)), Row(Theme.TopBarGap, pills))
            .Spread(width).Sized(width, Theme.TopBarHeight).At(0, middle);
    }

    /// <summary>What lies behind a popup: the screen as it was, blurred, under a veil of night. It lets no touch through.</summary>
    public static Image Backdrop()
    {
        var picture = new Image();
        var veil = new Shape(0, 0, Theme.Popups.Veil);
        foreach (var layer in (ReadOnlySpan<Widget>)[picture, veil]) layer.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        picture.Object.Add<BlurredScreen>().ColorTint = SKColors.White;
        picture.Object.Add<Trigger>();
        return picture.With(veil);
    }

    /// <summary>The white card of a message, with an icon over its upper edge. It is as high as what it holds.</summary>
    public static Column PopupCard(string icon, params ReadOnlySpan<Component> children)
    {
        var card = new Column { Width = Theme.Popups.Width, Gap = Theme.Popups.Gap }
            .Padded(Theme.Popups.PaddingSide, Theme.Popups.PaddingTop, Theme.Popups.PaddingSide, Theme.Popups.PaddingBottom)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] }).With(children);
        var disc = new Shape(Theme.Popups.Disc, Theme.Popups.Disc, SKColors.White, Shape.Round).With(Dot(icon, Theme.Cool, Theme.Popups.Disc - 2 * Theme.Popups.DiscRing));
        var edge = disc.Object.Add<Anchors>();
        edge.Left = new(card.Object, 0.5f, (int)-Theme.Popups.Disc / 2);
        edge.Bottom = new(card.Object, 1, (int)-Theme.Popups.Disc / 2);
        return card.With(disc);
    }

    public static ListLine ListRow(float width, Widget picture, string title, string words = "") => new(width, picture, title, words);

    /// <summary>Where a thing stands whose upper left corner lies at this place of the field, from its upper left corner.</summary>
    public static T From<T>(this T widget, float left, float top) where T : Widget
    {
        widget.Pivot = Pivot.TopLeft;
        return widget.At(left - Screen.Width / 2f, Screen.Height / 2f - top);
    }
}
