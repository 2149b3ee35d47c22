using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Sells more room for stars.</summary>
[LoadingBlockDefinition(typeof(PopupStarSlotExtendLoadingBlock))]
public sealed partial class PopUpStarSlotExtend : DataPopup
{
    protected override void Build()
    {
        var window = PopupCard("deck");
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() { }
    protected override void OnClose() { }
}

public sealed class PopupStarSlotExtendInitData : PopupInitData
{
    /// <summary>What the next rooms cost; null when all were bought.</summary>
    public BuyInvenBase? CurrentBuyInvenBase { get; init; }
    public int CurrentStarSlotCount { get; init; }
}

public sealed class PopupStarSlotExtendLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var asset = userDataManager.User.Asset;
        return new PopupStarSlotExtendInitData
        {
            CurrentBuyInvenBase = tableDataManager.ShopManager.GetBuyInvenBase(asset.CharacterInvenBuyCount), CurrentStarSlotCount = asset.CharacterInvenCount,
        };
    }
}
