namespace Velmora;

partial class QuickPlaySceneConfig
{
    protected override void Build() => Object.With(new NightSky(), new TopFrameComponent("SCENE_QUICKPLAY", TopPart.Stamina, TopPart.Gold, TopPart.Prism));
}
