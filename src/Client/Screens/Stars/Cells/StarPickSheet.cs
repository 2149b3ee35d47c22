using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A sheet on which the player picks a star: all of them in an order of her choice, and at the right the one she has
/// picked.
/// </summary>
public sealed partial class StarPickSheet : Widget
{
    int shown; // counts the picks: the picture of an earlier one may still be on its way

    /// <summary>The picked star was touched: there is more to know of her.</summary>
    public HandlerList FigureTouched { get; } = new();

    public ReuseCharacterSlotData? Picked { get; private set; }

    /// <summary>Begins in the order that was chosen last, and remembers the next choice.</summary>
    public void Remember(UserPrefsWrapInt order)
    {
        int last = order.Get(0);
        Orders.Set(Orders.Items[last >= 0 && last < Orders.Items.Count ? last : 0], tell: false);
        Orders.Changed.Add(() => order.Set(Orders.Index));
    }

    /// <summary>Lists these stars, with the picked one in the middle.</summary>
    public void ShowList(List<ReuseCharacterSlotData> stars, ReuseCharacterSlotData? picked)
    {
        Picked = picked;
        picked?.Check = true;
        List.Show(stars);
        if (picked != null)
            List.Center(stars.IndexOf(picked));
    }

    /// <summary>Marks this star in place of the one before.</summary>
    public void Pick(ReuseCharacterSlotData star)
    {
        var before = Picked;
        Picked = star;
        before?.Check = false;
        star.Check = true;
        if (before != null)
            List.Update(before.Index);
        List.Update(star.Index);
    }

    /// <summary>Shows her whole; null for nobody yet.</summary>
    public void Show(CharacterData? star)
    {
        int request = ++shown;
        figure.Alpha = 0;
        (nobody.Object.Active, facts.Object.Active) = (star == null, star != null);
        if (star?.CharacterBase is not { } row)
            return;
        CharacterDataExtension.ApplyFullImage(
            figure,
            star,
            () =>
            {
                if (request == shown)
                    fade.FromBeginning();
            }
        );
        light.Fill = row.Element.Color();
        name.ApplyName(star);
        element.UpdateUI(row);
        grade.Set(star.UserCharacter.Grade, star.UserCharacter.IsAwaken);
        level.ApplyLevelOrMax(star);
        Notes.UpdateUI(star);
    }
}
