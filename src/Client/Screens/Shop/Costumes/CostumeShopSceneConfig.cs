using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the themes of the costume shop, and the costumes of the selected one.</summary>
public sealed partial class CostumeShopSceneConfig : ShopConfig
{
    SceneHostDynamicSlot<CostumeThemeItemData, CostumeShopThemeItemSlot>.Grid themeGrid = null!;
    SceneHostDynamicSlot<CostumeShopItemData, CostumeItemSlot>.Grid costumeGrid = null!;

    CostumeShopSceneInitData Data => (CostumeShopSceneInitData)SceneVL2!.InitData!;

    public override void OnAwake()
    {
        base.OnAwake();
        themeGrid = new(CreateThemeItemSlot, destroySlot: static _ => { }); // The list never gets shorter.
        costumeGrid = new(CreateCostumeItemSlot, static slot => slot.Object.Destroy());
    }

    public override void OnStart()
    {
        base.OnStart();
        var items = CreateThemeList();
        themeGrid.ApplyList(items);
        if (items is [var first, ..])
            OnClickTheme(first);
    }

    /// <summary>Returns all themes. Those on sale come first, and newer ones before older ones.</summary>
    List<CostumeThemeItemData> CreateThemeList()
    {
        var offers = CostumeShopItemData.GetOffers(Data.Player.ShopManager);
        List<CostumeThemeItemData> items =
        [
            .. Data
                .Tables.CostumeManager.GetCostumeThemes()
                .Select(theme => new CostumeThemeItemData(theme, [.. CreateCostumeList(theme.ThemeId, offers)])),
        ];
        new SortThemeListData<CostumeThemeItemData>
        {
            GetExpired = static theme => theme.IsClose,
            GetId = static theme => theme.CostumeThemeBase.ThemeId,
        }
            .CreateComparisonOrderByExpired()
            .Sort(items);
        return items;
    }

    /// <summary>
    /// Returns the costumes of a theme, except for those that the shop doesn't sell and those of unknown stars.
    /// </summary>
    IEnumerable<CostumeShopItemData> CreateCostumeList(int themeId, Dictionary<int, ShopItemData> offers) =>
        from costume in Data.Tables.CostumeManager.GetCostumeListByThemeId(themeId)
        where
            offers.ContainsKey(costume.CostumeId)
            && Data.Tables.CharacterManager.GetCharacterBase(costume.CharacterId) != null
        select new CostumeShopItemData
        {
            CharacterData = Data.Player.CharacterManager.GetDummyCharacterData(costume.CharacterId),
            CostumeBase = costume,
            ShopItemData = offers[costume.CostumeId],
            HaveCostumeId = Data.Player.CharacterCollectionManager.HaveCharacterCostume,
        };

    public void OnClickTheme(CostumeThemeItemData theme)
    {
        Debug.Log($"OnClickTheme : {theme.CostumeThemeBase.ThemeId}");
        Data.InitThemeId = theme.CostumeThemeBase.ThemeId;
        themeGrid.ForEach(slot => slot.IsSelected = slot.GetData() == theme);
        costumeGrid.ApplyList(theme.CostumeBases);
        carousel.Reset();
    }

    void OnClickCostume(CostumeShopItemData data)
    {
        Debug.Log($"OnClickCostume : {data.CostumeBase.CostumeId}");
        ScenePopupTrack.Show<CostumeShopDetailPopup>(
            new CostumeShopDetailPopupParam
            {
                TargetCharacterId = data.CostumeBase.CharacterId,
                TargetCostumeId = data.CostumeBase.CostumeId,
                BuyCallback = ShowPrices,
            }
        );
    }

    protected override void ShowPrices()
    {
        themeGrid.ForEach(static slot => slot.ShowTime());
        costumeGrid.ForEach(slot =>
        {
            Data.Player.ShopManager.AssignShopItemDataRecored(slot.GetData().ShopItemData!);
            slot.ShowButton();
        });
    }
}

/// <summary>List entry for a theme of the costume shop.</summary>
public sealed class CostumeShopThemeItemSlot : SceneHostDynamicSlot<CostumeThemeItemData, CostumeShopThemeItemSlot>
{
    public const float Width = 400;

    readonly Image icon = new()
    {
        Width = Theme.Lists.ListRowImageSize,
        Height = Theme.Lists.ListRowImageSize,
        Radius = Theme.Lists.ListRowImageRadius,
    };
    readonly ListRow row;

    public CostumeShopThemeItemSlot()
    {
        row = ListRow(Width, icon, "").OnClick(OnClick);
        Object.Add<Widget>().Sized(Width, row.Height).With(row);
    }

    public bool IsSelected
    {
        set => row.State = value ? ListRowState.Selected : ListRowState.Normal;
    }

    public override void OnSetData(CostumeThemeItemData data)
    {
        var themeUI = data.CostumeThemeBase.UI;
        VL2Util.LoadAssetBundle(
            icon,
            $"Atlases/Character/Costume_Shop_Thumbnail/{themeUI.AtlasName}",
            themeUI.AtlasName,
            themeUI.SpriteName
        );
        row.Title = themeUI.Name;
        ShowTime();
    }

    public void ShowTime()
    {
        var remaining = GetData().SaleEnd - ServerTimeHelper.GetTime();
        string text = "";
        if (GetData().IsClose)
            text = "COSTUME_EXPIRED".UiLocalize();
        else if (remaining > TimeSpan.Zero)
            text = "COSTUMESHOP_INSHOP_REMAINING".UiLocalize(remaining.TimeSpanToDHMString());
        if (row.Subtitle != text)
            row.Subtitle = text;
    }
}
