using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Button for one or ten castings, with their price. It stays enabled if the player can't pay: a click then leads to a
/// message that says where to get more.
/// </summary>
public sealed class CastingButton(int count, float width, string caption = "")
    : BuyButton(width, caption: caption == "" ? "CASTING_COUNT".UiLocalize(count) : caption)
{
    /// <summary>
    /// Shows the price of a casting. Hides the button if it is for ten castings and this one can't be done ten times at
    /// once.
    /// </summary>
    public void UpdateUI(GachaData casting)
    {
        Object.Active = count == 1 || casting.GachaBase.IsGacha10;
        if (casting.GachaBase.Cost is [var cost, ..])
            Payment.Show(Price.Create(cost, casting.GachaBase.GetGachaMainCostValue(count)));
    }
}
