namespace Velmora.Gallery;

sealed class GrandPrixEntriesPage()
    : ContestPopupPage(
        nameof(MainSceneContentsPopupGrandPrix),
        static () => new MainSceneContentsPopupGrandPrixParam()
    );
