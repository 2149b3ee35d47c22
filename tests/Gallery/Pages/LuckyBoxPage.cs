using Orrik.Foundation;

namespace Velmora.Gallery;

/// <summary>Five boxes on the stage, of which one is just opened.</summary>
sealed class LuckyBoxPage() : ScenePage(GameDefine.ENUM_SCENE_LUCKYBOX);
