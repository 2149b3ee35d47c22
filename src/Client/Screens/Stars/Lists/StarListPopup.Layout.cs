using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StarListPopup
{
    readonly Mark performance = Pill("map", Theme.Good, "");
    readonly StarPickSheet sheet;

    public StarListPopup() =>
        sheet = new(
            ReuseCharacterSlot.SlotType.WaitingRoom,
            Prepare,
            "ANTEROOM_SORT_CLASS".UiLocalize(),
            "ANTEROOM_SORT_LEVEL".UiLocalize(),
            "ANTEROOM_SORT_TYPE".UiLocalize(),
            "ANTEROOM_SORT_STATUP".UiLocalize(),
            "ANTEROOM_SORT_TOUR".UiLocalize(),
            "ANTEROOM_SORT_ELEMENT".UiLocalize()
        );

    protected override void Build()
    {
        sheet.Extra.With(performance);
        sheet.OrderChanged.Add(OnOrderChanged);
        sheet.Confirm.Clicked.Add(OnClickConfirm);
        sheet.CloseSign.Clicked.Add(Close);
        sheet.FigureTouched.Add(() => ShowDetails(sheet.Picked?.CharacterData));
        Dress(sheet);
    }

    void Prepare(ReuseCharacterSlot slot)
    {
        slot.SetClickAction((_, data) => OnClickSlot(data));
        slot.SetLongClickAction((_, data) => ShowDetails(data?.CharacterData));
    }
}
