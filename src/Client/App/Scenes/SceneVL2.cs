namespace Velmora;

/// <summary>A scene of the game: it has init data, stands in the history, and asks before a story is left.</summary>
public abstract partial class SceneVL2 : SceneHost
{
    protected SceneVL2() { }
    protected SceneVL2(int sceneId) : base(sceneId) { }

    /// <summary>What its loading block made for this opening.</summary>
    public SceneInitData? InitData { get; set; }

    public PopupTrack? ScenePopupTrack => SceneConfig?.ScenePopupTrack;

    /// <summary>Its name in statistics.</summary>
    protected virtual string GetSceneName(object?[] param) => GetType().Name;
}

/// <summary>A scene of the game that shows the layout of this config.</summary>
/// <example><code>
/// [Scene(36), LoadingBlockDefinition(typeof(QuickPlayLoadingBlock)), TransitionOverride("TYPE_B", "SCENE_QUICKPLAY")]
/// public sealed class QuickPlayScene : SceneVL2&lt;QuickPlaySceneConfig&gt;;
/// </code></example>
public abstract class SceneVL2<TConfig> : SceneVL2 where TConfig : SceneHostConfig
{
    protected sealed override Type ConfigType => typeof(TConfig);
}
