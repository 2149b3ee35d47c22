using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A sheet on which the player picks a star: all of them in an order of her choice, and at the right the one she has
/// picked.
/// </summary>
public sealed partial class StarPicker : Widget
{
    int shownStarCount; // counts the picks: the picture of an earlier one may still be on its way

    /// <summary>The picked star was touched: there is more to know of her.</summary>
    public HandlerList FigureClicked { get; } = new();

    public ReuseCharacterSlotData? Selected { get; private set; }

    /// <summary>Begins in the order that was chosen last, and remembers the next choice.</summary>
    public void RestoreSort(UserPrefsWrapInt order)
    {
        int storedIndex = order.Get(0);
        SortDropDown.Set(
            SortDropDown.Items[storedIndex >= 0 && storedIndex < SortDropDown.Items.Count ? storedIndex : 0],
            notify: false
        );
        SortDropDown.Changed.Add(() => order.Set(SortDropDown.Index));
    }

    /// <summary>Lists these stars, with the picked one in the middle.</summary>
    public void ShowList(List<ReuseCharacterSlotData> stars, ReuseCharacterSlotData? selected)
    {
        Selected = selected;
        selected?.Check = true;
        List.Show(stars);
        if (selected != null)
            List.Center(stars.IndexOf(selected));
    }

    /// <summary>Marks this star in place of the one before.</summary>
    public void Select(ReuseCharacterSlotData star)
    {
        var previous = Selected;
        Selected = star;
        previous?.Check = false;
        star.Check = true;
        if (previous != null)
            List.Update(previous.Index);
        List.Update(star.Index);
    }

    /// <summary>Shows her whole; null for nobody yet.</summary>
    public void Show(CharacterData? star)
    {
        int request = ++shownStarCount;
        figure.Alpha = 0;
        (emptyText.Object.Active, details.Object.Active) = (star == null, star != null);
        if (star?.CharacterBase is not { } row)
            return;
        CharacterDataExtension.ApplyFullImage(
            figure,
            star,
            () =>
            {
                if (request == shownStarCount)
                    fade.PlayFromStart();
            }
        );
        light.Fill = row.Element.GetColor();
        name.ApplyName(star);
        element.UpdateUI(row);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        level.ApplyLevelOrMax(star);
        Notes.UpdateUI(star);
    }
}
