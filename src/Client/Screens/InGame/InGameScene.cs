using Orrik.Foundation;

namespace Velmora;

/// <summary>A play: one chart with the player's own stars, from the unfolding gear to the result.</summary>
[Scene(GameDefine.ENUM_SCENE_INGAME), LoadingBlockDefinition(typeof(InGameSceneLoadingBlock))]
public sealed partial class InGameScene : SceneVL2<InGameSceneConfig>
{
    /// <summary>What belongs to this play; null while the scene is closed.</summary>
    public LoadedData? LD { get; private set; }

    /// <summary>The player's own offset in milliseconds.</summary>
    public void SetCalibrationValue(int value) { }

    /// <summary>The play takes over the offset of the settings.</summary>
    public void UpdateCalibration() { }

    /// <summary>Keeps the offset for later plays.</summary>
    public void SaveCalibrationValue() { }
}
