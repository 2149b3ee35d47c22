using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StarListPopup
{
    readonly IconLabel performance = Pill("map", Theme.SuccessColor, "");
    readonly StarPicker sheet;

    public StarListPopup() =>
        sheet = new(
            ReuseCharacterSlot.SlotType.WaitingRoom,
            PrepareSlot,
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
        sheet.SortChanged.Add(OnOrderChanged);
        sheet.Confirm.Clicked.Add(OnClickConfirm);
        sheet.CloseButton.Clicked.Add(Close);
        sheet.FigureClicked.Add(() => ShowDetails(sheet.Selected?.CharacterData));
        SetContent(sheet);
    }

    void PrepareSlot(ReuseCharacterSlot slot)
    {
        slot.SetClickAction((_, data) => OnClickSlot(data));
        slot.SetLongClickAction((_, data) => ShowDetails(data?.CharacterData));
    }
}
