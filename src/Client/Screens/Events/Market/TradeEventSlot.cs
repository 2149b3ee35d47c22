using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A trade of the market: its price, its reward, and how often it was used if it is limited. The arrow button performs
/// the trade.
/// </summary>
public sealed class TradeEventSlot : Row
{
    const float SlotWidth = 388;
    const float SlotHeight = 112;
    const float RewardSize = 92;
    const float ArrowWidth = 96;
    const float CountGap = 14;
    const float ArrowHeight = 52;

    readonly RewardRow sorceSlot = new(RewardSize) { TileFill = SkiaSharp.SKColors.White };
    readonly RewardRow targetSlot = new(RewardSize) { TileFill = SkiaSharp.SKColors.White };
    readonly VL2ButtonDirection btnExchage = new("", ButtonStyles.Primary, ArrowWidth, ArrowHeight, "next")
    {
        BlockClickTriggerWhenDisabled = false,
    };
    readonly Label exchageCount = Text("", Theme.FontSizes.Chip);

    TradeList shownTrade = null!;

    public TradeEventSlot(Action<TradeList> exchange)
    {
        Gap = 22;
        this.Sized(SlotWidth, SlotHeight)
            .WithBackground(new(0, 0, Theme.Missions.SheetColor, Theme.Cards.BoxRadius))
            .With(sorceSlot, Column(CountGap, btnExchage.WithSound(eSoundList.SFX_Com_Ok), exchageCount), targetSlot);
        btnExchage.OnClick(() => exchange(shownTrade));
    }

    /// <summary>
    /// Shows a trade. If the player has too few coins, the button looks disabled but still reacts, so that a message
    /// can explain it. If the trade is no longer possible or useful, the button is locked.
    /// </summary>
    public void Show(TradeList trade, HXEvent tradeEvent)
    {
        shownTrade = trade;
        bool isLimited = trade.limitCount > 0;
        bool isEnough = new Price(trade.FromItem.Type, trade.FromItem.Id, trade.FromItem.Value).IsEnough;
        sorceSlot.Show([trade.FromItem]);
        targetSlot.Show([trade.ToItem]);
        sorceSlot.Alpha = isEnough ? 1 : 0.5f;
        exchageCount.Object.Active = isLimited;
        exchageCount.Text = $"{trade.UserCount}/{trade.limitCount}";
        bool canTrade = isLimited
            ? trade.UserCount < trade.limitCount
            : tradeEvent.IsExchangeableItems(trade.FromItem.Id);
        exchageCount.Color = canTrade && isEnough ? Theme.TextColor : Theme.SecondaryTextColor;
        if (canTrade)
            btnExchage.SetEnabled(isEnough);
        else
            btnExchage.SetLock();
    }
}
