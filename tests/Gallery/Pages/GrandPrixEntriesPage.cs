namespace Velmora.Gallery;

sealed class GrandPrixEntriesPage() : PopupPage(nameof(MainSceneContentsPopupGrandPrix), new MainSceneContentsPopupGrandPrixParam());
