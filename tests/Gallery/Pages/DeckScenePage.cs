using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The deck before a play.</summary>
sealed class DeckScenePage() : ScenePage(GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
    new StarDeckSettingSceneParam { StageKey = new() { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal, StageId = 13 } });
