using Orrik.Host;

namespace Velmora;

/// <summary>Cards side by side. It reaches to the right edge of the window, and slides where they don't fit.</summary>
public sealed class CardCarousel : Widget
{
    /// <summary>So much of the shadow and the ring of a card is to be seen around it; at the sides they fade.</summary>
    public const float ShadowMargin = 24;

    const string OpenClip = "Open";

    readonly ScrollView view = new() { Axes = Axes.X, Start = Pivot.Left };
    readonly AnimationPlayer player;
    readonly Row cards = new() { Gap = Theme.Gap };

    public CardCarousel(float height)
    {
        (view.Panel.Clipping, view.Panel.Softness) = (Clipping.Soft, new(ShadowMargin, 0));
        Resized += () =>
        {
            view.Size = new(Width, Height);
            cards.Padded(0, ShadowMargin, Theme.Margin - ShadowMargin + WidgetScreen.Inst.SideMargin, ShadowMargin);
        };
        Height = height + 2 * ShadowMargin;
        var content = new Widget().With(view.With(cards));
        this.With(content);
        player = Object.Add<AnimationPlayer>();
        player.Add(new Clip(OpenClip, 0.25).Fade(content, 0, 1, Ease.OutQuad).Slide(content, new(60, 0), default));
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
        player.Play(OpenClip);
        Run(ScrollToStart());
    }

    IEnumerator<object?> ScrollToStart()
    {
        yield return null;
        view.ResetPosition();
    }
}
