using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A member of the staff in a list: her face, her class, what she teaches, and how long or for how much.
/// </summary>
public sealed class StaffSlot : SceneHostReuseSlot<StaffSlotData, StaffSlot>
{
    readonly StarCard card = new();

    public StaffSlot()
    {
        Object.Add<Widget>().Sized(Theme.Lists.StarWidth, Theme.Lists.StarHeight);
        Object.With(card);
        Object.Add<Trigger>().Clicked.Add(() => (GetData()?.IsBusy == true ? (Action)OnClickOnSchedule : OnClick)());
    }

    public static StaffSlot CreateInstance() => new();

    public override void OnSetData(StaffSlotData? data)
    {
        card.Object.Active = data != null;
        if (data == null)
            return;
        card.Show(data.StaffData.StaffBase);
        if (data.ShowSellCost)
            card.Caption = $"{data.StaffData.StaffBase.SellCost:N0}";
        card.State = data.Check ? StarState.Selected : StarState.Normal;
        card.Overlay = data.IsBusy ? CardOverlay.Away : CardOverlay.None;
    }

    /// <summary>Who teaches can't be picked; the player is told why.</summary>
    public void OnClickOnSchedule()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        Toast.Instance.ShowMiddleToast("STAFF_ALREADY_IN_SCHEDULE".UiLocalize());
    }
}
