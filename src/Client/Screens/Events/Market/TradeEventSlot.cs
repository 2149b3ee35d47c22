using Orrik.Host;

namespace Velmora;

/// <summary>A trade: what is given, what comes for it, and how often that can be done. Its arrow does it.</summary>
public sealed class TradeEventSlot : Row
{
    const float SlotWidth = 388;
    const float SlotHeight = 112;
    const float GiftSize = 92;
    const float ArrowWidth = 96;
    const float ArrowHeight = 60;

    readonly GiftLine sorceSlot = new(GiftSize) { Plate = SkiaSharp.SKColors.White };
    readonly GiftLine targetSlot = new(GiftSize) { Plate = SkiaSharp.SKColors.White };
    readonly VL2ButtonDirection btnExchage = new("", Look.Go, ArrowWidth, ArrowHeight, "next")
    {
        BlockClickTriggerWhenDisabled = false,
    };
    readonly Label exchageCount = Text("", Theme.Text.Chip);

    TradeList shown = null!;

    public TradeEventSlot(Action<TradeList> exchange)
    {
        Gap = 22;
        this.Sized(SlotWidth, SlotHeight)
            .On(new(0, 0, Theme.Missions.Sheet, Theme.Cards.BoxRadius))
            .With(sorceSlot, Column(12, btnExchage.Sounding(eSoundList.SFX_Com_Ok), exchageCount), targetSlot);
        btnExchage.Then(() => exchange(shown));
    }

    /// <summary>Too few coins are told when the arrow is pressed; what was done often enough has no arrow.</summary>
    public void Show(TradeList trade, HXEvent market)
    {
        shown = trade;
        bool isLimited = trade.limitCount > 0;
        bool isEnough = new Price(trade.FromItem.Type, trade.FromItem.Id, trade.FromItem.Value).IsEnough;
        sorceSlot.Show([trade.FromItem]);
        targetSlot.Show([trade.ToItem]);
        sorceSlot.Alpha = isEnough ? 1 : 0.5f;
        exchageCount.Object.Active = isLimited;
        exchageCount.Text = $"{trade.UserCount}/{trade.limitCount}";
        bool canBeDone = isLimited ? trade.UserCount < trade.limitCount : market.IsExchangeableItems(trade.FromItem.Id);
        exchageCount.Color = canBeDone && isEnough ? Theme.Ink : Theme.SoftInk;
        if (canBeDone)
            btnExchage.SetEnabled(isEnough);
        else
            btnExchage.SetLock();
    }
}
