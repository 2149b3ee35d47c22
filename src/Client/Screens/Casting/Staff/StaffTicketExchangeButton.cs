using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Trades tickets for a better one, and says how many that takes. It also takes clicks while there are too few, and
/// then says so.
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

    /// <summary>Without a trade there is no button.</summary>
    public void UpdateUI(ItemExchangeBase? trade)
    {
        Object.Active = trade != null;
        if (trade == null)
            return;
        Text = trade.Description;
        cost.Show(new(RewardType.RT_ITEM, trade.FromItemId, trade.FromItemCount));
    }
}
