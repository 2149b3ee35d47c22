namespace Velmora.Gallery;

/// <summary>The preview of a song in the shop.</summary>
sealed class MusicPreviewPage() : PopupPage(nameof(MusicPreviewPopup), new MusicPreviewPopupParam { SongId = 1 });
