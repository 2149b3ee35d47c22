using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Casts one or ten, and says what that costs. It takes clicks also when the player has too little: then she learns
/// where there is more.
/// </summary>
public sealed class CastingButton(int count, float width, string caption = "")
    : BuyButton(width, caption: caption == "" ? "CASTING_COUNT".UiLocalize(count) : caption)
{
    /// <summary>Hidden where nobody casts so many at once.</summary>
    public void UpdateUI(GachaData casting)
    {
        Object.Active = count == 1 || casting.GachaBase.IsGacha10;
        if (casting.GachaBase.Cost is [var cost, ..])
            Payment.Show(Price.Create(cost, casting.GachaBase.GetGachaMainCostValue(count)));
    }
}
