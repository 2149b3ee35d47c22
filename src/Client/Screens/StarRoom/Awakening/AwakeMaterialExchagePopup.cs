using Velmora.Data;

namespace Velmora;

/// <summary>
/// Trades the stones for awakening: several small ones for a larger one, or a large one for smaller ones.
/// </summary>
[LoadingBlockDefinition(typeof(AwakeMaterialExchageLoadingBlock))]
public sealed partial class AwakeMaterialExchagePopup : DataPopup
{
    int selectedItemId;
    int count = 1;

    /// <summary>The way that the player has chosen; null while she chooses.</summary>
    ItemExchangeBase? chosenWay;

    /// <summary>The stones of each kind, from the smallest on.</summary>
    IReadOnlyList<IReadOnlyList<int>> Stones =>
        [
            .. InitData!
                .Player.AwakeningManager.LoadAwakeItemInventory()
                .Select(static item => item.ItemBase!)
                .GroupBy(static item => item.SubType)
                .Select(static kind =>
                    (IReadOnlyList<int>)[.. kind.OrderBy(static item => item.Value).Select(static item => item.Id)]
                ),
        ];

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ShowStones(Stones);
    }

    protected override void OnClose() { }

    StoneTrade Trade(ItemExchangeBase rule) =>
        new(rule, InitData!.Player.ItemManager.GetItem(rule.FromItemId).Count, InitData.Player.User.Asset.Gold);

    void SelectStone(int stone)
    {
        (selectedItemId, chosenWay) = (stone, null);
        Update();
    }

    void SelectWay(ItemExchangeBase way)
    {
        (chosenWay, count) = (way, 1);
        Update();
    }

    void Change(int to)
    {
        if (chosenWay == null || to < 1)
            return;
        if (Trade(chosenWay).WhyNot(to) is { } reason)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx(reason));
            return;
        }
        count = to;
        Update();
    }

    void OnClickExchange()
    {
        if (chosenWay is not { } way)
            return;
        int times = count;
        exchangeButton.SetEnabled(false);
        new WebRequest2()
            .exchangeItem(way.Id, times)
            .Ask(
                this,
                isTraded =>
                {
                    if (isTraded)
                    {
                        NestedTrack.ShowGifts(
                            [VL2Util.MakeRewardData(RewardType.RT_ITEM, way.ToItemId, way.ToItemCount * times)],
                            NewCommonRewardPopup.PopupTextType.ToInventory
                        );
                        count = 1;
                        if (Trade(way).Most < 1)
                            chosenWay = null;
                    }
                    Update();
                },
                refusal: "PURCHASE_REFUSED"
            );
    }
}

public sealed class AwakeMaterialExchageInitData : PopupInitData;

public sealed class AwakeMaterialExchageLoadingBlock : PopupLoadingBlock<AwakeMaterialExchageInitData>;
