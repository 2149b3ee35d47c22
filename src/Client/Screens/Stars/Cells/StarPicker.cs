using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Sheet on which the player selects a star. The list can be sorted; the details of the selected star are on the right.
/// </summary>
public sealed partial class StarPicker : Widget
{
    /// <summary>
    /// Number of stars shown so far. If it has changed while an image was loading, another star is shown now.
    /// </summary>
    int shownStarCount;

    /// <summary>Raised when the player has clicked the image of the selected star.</summary>
    public HandlerList FigureClicked { get; } = new();

    public ReuseCharacterSlotData? Selected { get; private set; }

    /// <summary>Applies the stored sort order, and from then on stores the one that the player selects.</summary>
    /// <param name="order">Stores the index of the sort order.</param>
    public void RestoreSort(UserPrefsWrapInt order)
    {
        int storedIndex = order.Get(0);
        bool isValid = storedIndex >= 0 && storedIndex < SortDropDown.Items.Count;
        SortDropDown.Set(SortDropDown.Items[isValid ? storedIndex : 0], notify: false);
        SortDropDown.Changed.Add(() => order.Set(SortDropDown.Index));
    }

    /// <summary>Shows a list of stars and scrolls to the selected one.</summary>
    public void ShowList(List<ReuseCharacterSlotData> stars, ReuseCharacterSlotData? selected)
    {
        Selected = selected;
        selected?.Check = true;
        List.Show(stars);
        if (selected != null)
            List.Center(stars.IndexOf(selected));
    }

    /// <summary>Selects another star in the list.</summary>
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

    /// <summary>Shows the image and the details of a star, or a hint if it is null.</summary>
    public void Show(CharacterData? star)
    {
        int request = ++shownStarCount;
        figure.Alpha = 0;
        emptyText.Object.Active = star == null;
        details.Object.Active = star != null;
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
