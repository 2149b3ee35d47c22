using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StarDeckEditPopup2
{
    const float FactsWidth = 344;
    const float SkillsHeight = 124;

    readonly Label difference = Text("", Theme.Text.Input);
    readonly NormalSkillFrame normalSkill = new(FactsWidth);
    readonly LeaderSkillFrame leaderSkill = new(FactsWidth);
    readonly SpecialSkillFrame specialSkill = new(FactsWidth);
    readonly CostumeSkillFrame costumeSkill = new(FactsWidth);
    readonly ScrollView skills = new() { Size = new(FactsWidth, SkillsHeight) };
    readonly StarPickSheet sheet;

    public StarDeckEditPopup2() =>
        sheet = new(
            ReuseCharacterSlot.SlotType.DeckChange,
            Prepare,
            "DECK_SORT_NOTE".UiLocalize(),
            "ANTEROOM_SORT_LEVEL".UiLocalize(),
            "ANTEROOM_SORT_ELEMENT".UiLocalize(),
            "DECK_SORT_NAME".UiLocalize()
        );

    protected override void Build()
    {
        sheet.Extra.With(
            difference,
            skills.With(Column(Theme.Buttons.IconGap, normalSkill, leaderSkill, specialSkill, costumeSkill))
        );
        sheet.OrderChanged.Add(InitList);
        sheet.Confirm.Clicked.Add(OnClickConfirm);
        sheet.Confirm.Sounding(eSoundList.None);
        sheet.CloseSign.Clicked.Add(Close);
        Dress(sheet);
    }

    void Prepare(ReuseCharacterSlot slot)
    {
        slot.SetClickAction((_, data) => OnClickListSlot(data));
        slot.SetBlackOutClickAction((_, data) => OnBlackOutListSlot(data));
        slot.SetLongClickAction((_, data) => OnLongClickListSlot(data));
    }

    void ShowPicked()
    {
        var item = sheet.Picked is { } picked ? items.GetValueOrDefault(picked.InvenId) : current;
        sheet.Title.Text = "DECK_CHOOSE".UiLocalize(
            StatMapperExtension.NameOf((Data.PropertyType)(Param.NoteType - 1))
        );
        sheet.Show(item?.CharacterData);
        sheet.Confirm.SetEnabled(EnableSelectStar);
        if (item?.CharacterData is not { } star)
            return;
        int note = item.GetNote(Param.NoteType);
        int more = note - (current?.GetNote(Param.NoteType) ?? 0);
        sheet.Notes.UpdateNoteType(Param.NoteType);
        sheet.Notes.UpdateNoteValue(note);
        sheet.Notes.UpdateNoteValueColor(star.GetCostumeNoteBonus() >= 1 ? Theme.Stars.GoodInk : Theme.Ink);
        (difference.Text, difference.Color) =
            more < 0 ? ($"(▼{-more})", Theme.Bad)
            : more > 0 || current == null ? ($"(▲{more})", Theme.Stars.GoodInk)
            : ("(-)", Theme.SoftInk);
        normalSkill.UpdateUI(star);
        leaderSkill.UpdateUI(star);
        specialSkill.UpdateUI(star);
        costumeSkill.UpdateUI(star.CostumeBase);
        skills.ResetPosition();
    }
}
