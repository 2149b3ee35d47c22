using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>An event in the list: its picture, its name, and the badge of what waits in it.</summary>
public sealed class HalvexEventNode : Shape
{
    public const float NodeWidth = 268;
    public const float NodeHeight = 150;
    const float Inwards = 22;
    const float Ring = 6;

    readonly EventPicture image = new();
    readonly Shape ring = new(NodeWidth + 2 * Ring, NodeHeight + 2 * Ring, null, Theme.Cards.Radius + Ring)
    {
        Stroke = new(Ring, Theme.Pink),
        Touchable = false,
    };

    public HalvexEventNode(HXEvent shown, Action<HalvexEventNode> clicked)
        : base(NodeWidth, NodeHeight, Theme.Cool, Theme.Cards.Radius)
    {
        EventId = shown.EventId;
        this.With(
            image.BesideWords(NodeWidth, NodeHeight),
            new Label($"EVENT_NAME_{shown.EventType}".UiLocalize())
            {
                Width = 160,
                Align = TextAlign.Left,
                Overflow = Overflow.GrowDown,
            }.Inside(left: Inwards, top: Inwards - 4),
            ring
        );
        IsChosen = false;
        this.Then(() => clicked(this));
        if (shown.NodeBadge != "")
            this.Ticked(shown.NodeBadge);
        if (shown.ListImage != "")
            image.Show(shown.ListImage);
    }

    public int EventId { get; }
    public bool IsChosen
    {
        set => ring.Object.Active = value;
    }
}
