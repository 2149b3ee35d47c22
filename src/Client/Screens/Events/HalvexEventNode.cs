using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>An event in the list, with its image, its name and a badge if there is something to claim.</summary>
public sealed class HalvexEventNode : Shape
{
    public const float NodeWidth = 268;
    public const float NodeHeight = 150;
    const float Padding = 22;
    const float BorderWidth = 6;
    const float TextWidth = 144;
    const float ImageStart = 0.5f;

    readonly EventImage image = new();
    readonly Shape selectionBorder = new(
        NodeWidth + 2 * BorderWidth,
        NodeHeight + 2 * BorderWidth,
        null,
        Theme.Cards.Radius + BorderWidth
    )
    {
        Stroke = new(BorderWidth, Theme.Pink),
        IsTouchable = false,
    };

    public HalvexEventNode(HXEvent shownEvent, Action<HalvexEventNode> clicked)
        : base(NodeWidth, NodeHeight, Theme.SecondaryGradient, Theme.Cards.Radius)
    {
        EventId = shownEvent.EventId;
        this.With(
            image.FadedToLeft(NodeWidth, NodeHeight, ImageStart),
            new Label($"EVENT_NAME_{shownEvent.EventType}".UiLocalize())
            {
                Width = TextWidth,
                Align = TextAlign.Left,
                Overflow = Overflow.GrowVertically,
            }.AnchoredInParent(left: Padding, top: Padding - 4),
            selectionBorder
        );
        IsSelected = false;
        this.OnClick(() => clicked(this));
        if (shownEvent.EventTickerName != "")
            this.WithTickerBadge(shownEvent.EventTickerName);
        if (shownEvent.ListImage != "")
            image.Show(shownEvent.ListImage);
    }

    public int EventId { get; }
    public bool IsSelected
    {
        set => selectionBorder.Object.Active = value;
    }
}
