using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Card for a teacher in a list. It shows the face, grade and subject, and either the duration of a lesson or the
/// selling price.
/// </summary>
public sealed class StaffSlot : SceneHostReuseSlot<StaffSlotData, StaffSlot>
{
    readonly StarCard card = new();

    public StaffSlot()
    {
        Object.Add<Widget>().Sized(Theme.Lists.StarWidth, Theme.Lists.StarHeight);
        Object.With(card);
        Object.Add<Trigger>().Clicked.Add(OnClickCard);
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

    void OnClickCard()
    {
        if (GetData()?.IsBusy == true)
            OnClickOnSchedule();
        else
            OnClick();
    }

    /// <summary>Tells the player that the teacher can't be selected because they are teaching.</summary>
    public void OnClickOnSchedule()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        Toast.Instance.ShowMiddleToast("STAFF_ALREADY_IN_SCHEDULE".UiLocalize());
    }
}
