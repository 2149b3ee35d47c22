namespace Velmora;

/// <summary>All packages that cost Peak Points.</summary>
public sealed partial class PVPShopSceneConfig : SceneVL2Config
{
    protected override void Build() => Object.With(new NightSky(), new TopFrameComponent("SCENE_PVPSHOP", TopPart.PeakPoint, TopPart.Gold, TopPart.Prism));
}
