/*
 * Opens the MainSceneContentsPopupSolo popup through PopupPage with newly created default
 * parameters.
 */
namespace Velmora.Gallery;

sealed class SoloEntriesPage() : PopupPage(nameof(MainSceneContentsPopupSolo), new MainSceneContentsPopupSoloParam());
