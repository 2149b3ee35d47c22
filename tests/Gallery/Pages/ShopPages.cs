using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The offer of stamina when the player doesn't have enough for a play.</summary>
sealed class BuyStaminaPage() : PopupPage(nameof(BuyStaminaPopup), new BuyStaminaPopupParam());

// The shop on three of its tabs.
sealed class ShopPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Package);

sealed class ShopGemsPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP);

sealed class ShopStaminaPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);

// Packages: a single one, several, and the choice of a package of the month.
sealed class PackagePage() : PopupPage(nameof(MultiPackagePopup), new MultiPackagePopupParam { PackageIdList = [401] });

sealed class PackagesPage()
    : PopupPage(nameof(MultiPackagePopup), new MultiPackagePopupParam { PackageIdList = [412, 701, 704] });

sealed class MonthPackagePage()
    : PopupPage(static () =>
        MonthPackagePopup.Create(
            new Dictionary<int, string>
            {
                [701] = "¥ 68.00",
                [702] = "¥ 68.00",
                [703] = "¥ 68.00",
                [704] = "¥ 128.00",
            },
            [701],
            static _ => { }
        )
    );

/// <summary>The shop in which the player spends the points from duels.</summary>
sealed class DuelShopPage() : ScenePage(GameDefine.ENUM_SCENE_PVP_SHOP);

// Costumes: the shop, an offer, the wardrobe of a star, a costume in a reward, and the list of all costumes.
sealed class CostumeShopPage() : ScenePage(GameDefine.ENUM_SCENE_COSTUME_SHOP);

sealed class CostumePage()
    : PopupPage(
        nameof(CostumeShopDetailPopup),
        new CostumeShopDetailPopupParam { TargetCharacterId = 2, TargetCostumeId = 102 }
    );

sealed class WardrobePage()
    : PopupPage(
        nameof(CostumeShopDetailPopup),
        static () => new CostumeShopDetailPopupParam { CanPutOn = true, TargetCharacterData = GetStar(1) }
    );

sealed class CostumeRewardPage()
    : PopupPage(
        nameof(CostumeShopDetailPopup),
        static () =>
            new CostumeShopDetailPopupParam
            {
                OnlyInfo = true,
                TargetCharacterData = VL2Util.userDataManager!.CharacterManager.GetDummyCharacterData(
                    5,
                    costumeId: 103
                ),
            }
    );

sealed class AllCostumesPage() : PopupPage(nameof(CostumeAllListPopup), new CostumeAllListPopupParam());

sealed class SongShopPage() : ScenePage(GameDefine.ENUM_SCENE_MUSIC_SHOP);

/// <summary>A song for sale, which covers the picture of the shop in any window.</summary>
sealed class SongOfferPage() : ScenePage(GameDefine.ENUM_SCENE_MUSIC_SHOP)
{
    bool isOpen;

    protected override void Frame()
    {
        base.Frame();
        if (isOpen || SceneObject.Root.FindInChildren<MusicShopItemSlot>() is not { } song)
            return;
        isOpen = true;
        song.OnClick();
    }

    protected internal override void Check(Pixels pixels) => Assert.Equal(SKColors.White, pixels[180, -270]);
}
