namespace Velmora.Gallery;

/// <summary>What a song is, told before it is bought.</summary>
sealed class MusicPreviewPage() : PopupPage(nameof(MusicPreviewPopup), new MusicPreviewPopupParam { SongId = 1 });
