using Orrik.Host;

namespace Velmora;

partial class HalvexEventPopup
{
    const float Width = 1680;
    const float Height = HalvexEventBase.Height;
    const float SideWidth = Width - HalvexEventBase.Width;
    const float ListRoom = 22;

    readonly Column list = new Column { Gap = 20 }.Padded(0, ListRoom);
    readonly ScrollView svList = new() { Size = new(SideWidth, Height - 2 * ListRoom) };
    readonly Widget panelRoot = new Widget().Sized(HalvexEventBase.Width, Height);

    protected override void Build() =>
        Dress(
            new Shape(Width, Height, Theme.Missions.Sheet, Theme.Popups.SheetRadius)
            {
                Shadows = [Theme.Popups.SheetShadow],
            }.With(svList.With(list.At(0, 0)).At((SideWidth - Width) / 2, 0), panelRoot.Inside(right: 0))
        );
}
