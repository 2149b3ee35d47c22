using Orrik.Host;

namespace Velmora;

/// <summary>The displays around a play: it chooses them by the mode, and shows what rules and field report.</summary>
public sealed partial class InGameSceneConfig : SceneVL2Config
{
    readonly List<IVLUIFeature> rendererFeatures = [];

    public VLHostRenderer m_Renderer { get; private set; } = null!;
    public VLHostConfig m_Config => m_Renderer.Config;
    public InGameSceneInitData InitData => (InGameSceneInitData)Scene.InitData!;

    /// <summary>The scene around it, and the play in that.</summary>
    InGameScene Scene => (InGameScene)m_Scene!;
    InGameScene.LoadedData LD => Scene.LD!;

    /// <summary>Tells the rules what this stage asks for.</summary>
    public void InitProgram() { }

    public void InitializeIngame() { }
    public void FinalizeIngame() { }
    public void PlayIntroSequence() { }
    public void PlayOutroSequence() { }

    /// <summary>The song is over. Its result is asked for once.</summary>
    public void OnGameEnd() { }

    public void AddFeature(IVLUIFeature feature) => rendererFeatures.Add(feature);

    /// <summary>How far a loop of plays has come.</summary>
    /// <param name="bInit">This play counts.</param>
    public void AutoPlayGuideSetting(bool bInit) { }
}
