using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StarDeckEditPopup2
{
    const float InfoWidth = 344;
    const float SkillsHeight = 140;

    readonly Label differenceLabel = Text("", Theme.FontSizes.Input);
    readonly NormalSkillFrame normalSkill = new(InfoWidth);
    readonly LeaderSkillFrame leaderSkill = new(InfoWidth);
    readonly SpecialSkillFrame specialSkill = new(InfoWidth);
    readonly CostumeSkillFrame costumeSkill = new(InfoWidth);
    readonly ScrollView skills = new() { Size = new(InfoWidth, SkillsHeight) };
    readonly StarPicker picker;

    public StarDeckEditPopup2() =>
        picker = new(
            ReuseCharacterSlot.SlotType.DeckChange,
            PrepareSlot,
            "DECK_SORT_NOTE".UiLocalize(),
            "ANTEROOM_SORT_LEVEL".UiLocalize(),
            "ANTEROOM_SORT_ELEMENT".UiLocalize(),
            "DECK_SORT_NAME".UiLocalize()
        );

    protected override void Build()
    {
        picker.Extra.With(
            differenceLabel,
            skills.With(Column(Theme.Buttons.IconGap, normalSkill, leaderSkill, specialSkill, costumeSkill))
        );
        picker.SortChanged.Add(InitList);
        picker.Confirm.Clicked.Add(OnClickConfirm);
        picker.Confirm.WithSound(eSoundList.None);
        picker.CloseButton.Clicked.Add(Close);
        SetContent(picker);
    }

    void PrepareSlot(ReuseCharacterSlot slot)
    {
        slot.SetClickAction((_, data) => OnClickListSlot(data));
        slot.SetBlackOutClickAction((_, data) => OnBlackOutListSlot(data));
        slot.SetLongClickAction((_, data) => OnLongClickListSlot(data));
    }

    void ShowSelected()
    {
        var item = picker.Selected is { } selected ? items.GetValueOrDefault(selected.InvenId) : current;
        picker.Title.Text = "DECK_CHOOSE".UiLocalize(StatMapperExtension.GetDisplayName(SlotProperty));
        picker.Show(item?.CharacterData);
        picker.Confirm.SetEnabled(CanConfirm);
        if (item?.CharacterData is not { } star)
            return;
        int note = item.GetNote(Param.NoteType);
        picker.Notes.UpdateNoteType(Param.NoteType);
        picker.Notes.UpdateNoteValue(note);
        picker.Notes.UpdateNoteValueColor(
            star.GetCostumeNoteBonus() >= 1 ? Theme.Stars.GoodTextColor : Theme.TextColor
        );
        ShowDifference(note - (current?.GetNote(Param.NoteType) ?? 0));
        normalSkill.UpdateUI(star);
        leaderSkill.UpdateUI(star);
        specialSkill.UpdateUI(star);
        costumeSkill.UpdateUI(star.CostumeBase);
        skills.ResetPosition();
    }

    /// <summary>Shows by how much the note value of the selected star exceeds that of the current one.</summary>
    void ShowDifference(int value)
    {
        if (value < 0)
        {
            differenceLabel.Text = $"(▼{-value})";
            differenceLabel.Color = Theme.TextColors.Red;
        }
        else if (value > 0 || current == null)
        {
            differenceLabel.Text = $"(▲{value})";
            differenceLabel.Color = Theme.Stars.GoodTextColor;
        }
        else
        {
            differenceLabel.Text = "(-)";
            differenceLabel.Color = Theme.SecondaryTextColor;
        }
    }
}
