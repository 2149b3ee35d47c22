namespace Velmora;

/// <summary>The goods on each of its tabs.</summary>
public sealed partial class ShopSceneConfigN : SceneVL2Config
{
    protected override void Build() => Object.With(new NightSky(), new TopFrameComponent("SCENE_SHOP", TopPart.Stamina, TopPart.Gold, TopPart.Prism));
}
