using Orrik.Host;

namespace Velmora;

/// <summary>Cards side by side. It reaches to the right edge of the window, and slides where they don't fit.</summary>
public sealed class Shelf : Widget
{
    /// <summary>So much of the shadow and the ring of a card is to be seen around it.</summary>
    public const float Edge = 24;

    readonly ScrollView view = new() { Axes = Axes.X, Start = Pivot.Left };
    readonly Row cards = new Row { Gap = Theme.Gap }.Padded(Edge, Edge);

    public Shelf(float height)
    {
        (view.Panel.Clipping, view.Panel.Softness) = (Clipping.Soft, new(Edge, 0));
        Resized += () => view.Size = new(Width, Height);
        Height = height + 2 * Edge;
        this.With(view.With(cards));
    }

    public void Add(Component card) => cards.With(card);

    /// <summary>Begins with the first card, once the layout has placed them.</summary>
    public void Reset() => Run(ResetSoon());

    IEnumerator<object?> ResetSoon()
    {
        yield return null;
        view.ResetPosition();
    }
}
