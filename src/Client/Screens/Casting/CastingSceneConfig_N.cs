namespace Velmora;

/// <summary>Casts stars and staff for its pages, and shows who has come.</summary>
public sealed partial class CastingSceneConfig_N : SceneVL2BindConfig
{
    public CastingSceneInitData? initData => SceneVL2?.InitData as CastingSceneInitData;
}
