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
        Alignment = Pivot.Center,
        Softness = new(ShadowMargin, 0),
    };
    readonly AnimationPlayer player;
    readonly Row cards = new() { Gap = Theme.Gap };

    public CardCarousel(float height)
    {
        // The origin is at the left edge, so that the cards keep their distance from it when the window is resized.
        Pivot = Pivot.Left;
        Resized += () =>
        {
            view.Size = new(Width, Height);
            view.Panel.RegionCenter = new(Width / 2, 0);
            cards.Padded(
                left: 0,
                top: ShadowMargin,
                right: Theme.Margin - ShadowMargin + WidgetScreen.Inst.SideMargin,
                bottom: ShadowMargin
            );
        };
        // Once all cards fit, forget where they were scrolled to. Otherwise, the row could begin with a part of a card
        // when the window gets smaller again.
        view.SizeChanged.Add(() =>
        {
            if (!view.HasOverflow(Axes.X))
                view.ResetPosition();
        });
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
        view.ResetPosition();
    }
}
