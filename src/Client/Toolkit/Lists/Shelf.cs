using Orrik.Host;

namespace Velmora;

/// <summary>Cards side by side. It reaches to the right edge of the window, and slides where they don't fit.</summary>
public sealed class Shelf : Widget
{
    /// <summary>So much of the shadow and the ring of a card is to be seen around it; at the sides they fade.</summary>
    public const float Edge = 24;

    const string Open = "Open";

    readonly ScrollView view = new() { Axes = Axes.X, Start = Pivot.Left };
    readonly ClipPlayer clips;
    readonly Row cards = new() { Gap = Theme.Gap };

    public Shelf(float height)
    {
        (view.Panel.Clipping, view.Panel.Softness) = (Clipping.Soft, new(Edge, 0));
        Resized += () =>
        {
            view.Size = new(Width, Height);
            cards.Padded(0, Edge, Theme.Margin - Edge + WidgetScreen.Inst.SideRoom, Edge);
        };
        Height = height + 2 * Edge;
        var all = new Widget().With(view.With(cards));
        this.With(all);
        clips = Object.Add<ClipPlayer>();
        clips.Add(new Clip(Open, 0.25).Fade(all, 0, 1, Ease.OutQuad).Slide(all, new(60, 0), default));
    }

    /// <summary>Where they stand when they all fit.</summary>
    public Pivot Start
    {
        set => view.Start = value;
    }

    public void Add(Component card) => cards.With(card);

    /// <summary>Other cards come in. It begins with the first, once the layout has placed them.</summary>
    public void Reset()
    {
        clips.Play(Open);
        Run(ResetSoon());
    }

    IEnumerator<object?> ResetSoon()
    {
        yield return null;
        view.ResetPosition();
    }
}
