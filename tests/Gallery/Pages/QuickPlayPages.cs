using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The songs that the player can play.</summary>
sealed class QuickPlayPage() : ScenePage(GameDefine.ENUM_SCENE_QUICK_PLAY);

/// <summary>The same with a song open.</summary>
sealed class QuickPlaySongPage() : ScenePage(GameDefine.ENUM_SCENE_QUICK_PLAY, new QuickPlaySceneParam { OpenPatternSelectPopup = true, SelectedSongId = 1 });

/// <summary>The news of a song.</summary>
sealed class SongUnlockPage() : PopupPage(nameof(SongUnlockPopup), new SongUnlockPopupParam { SongId = 4, GoalType = GoalType.GT_PLAYER_LEVEL });
