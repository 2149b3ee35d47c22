using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>An event in the list: its picture, its name, and the badge of what waits in it.</summary>
public sealed class HalvexEventNode : Shape
{
    public const float NodeWidth = 268, NodeHeight = 150;
    const float Inwards = 22, Ring = 6;

    static readonly Gradient shade = new(90, (0, Theme.Night.WithAlpha(0xd0)), (0.85f, Theme.Night.WithAlpha(0)));

    readonly EventPicture image = new() { Width = NodeWidth, Height = NodeHeight, Radius = Theme.Cards.Radius };
    readonly Shape ring = new(NodeWidth + 2 * Ring, NodeHeight + 2 * Ring, null, Theme.Cards.Radius + Ring) { Stroke = new(Ring, Theme.Pink), Touchable = false };

    public HalvexEventNode(HXEvent shown, Action<HalvexEventNode> clicked) : base(NodeWidth, NodeHeight, Theme.Cool, Theme.Cards.Radius)
    {
        EventId = shown.EventId;
        this.With(image, new Shape(NodeWidth, NodeHeight, shade, Theme.Cards.Radius),
            new Label($"EVENT_NAME_{shown.EventType}".UiLocalize()) { Width = 160, Align = TextAlign.Left, Overflow = Overflow.GrowDown }.Inside(left: Inwards, top: Inwards - 4), ring);
        IsChosen = false;
        this.Then(() => clicked(this));
        if (shown.NodeBadge != "") this.Ticked(shown.NodeBadge);
        if (shown.ListImage != "") image.Show(shown.ListImage);
    }

    public int EventId { get; }
    public bool IsChosen { set => ring.Object.Active = value; }
}
