using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Button that exchanges several tickets for a better one, and shows how many are needed. It stays enabled if the
/// player has too few, so that a click can lead to an explanation.
/// </summary>
public sealed class StaffTicketExchangeButton : VL2ButtonDirection
{
    readonly PaymentComponent cost = new();

    public StaffTicketExchangeButton(float width, Action clicked)
        : base("", Theme.Buttons.Plain, width)
    {
        Contents!.With(cost);
        this.WithSound(eSoundList.SFX_Com_Btn).OnClick(clicked);
    }

    /// <summary>Shows an exchange. Hides the button if there is none.</summary>
    public void UpdateUI(ItemExchangeBase? trade)
    {
        Object.Active = trade != null;
        if (trade == null)
            return;
        Text = trade.Description;
        cost.Show(new(RewardType.RT_ITEM, trade.FromItemId, trade.FromItemCount));
    }
}
