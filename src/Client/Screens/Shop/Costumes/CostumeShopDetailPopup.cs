using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Shows the costumes of one star. The player can preview and buy them and, if the star is their own, put them on.
/// </summary>
[LoadingBlockDefinition(typeof(CostumeShopDetailPopupLoadingBlock))]
public sealed partial class CostumeShopDetailPopup : DataPopup
{
    SceneHostDynamicSlot<CostumeShopItemData, CostumeItemSlot>.Grid grid = null!;
    CostumeShopItemData? selectedItemData;

    static IWebUI UI => WebRequest2.UI;

    CostumeShopDetailPopupInitData Data => (CostumeShopDetailPopupInitData)InitData!;
    VL2UserManager Player => InitData!.Player;

    protected override void Created()
    {
        base.Created();
        grid = new(CreateSlot, destroySlot: static _ => { }); // The list never gets shorter.
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ShowMode(Data.Param.OnlyInfo);
        List<CostumeShopItemData> items =
        [
            .. CreateCostumeList().OrderByDescending(static data => data.CostumeBase.CostumeId),
        ];
        grid.ApplyList(items);
        if (items.Find(data => data.CostumeBase.CostumeId == Data.CostumeId) is { } target)
            Select(target);
        Run(ShopConfig.RunEverySecond(ShowButtons));
    }

    protected override void OnClose() { }

    /// <summary>
    /// Returns all costumes of the star. If <see cref="CostumeShopDetailPopupParam.OnlyInfo"/> is set, this is only the
    /// one that she wears.
    /// </summary>
    IEnumerable<CostumeShopItemData> CreateCostumeList()
    {
        var ownStar = Data.Param.TargetCharacterData;
        if (Data.Param.OnlyInfo)
        {
            if (ownStar?.CostumeBase is not { } wornCostume)
                return [];
            return
            [
                new()
                {
                    CostumeBase = wornCostume,
                    StarRoomMode = true,
                    ForceHideButton = true,
                },
            ];
        }
        var offers = CostumeShopItemData.GetOffers(Player.ShopManager);
        var star = ownStar;
        if (star == null && InitData!.Tables.CharacterManager.GetCharacterBase(Data.CharacterId) != null)
            star = Player.CharacterManager.GetDummyCharacterData(Data.CharacterId);
        return InitData!
            .Tables.CostumeManager.GetCostumeListByCharacterId(Data.CharacterId)
            .Select(costume => new CostumeShopItemData
            {
                CharacterData = star,
                CostumeBase = costume,
                ShopItemData = offers.GetValueOrDefault(costume.CostumeId),
                HaveCostumeId = Player.CharacterCollectionManager.HaveCharacterCostume,
                StarRoomMode = ownStar != null,
            });
    }

    void Select(CostumeShopItemData data)
    {
        if (data == selectedItemData)
            return;
        costumePreview.ChangeCostume(selectedItemData?.CostumeBase, data.CostumeBase);
        skill.UpdateUI(Data.Param.OnlyInfo ? null : data.CostumeBase);
        details.Show(data.CostumeBase);
        selectedItemData?.Select = false;
        selectedItemData = data;
        data.Select = true;
        grid.ForEach(static slot => slot.InvalidateData());
    }

    /// <summary>Buys a costume. If the player doesn't have the star, they have to confirm this, too.</summary>
    void OnClickBuyCostume(CostumeShopItemData data)
    {
        bool hasStar = Player.CharacterManager.HasCharacterByCharacterId(Data.CharacterId);
        new Checkout(data.ShopItemData!)
        {
            ConfirmAgain = hasStar ? null : ConfirmWithoutStar,
            Finished = isBought =>
            {
                if (IsAlive)
                    ShowButtons();
                if (isBought)
                    Data.Param.BuyCallback?.Invoke();
            },
        }.Begin();

        void ConfirmWithoutStar(Action buy)
        {
            const string key = "COSTUME_HAVE_NO_CHARACTER";
            string starName = data.CharacterData?.CharacterBase?.Name ?? "";
            UI.ShowChoice(key, StringAccessor.Popup.GetPopupString(key).Text.Fill(starName), buy);
        }
    }

    void OnClickPutOnCostume(CostumeShopItemData data)
    {
        int inventoryId = data.CharacterData!.UserCharacter.CharacterInvenId;
        new WebRequest2()
            .setCharacterCostume(inventoryId, data.CostumeBase.CostumeId)
            .SendWithReply(
                isPutOn =>
                {
                    if (!isPutOn)
                        return;
                    UI.ShowToast("COSTUMESHOP_PUTON_MESSAGE".UiLocalize());
                    Data.Param.PutOnCallback?.Invoke(inventoryId);
                    if (!IsAlive)
                        return;
                    Select(data);
                    ShowButtons();
                },
                rejectedPopupKey: "PURCHASE_REFUSED"
            );
    }

    /// <summary>Explains how to get a costume that is not for sale, if there is a text for it.</summary>
    static void OnClickNotForSale(CostumeShopItemData data)
    {
        string key = $"COSTUME_UNLOCK_CONDITION_STR_{data.CostumeBase.CostumeId}";
        string explanation = key.UiLocalize();
        bool hasExplanation = explanation != "" && explanation != key;
        if (hasExplanation)
            UI.ShowMessage("", explanation);
    }

    void ShowButtons() =>
        grid.ForEach(slot =>
        {
            if (slot.GetData().ShopItemData is { } offer)
                Player.ShopManager.AssignShopItemDataRecored(offer);
            slot.ShowButton();
        });
}

public sealed class CostumeShopDetailPopupParam : PopupParam
{
    /// <summary>Whether the popup only shows the costume that the star wears, without buttons.</summary>
    public bool OnlyInfo { get; init; }

    /// <summary>
    /// Not used. The player can put the costumes on if <see cref="TargetCharacterData"/> is set.
    /// </summary>
    public bool CanPutOn { get; init; }

    /// <summary>
    /// The player's star who can put the costumes on. If it is null, the two IDs select the star and her costume.
    /// </summary>
    public CharacterData? TargetCharacterData { get; init; }
    public int TargetCharacterId { get; init; } = 1;
    public int TargetCostumeId { get; init; } = 1;

    public Action? BuyCallback { get; init; }

    /// <summary>Called with the inventory ID of the star when she has put on a costume.</summary>
    public Action<int>? PutOnCallback { get; init; }
}

public sealed class CostumeShopDetailPopupInitData : PopupInitData
{
    public required CostumeShopDetailPopupParam Param { get; init; }
    public int CharacterId => Param.TargetCharacterData?.CharacterBase?.Id ?? Param.TargetCharacterId;
    public int CostumeId { get; init; }
}

public sealed class CostumeShopDetailPopupLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = (CostumeShopDetailPopupParam)param!;
        return new CostumeShopDetailPopupInitData
        {
            Param = popupParam,
            CostumeId = popupParam.TargetCharacterData?.CostumeBase?.CostumeId ?? popupParam.TargetCostumeId,
        };
    }
}
