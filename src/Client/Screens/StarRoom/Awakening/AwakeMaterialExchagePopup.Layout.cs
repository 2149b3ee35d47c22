using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

partial class AwakeMaterialExchagePopup
{
    const float CardWidth = 1280;
    const float PanelWidth = CardWidth - 2 * Theme.Popups.PaddingSide;
    const float OfferWidth = (PanelWidth - Theme.Gap) / 2;
    const float PanelHeight = 190;
    const float CountWidth = 120;
    const float StoneSize = 64;
    const float TileWidth = (PanelWidth - 2 * Theme.Gap) / 3;
    const float TileHeight = 100;

    readonly Column stoneRows = Column(Theme.ListGap);
    readonly List<StoneTile> stones = [];
    readonly Label hint = Message("STARROOM_TRADE_HINT".UiLocalize(), ContentWidth);
    readonly Row offerButtons = new() { Gap = Theme.Gap };
    readonly Row countControls = new() { Gap = Theme.Gap };
    readonly (VL2ButtonDirection Button, Offer Offer) lowerOffer = CreateOfferButton();
    readonly (VL2ButtonDirection Button, Offer Offer) upperOffer = CreateOfferButton();
    readonly Offer selectedOffer = new();
    readonly Label countLabel = new()
    {
        Size = Theme.FontSizes.Title,
        Color = Theme.TextColor,
        Width = CountWidth,
    };
    readonly VL2ButtonDirection decreaseButton = RoundButton("minus");
    readonly VL2ButtonDirection increaseButton = RoundButton("plus");
    readonly VL2ButtonDirection maxButton = Button("MAX".UiLocalize());
    readonly VL2ButtonDirection exchangeButton = Button("STARROOM_TRADE".UiLocalize(), ButtonStyles.Primary, 240);

    /// <summary>Shows how many stones a trade takes and gives, and its price in gold.</summary>
    sealed class Offer : Column
    {
        readonly UserItemComponent from = new();
        readonly UserItemComponent to = new();
        readonly Label gold = Text("", Theme.FontSizes.Tab);

        public Offer()
        {
            Gap = 6;
            Row stones = Row(
                12,
                CreateItemRow(from),
                new Icon("next", Theme.Buttons.IconSize, Theme.Pink),
                CreateItemRow(to)
            );
            this.With(stones, Row(8, RoundIcon("G", Theme.Gold, 30), gold));
        }

        /// <summary>Shows a single trade, together with the number of stones that the player has for it.</summary>
        public void ShowWithOwned(StoneTrade trade)
        {
            Show(trade, 1);
            from.CountLabel!.Text = $"{trade.Owned}/{trade.Rule.FromItemCount}";
        }

        /// <summary>Shows the totals of several trades of the same kind.</summary>
        public void Show(StoneTrade trade, int times)
        {
            from.CustomInitialize(IconType.Item, trade.Rule.FromItemId, trade.Rule.FromItemCount * times);
            to.CustomInitialize(IconType.Item, trade.Rule.ToItemId, trade.Rule.ToItemCount * times);
            to.CountLabel!.Color = Theme.TextColor;
            long price = (long)trade.Rule.Cost * times;
            gold.Text = $"{price:N0}";
            gold.Color = price > trade.Gold ? Theme.TextColors.Red : Theme.TextColor;
        }

        static Row CreateItemRow(UserItemComponent item)
        {
            item.Icon = new Image().Sized(StoneSize, StoneSize);
            item.CountLabel = Text("", Theme.FontSizes.Body);
            item.CountLabel.Object.Add<VL2LabelColorSet>();
            return Row(6, item.Icon, item.CountLabel).With(item);
        }
    }

    protected override void Build()
    {
        lowerOffer.Button.OnClick(() => SelectRule(AvailableRules.Lower!));
        upperOffer.Button.OnClick(() => SelectRule(AvailableRules.Upper!));
        decreaseButton.OnClick(() => SetCount(count - 1));
        increaseButton.OnClick(() => SetCount(count + 1));
        maxButton.OnClick(() => SetCount(Math.Max(1, CreateTrade(selectedRule!).MaxCount)));
        exchangeButton.OnClick(OnClickExchange);

        offerButtons.With(lowerOffer.Button, upperOffer.Button);
        countControls.With(decreaseButton, countLabel, increaseButton, maxButton, selectedOffer, exchangeButton);
        var card = PopupCard(
            "retry",
            Title("STARROOM_TRADE_TITLE".UiLocalize()),
            stoneRows,
            new Stack().Sized(PanelWidth, PanelHeight).With(hint, offerButtons, countControls)
        );
        card.Width = CardWidth;
        CloseButton(card).WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(Close);
        SetContent(card);
    }

    /// <summary>The trades of the selected stone for the next smaller and the next larger one.</summary>
    (ItemExchangeBase? Lower, ItemExchangeBase? Upper) AvailableRules
    {
        get
        {
            var stonesOfKind = StonesByKind.FirstOrDefault(kind => kind.Contains(selectedItemId)) ?? [];
            var rules = InitData!.Tables.ItemManager.GetItemExchangeAll(selectedItemId);
            return StoneTrade.FindRules(selectedItemId, stonesOfKind, rules);
        }
    }

    void ShowStones(IReadOnlyList<IReadOnlyList<int>> kinds)
    {
        foreach (var kind in kinds)
        {
            StoneTile[] tiles = [.. kind.Select(CreateTile)];
            stones.AddRange(tiles);
            stoneRows.With(Row(Theme.Gap, tiles));
        }
        Update();

        StoneTile CreateTile(int itemId) =>
            new StoneTile(itemId, TileWidth, TileHeight).OnClick(() => SelectStone(itemId), eSoundList.SFX_Com_Ok);
    }

    /// <summary>
    /// Updates the counts of the stones. Below them, shows the possible trades for the selected stone. Once the player
    /// has selected a trade, shows the controls for its count instead.
    /// </summary>
    void Update()
    {
        foreach (var stone in stones)
        {
            stone.ShowOwned();
            stone.IsSelected = stone.ItemId == selectedItemId;
        }
        hint.Object.Active = selectedItemId == 0;
        offerButtons.Object.Active = selectedItemId != 0 && selectedRule == null;
        countControls.Object.Active = selectedRule != null;
        if (selectedRule != null)
        {
            var trade = CreateTrade(selectedRule);
            selectedOffer.Show(trade, count);
            countLabel.Text = $"{count:N0}";
            bool isPossible = trade.MaxCount >= count;
            decreaseButton.SetEnabled(isPossible);
            increaseButton.SetEnabled(isPossible);
            maxButton.SetEnabled(isPossible);
            exchangeButton.SetEnabled(isPossible);
        }
        else if (selectedItemId != 0)
        {
            var (lowerRule, upperRule) = AvailableRules;
            Show(lowerOffer, lowerRule);
            Show(upperOffer, upperRule);
        }
    }

    /// <summary>Shows a trade in a button, or hides the button if there is no trade.</summary>
    void Show((VL2ButtonDirection Button, Offer Offer) target, ItemExchangeBase? rule)
    {
        target.Button.Object.Active = rule != null;
        if (rule == null)
            return;
        var trade = CreateTrade(rule);
        target.Offer.ShowWithOwned(trade);
        target.Button.SetEnabled(trade.MaxCount >= 1);
    }

    static (VL2ButtonDirection, Offer) CreateOfferButton()
    {
        var offer = new Offer();
        var button = new VL2ButtonDirection("", ButtonStyles.Plain, OfferWidth, PanelHeight - 50)
        {
            Radius = Theme.Buttons.LargeRadius,
        };
        button.Contents!.With(offer);
        return (button, offer);
    }
}
