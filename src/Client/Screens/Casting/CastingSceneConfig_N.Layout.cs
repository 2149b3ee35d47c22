namespace Velmora;

partial class CastingSceneConfig_N
{
    protected override void Build() => Object.With(new NightSky(), new TopFrameComponent("SCENE_CASTING", TopPart.Gold, TopPart.Prism, TopPart.Home));
}
