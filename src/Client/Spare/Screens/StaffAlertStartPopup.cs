using Orrik.Host;

namespace Velmora;

/// <summary>Asks the player to confirm the start of lessons.</summary>
public sealed class StaffAlertStartPopup : StaffMessage
{
    public static StaffAlertStartPopup Create(Action accepted, int cost, string staffNames)
    {
        var popup = CreateConfirmation<StaffAlertStartPopup>("STAFF_ALERT_START", accepted);
        popup.textColumn.With(CreateNamesLabel(staffNames), CreateGoldTag($"-{cost:N0}"));
        return popup;
    }
}
