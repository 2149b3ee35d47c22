namespace Velmora;

/// <summary>The songs on sale, and those that the player has bought.</summary>
public sealed partial class MusicShopSceneConfig : SceneVL2Config
{
    protected override void Build() => Object.With(new NightSky(), new TopFrameComponent("SCENE_MUSICSHOP", TopPart.Gold, TopPart.Prism));
}
