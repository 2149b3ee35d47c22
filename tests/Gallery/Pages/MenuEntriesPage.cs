namespace Velmora.Gallery;

sealed class MenuEntriesPage() : PopupPage(nameof(MainSceneContentsPopupMenu), new MainSceneContentsPopupMenuParam());
