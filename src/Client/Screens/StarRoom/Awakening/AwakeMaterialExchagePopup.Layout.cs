using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class AwakeMaterialExchagePopup
{
    const float CardWidth = 1280;
    const float PanelWidth = CardWidth - 2 * Theme.Popups.PaddingSide;
    const float WayWidth = (PanelWidth - Theme.Gap) / 2;
    const float PanelHeight = 190;
    const float CountWidth = 120;
    const float StoneSize = 52;

    readonly Column rows = Column(Theme.ListGap);
    readonly List<StoneTile> stones = [];
    readonly Label hint = Message("STARROOM_TRADE_HINT".UiLocalize(), InnerWidth);
    readonly Row ways = new() { Gap = Theme.Gap };
    readonly Row counting = new() { Gap = Theme.Gap };
    readonly (VL2ButtonDirection Button, Offer Offer) lower = Way();
    readonly (VL2ButtonDirection Button, Offer Offer) upper = Way();
    readonly Offer chosen = new();
    readonly Label countLabel = new()
    {
        Size = Theme.Text.Title,
        Color = Theme.Ink,
        Width = CountWidth,
    };
    readonly VL2ButtonDirection decreaseButton = RoundButton("minus");
    readonly VL2ButtonDirection increaseButton = RoundButton("plus");
    readonly VL2ButtonDirection maxButton = Button("MAX".UiLocalize());
    readonly VL2ButtonDirection exchangeButton = Button("STARROOM_TRADE".UiLocalize(), Look.Go, 240);

    /// <summary>So many of one stone for so many of another, and for gold.</summary>
    sealed class Offer : Column
    {
        readonly UserItemComponent from = new();
        readonly UserItemComponent to = new();
        readonly Label gold = Text("", Theme.Text.Tab);

        public Offer()
        {
            Gap = 6;
            Row stones = Row(12, Dress(from), new Icon("next", Theme.Buttons.Icon, Theme.Pink), Dress(to));
            this.With(stones, Row(8, Dot("G", Theme.Gold, 30), gold));
        }

        /// <summary>While the player only chooses the way, she also reads how many stones she has.</summary>
        public void ShowWay(StoneTrade trade)
        {
            Show(trade, 1);
            from.CountLabel!.Text = $"{trade.Owned}/{trade.Rule.FromItemCount}";
        }

        public void Show(StoneTrade trade, int times)
        {
            from.CustomInitialize(IconType.Item, trade.Rule.FromItemId, trade.Rule.FromItemCount * times);
            to.CustomInitialize(IconType.Item, trade.Rule.ToItemId, trade.Rule.ToItemCount * times);
            to.CountLabel!.Color = Theme.Ink;
            (gold.Text, gold.Color) = (
                $"{(long)trade.Rule.Cost * times:N0}",
                (long)trade.Rule.Cost * times > trade.Gold ? Theme.Bad : Theme.Ink
            );
        }

        static Row Dress(UserItemComponent item)
        {
            (item.Icon, item.CountLabel) = (new Image().Sized(StoneSize, StoneSize), Text("", Theme.Text.Body));
            item.CountLabel.Object.Add<VL2LabelColorSet>();
            return Row(6, item.Icon, item.CountLabel).With(item);
        }
    }

    protected override void Build()
    {
        lower.Button.Then(() => SelectWay(WaysNow.Lower!));
        upper.Button.Then(() => SelectWay(WaysNow.Upper!));
        decreaseButton.Then(() => Change(count - 1));
        increaseButton.Then(() => Change(count + 1));
        maxButton.Then(() => Change(Math.Max(1, Trade(chosenWay!).Most)));
        exchangeButton.Then(OnClickExchange);

        ways.With(lower.Button, upper.Button);
        counting.With(decreaseButton, countLabel, increaseButton, maxButton, chosen, exchangeButton);
        var card = PopupCard(
            "retry",
            Title("STARROOM_TRADE_TITLE".UiLocalize()),
            rows,
            new Stack().Sized(PanelWidth, PanelHeight).With(hint, ways, counting)
        );
        card.Width = CardWidth;
        CloseButton(card).Sounding(eSoundList.SFX_Com_Btn_Back).Then(Close);
        Dress(card);
    }

    (ItemExchangeBase? Lower, ItemExchangeBase? Upper) WaysNow =>
        StoneTrade.WaysFrom(
            selectedItemId,
            Stones.FirstOrDefault(kind => kind.Contains(selectedItemId)) ?? [],
            InitData!.Tables.ItemManager.GetItemExchangeAll(selectedItemId)
        );

    void ShowStones(IReadOnlyList<IReadOnlyList<int>> kinds)
    {
        foreach (var kind in kinds)
        {
            StoneTile[] tiles =
            [
                .. kind.Select(stone => new StoneTile(stone).Then(() => SelectStone(stone), eSoundList.SFX_Com_Ok)),
            ];
            stones.AddRange(tiles);
            rows.With(Row(Theme.Gap, tiles));
        }
        Update();
    }

    /// <summary>
    /// Shows the stones that there are, and below them the ways to trade the chosen one, or how many shall go the
    /// chosen way.
    /// </summary>
    void Update()
    {
        foreach (var stone in stones)
        {
            stone.ShowOwned();
            stone.IsChosen = stone.ItemId == selectedItemId;
        }
        hint.Object.Active = selectedItemId == 0;
        ways.Object.Active = selectedItemId != 0 && chosenWay == null;
        counting.Object.Active = chosenWay != null;
        if (chosenWay is { } way)
        {
            var trade = Trade(way);
            chosen.Show(trade, count);
            countLabel.Text = $"{count:N0}";
            foreach (
                var button in (ReadOnlySpan<VL2ButtonDirection>)
                    [decreaseButton, increaseButton, maxButton, exchangeButton]
            )
                button.SetEnabled(trade.Most >= count);
        }
        else if (selectedItemId != 0)
        {
            var (down, up) = WaysNow;
            Show(lower, down);
            Show(upper, up);
        }
    }

    void Show((VL2ButtonDirection Button, Offer Offer) way, ItemExchangeBase? rule)
    {
        way.Button.Object.Active = rule != null;
        if (rule == null)
            return;
        way.Offer.ShowWay(Trade(rule));
        way.Button.SetEnabled(Trade(rule).Most >= 1);
    }

    static (VL2ButtonDirection, Offer) Way()
    {
        var offer = new Offer();
        var button = new VL2ButtonDirection("", Look.Plain, WayWidth, PanelHeight - 50)
        {
            Radius = Theme.Buttons.LargeRadius,
        };
        button.Contents!.With(offer);
        return (button, offer);
    }
}
