using Orrik.Foundation;

namespace Velmora;

/// <summary>The costumes of one star: to look at, to buy, and in her own wardrobe to put on.</summary>
[LoadingBlockDefinition(typeof(CostumeShopDetailPopupLoadingBlock))]
public sealed partial class CostumeShopDetailPopup : DataPopup
{
    SceneHostDynamicSlot<CostumeShopItemData, CostumeItemSlot>.Grid grid = null!;
    CostumeShopItemData? selectedItemData;

    static IFront Front => WebRequest2.Front;

    CostumeShopDetailPopupInitData Data => (CostumeShopDetailPopupInitData)InitData!;
    VL2UserManager Player => InitData!.Player;

    protected override void Created()
    {
        base.Created();
        grid = new(CreateSlot, static _ => { });
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ShowMode(Data.Param.OnlyInfo);
        List<CostumeShopItemData> costumes =
        [
            .. Costumes().OrderByDescending(static data => data.CostumeBase.CostumeId),
        ];
        grid.ApplyList(costumes);
        if (costumes.Find(data => data.CostumeBase.CostumeId == Data.CostumeId) is { } target)
            Select(target);
        Run(ShopConfig.Watch(ShowButtons));
    }

    protected override void OnClose() { }

    /// <summary>Who only looks sees nothing but what the star wears.</summary>
    IEnumerable<CostumeShopItemData> Costumes()
    {
        var wearer = Data.Param.TargetCharacterData;
        if (Data.Param.OnlyInfo)
            return wearer?.CostumeBase is { } worn
                ?
                [
                    new()
                    {
                        CostumeBase = worn,
                        StarRoomMode = true,
                        ForceHideButton = true,
                    },
                ]
                : [];
        var offers = CostumeShopItemData.Offers(Player.ShopManager);
        var star =
            wearer
            ?? (
                InitData!.Tables.CharacterManager.GetCharacterBase(Data.CharacterId) == null
                    ? null
                    : Player.CharacterManager.GetDummyCharacterData(Data.CharacterId)
            );
        return InitData!
            .Tables.CostumeManager.GetCostumeListByCharacterId(Data.CharacterId)
            .Select(costume => new CostumeShopItemData
            {
                CharacterData = star,
                CostumeBase = costume,
                ShopItemData = offers.GetValueOrDefault(costume.CostumeId),
                HaveCostumeId = Player.CharacterCollectionManager.HaveCharacterCostume,
                StarRoomMode = wearer != null,
            });
    }

    void Select(CostumeShopItemData data)
    {
        if (data == selectedItemData)
            return;
        stage.Change(selectedItemData?.CostumeBase, data.CostumeBase);
        skill.UpdateUI(data.CostumeBase);
        selectedItemData?.Select = false;
        selectedItemData = data;
        data.Select = true;
        grid.ForEach(static slot => slot.InvalidateData());
    }

    /// <summary>Who doesn't have the star is asked once more.</summary>
    void OnClickBuyCostume(CostumeShopItemData data) =>
        new Checkout(data.ShopItemData!)
        {
            AskMore = Player.CharacterManager.HasCharacterByCharacterId(Data.CharacterId)
                ? null
                : buy =>
                {
                    const string key = "COSTUME_HAVE_NO_CHARACTER";
                    Front.ShowChoice(
                        key,
                        StringAccessor
                            .Popup.GetPopupString(key)
                            .Text.Fill(data.CharacterData?.CharacterBase?.Name ?? ""),
                        buy
                    );
                },
            Finished = isBought =>
            {
                if (Alive)
                    ShowButtons();
                if (isBought)
                    Data.Param.BuyCallback?.Invoke();
            },
        }.Begin();

    void OnClickPutOnCostume(CostumeShopItemData data)
    {
        int invenId = data.CharacterData!.UserCharacter.CharacterInvenId;
        new WebRequest2()
            .setCharacterCostume(invenId, data.CostumeBase.CostumeId)
            .Ask(
                isOn =>
                {
                    if (!isOn)
                        return;
                    Front.ShowToast("COSTUMESHOP_PUTON_MESSAGE".UiLocalize());
                    Data.Param.PutOnCallback?.Invoke(invenId);
                    if (!Alive)
                        return;
                    Select(data);
                    ShowButtons();
                },
                refusal: "PURCHASE_REFUSED"
            );
    }

    /// <summary>Some costumes come by other ways, which have a text of their own.</summary>
    static void OnClickNotForSale(CostumeShopItemData data)
    {
        string way = $"COSTUME_UNLOCK_CONDITION_STR_{data.CostumeBase.CostumeId}";
        string words = way.UiLocalize();
        if (words != "" && words != way)
            Front.ShowMessage("", words);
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
    /// <summary>Nothing can be bought or put on.</summary>
    public bool OnlyInfo { get; init; }
    public bool CanPutOn { get; init; }

    /// <summary>The star whose wardrobe it is; in the shop there are only the two numbers.</summary>
    public CharacterData? TargetCharacterData { get; init; }
    public int TargetCharacterId { get; init; } = 1;
    public int TargetCostumeId { get; init; } = 1;

    public Action? BuyCallback { get; init; }

    /// <summary>Told the inventory number of who wears something else now.</summary>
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
        var wish = (CostumeShopDetailPopupParam)param!;
        return new CostumeShopDetailPopupInitData
        {
            Param = wish,
            CostumeId = wish.TargetCharacterData?.CostumeBase?.CostumeId ?? wish.TargetCostumeId,
        };
    }
}
