namespace Velmora;

/// <summary>The themes, and the costumes of the chosen one.</summary>
public sealed partial class CostumeShopSceneConfig : SceneVL2Config
{
    protected override void Build() => Object.With(new NightSky(), new TopFrameComponent("SCENE_COSTUMESHOP", TopPart.Gold, TopPart.Prism));
}
