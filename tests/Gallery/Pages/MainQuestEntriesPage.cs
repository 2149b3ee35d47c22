namespace Velmora.Gallery;

sealed class MainQuestEntriesPage()
    : PopupPage(nameof(MainSceneContentsPopupMainQuest), new MainSceneContentsPopupMainQuestParam());
