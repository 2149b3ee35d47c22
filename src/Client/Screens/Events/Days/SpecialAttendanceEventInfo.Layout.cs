using Orrik.Host;

namespace Velmora;

partial class SpecialAttendanceEventInfo
{
    readonly Column GridMission = new Column { Gap = Theme.ListGap }.Padded(0, 8);
    readonly ScrollView SvMission = new()
    {
        Size = new(BodyWidth + 2 * Theme.ListGap, BodyHeight + 2 * Theme.ListGap),
        Softness = new(0, Theme.ListGap),
    };

    protected override void Build()
    {
        base.Build();
        Object.With(SvMission.With(GridMission).At(0, -BodyOffset));
    }
}
