using Orrik.Foundation;

namespace Velmora.Gallery;

sealed class LuckyBoxPage() : ScenePage(GameDefine.ENUM_SCENE_LUCKYBOX);
