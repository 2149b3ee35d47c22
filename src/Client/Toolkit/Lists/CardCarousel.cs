using Orrik.Host;

namespace Velmora;

/// <summary>
/// Row of cards up to the right edge of the window. If all of them fit, they are in the middle; otherwise, the row can
/// be scrolled.
/// </summary>
public sealed class CardCarousel : Widget
{
    /// <summary>
    /// Space around the cards in which their shadows and outlines are visible. At the sides, everything fades out
    /// there.
    /// </summary>
    public const float ShadowMargin = 24;

    const string OpenClip = "Open";

    readonly ScrollView view = new()
    {
        Axes = Axes.X,
        Start = Pivot.Left,
        Softness = new(ShadowMargin, 0),
    };
    readonly AnimationPlayer player;
    readonly Row cards = new() { Gap = Theme.Gap };

    public CardCarousel(float height)
    {
        Resized += () =>
        {
            view.Size = new(Width, Height);
            cards.Padded(
                left: 0,
                top: ShadowMargin,
                right: Theme.Margin - ShadowMargin + WidgetScreen.Inst.SideMargin,
                bottom: ShadowMargin
            );
            // In a window of another size, all cards may fit, or no longer fit.
            if (Object.ActiveInHierarchy)
                Run(PlaceCards(keepPosition: true));
        };
        Height = height + 2 * ShadowMargin;
        var content = new Widget().With(view.With(cards));
        this.With(content);
        player = Object.Add<AnimationPlayer>();
        player.Add(new Clip(OpenClip, 0.25).Fade(content, 0, 1, Ease.OutQuad).Slide(content, new(60, 0), default));
    }

    public void Add(Component card) => cards.With(card);

    /// <summary>Fades the cards in and scrolls to the first one. Call this after replacing the cards.</summary>
    public void Reset()
    {
        player.Play(OpenClip);
        Run(PlaceCards(keepPosition: false));
    }

    /// <summary>
    /// Centers the cards if all of them fit, or else scrolls to the first one. A row that could already be scrolled can
    /// keep its position.
    /// </summary>
    IEnumerator<object?> PlaceCards(bool keepPosition)
    {
        yield return null; // By the next frame, the layout has placed the cards.
        var start = view.HasOverflow(Axes.X) ? Pivot.Left : Pivot.Center;
        if (keepPosition && start == Pivot.Left && view.Start == start)
            yield break;
        view.Start = start;
        view.ResetPosition();
    }
}
