using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>Stamina in the middle of a play.</summary>
sealed class BuyStaminaPage() : PopupPage(nameof(BuyStaminaPopup), new BuyStaminaPopupParam());

/// <summary>The shop on two of its tabs.</summary>
sealed class ShopPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Package);
sealed class ShopGemsPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP);
sealed class ShopStaminaPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP, ShopTabType.Stamina);

/// <summary>One package, and several.</summary>
sealed class PackagePage() : PopupPage(nameof(MultiPackagePopup), new MultiPackagePopupParam { PackageIdList = [401] });
sealed class PackagesPage() : PopupPage(nameof(MultiPackagePopup), new MultiPackagePopupParam { PackageIdList = [412, 701, 704] });

sealed class MonthPackagePage() : PopupPage(static () => MonthPackagePopup.Create(
    new Dictionary<int, string> { [701] = "¥ 68.00", [702] = "¥ 68.00", [703] = "¥ 68.00", [704] = "¥ 128.00" }, [701], static _ => { }));

/// <summary>What duels earn, and what it buys.</summary>
sealed class DuelShopPage() : ScenePage(GameDefine.ENUM_SCENE_PVP_SHOP);
