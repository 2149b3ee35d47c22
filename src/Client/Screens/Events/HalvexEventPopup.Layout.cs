using Orrik.Host;

namespace Velmora;

partial class HalvexEventPopup
{
    const float Width = 1680;
    const float Height = HalvexEventBase.Height;
    const float ListWidth = Width - HalvexEventBase.Width;
    const float ListPadding = 22;

    /// <summary>
    /// How far the background of the list reaches below the page, so that no dark line appears between them.
    /// </summary>
    const float ListOverlap = 8;

    readonly Column list = new() { Gap = 20 };
    readonly ScrollView svList = new()
    {
        Size = new(ListWidth, Height - 2 * ListPadding),
        Softness = new(0, ListPadding),
    };
    readonly Widget panelRoot = new Widget().Sized(HalvexEventBase.Width, Height);

    protected override void Build() =>
        SetContent(
            new Shape(Width, Height, Theme.Night, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            }.With(
                new Shape(ListWidth + ListOverlap, Height, Theme.Missions.SheetColor, Theme.Popups.SheetRadius)
                {
                    RoundedCorners = Corners.TopLeft | Corners.BottomLeft,
                }.AnchoredInParent(left: 0),
                svList.With(list.At(0, 0)).At((ListWidth - Width) / 2, 0),
                panelRoot.AnchoredInParent(right: 0)
            )
        );
}
