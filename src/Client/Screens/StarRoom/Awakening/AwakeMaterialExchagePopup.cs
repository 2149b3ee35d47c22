using Velmora.Data;

namespace Velmora;

/// <summary>
/// Popup in which the player trades the stones for awakening: several small ones for a larger one, or a large one for
/// smaller ones.
/// </summary>
[LoadingBlockDefinition(typeof(AwakeMaterialExchageLoadingBlock))]
public sealed partial class AwakeMaterialExchagePopup : DataPopup
{
    int selectedItemId;
    int count = 1;

    /// <summary>The rule of the trade that the player has selected, or null if none is selected yet.</summary>
    ItemExchangeBase? selectedRule;

    /// <summary>Item IDs of the stones, grouped by kind. Each group starts with the smallest stone.</summary>
    IReadOnlyList<IReadOnlyList<int>> StonesByKind
    {
        get
        {
            var items = InitData!.Player.AwakeningManager.LoadAwakeItemInventory();
            return
            [
                .. items
                    .Select(static item => item.ItemBase!)
                    .GroupBy(static item => item.SubType)
                    .Select(static kind =>
                        kind.OrderBy(static item => item.Value).Select(static item => item.Id).ToArray()
                    ),
            ];
        }
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ShowStones(StonesByKind);
    }

    protected override void OnClose() { }

    StoneTrade CreateTrade(ItemExchangeBase rule) =>
        new(rule, InitData!.Player.ItemManager.GetItem(rule.FromItemId).Count, InitData.Player.User.Asset.Gold);

    void SelectStone(int itemId)
    {
        selectedItemId = itemId;
        selectedRule = null;
        Update();
    }

    void SelectRule(ItemExchangeBase rule)
    {
        selectedRule = rule;
        count = 1;
        Update();
    }

    void SetCount(int newCount)
    {
        if (selectedRule == null || newCount < 1)
            return;
        if (CreateTrade(selectedRule).FindRejectionReason(newCount) is { } reason)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx(reason));
            return;
        }
        count = newCount;
        Update();
    }

    void OnClickExchange()
    {
        if (selectedRule is not { } rule)
            return;
        int times = count;
        exchangeButton.SetEnabled(false);
        new WebRequest2()
            .exchangeItem(rule.Id, times)
            .SendWithReply(
                this,
                isTraded =>
                {
                    if (isTraded)
                        OnTraded(rule, times);
                    Update();
                },
                rejectedPopupKey: "PURCHASE_REFUSED"
            );
    }

    void OnTraded(ItemExchangeBase rule, int times)
    {
        NestedTrack.ShowRewards(
            [VL2Util.MakeRewardData(RewardType.RT_ITEM, rule.ToItemId, rule.ToItemCount * times)],
            NewCommonRewardPopup.PopupTextType.ToInventory
        );
        count = 1;
        if (CreateTrade(rule).MaxCount < 1)
            selectedRule = null;
    }
}

public sealed class AwakeMaterialExchageInitData : PopupInitData;

public sealed class AwakeMaterialExchageLoadingBlock : PopupLoadingBlock<AwakeMaterialExchageInitData>;
