namespace Velmora;

/// <summary>Lets the player choose a song.</summary>
public sealed partial class QuickPlaySceneConfig : SceneVL2Config
{
    QuickPlaySceneInitData InitData => (QuickPlaySceneInitData)SceneVL2!.InitData!;
}
