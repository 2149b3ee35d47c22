namespace Velmora.Gallery;

sealed class ShopEntriesPage() : PopupPage(nameof(MainSceneContentsPopupShop), new MainSceneContentsPopupShopParam());
