using Orrik.Host;

namespace Velmora;

/// <summary>A scene with a layout on the screen, whose root is its config.</summary>
public abstract partial class SceneHost : Scene
{
    protected SceneHost() { }
    protected SceneHost(int sceneId) : base(sceneId) { }

    /// <summary>The layout; null while the scene is closed.</summary>
    public SceneObject? SceneObject { get; private set; }
    public SceneHostConfig? SceneConfig { get; private set; }

    /// <summary>The class whose layout it shows.</summary>
    protected abstract Type ConfigType { get; }

    public T? GetSceneConfigComponent<T>() where T : SceneHostConfig => SceneConfig as T;
    public void SetActive(bool on) => throw new NotImplementedException();

    /// <summary>Covers the screen, then changes to another scene.</summary>
    /// <param name="beforeOpenScene">Runs once the screen is covered.</param>
    public virtual void OpenScene(int sceneId, object?[]? param = null, bool isUpdateGC = true, Action? beforeOpenScene = null) => throw new NotImplementedException();

    /// <summary>The same under a plain fade.</summary>
    public virtual void OpenBackScene(int sceneId, object?[]? param = null, bool isUpdateGC = true) => throw new NotImplementedException();

    /// <summary>Back to where the player came from, or to the lobby.</summary>
    public void BackScene() => throw new NotImplementedException();

    public void FadeOut(Action? covered = null) => throw new NotImplementedException();
    public void FadeIn() => throw new NotImplementedException();

    /// <summary>The back action of this scene.</summary>
    public virtual bool OnBack() => throw new NotImplementedException();

    /// <summary>For <see cref="Scene.EVENT_BACK"/> the same as <see cref="OnBack"/>; nothing else is known.</summary>
    public bool OnEvent(int what) => what == EVENT_BACK && OnBack();

    protected override void OnOpen(object?[] param) => throw new NotImplementedException();
    protected override void OnClose() => throw new NotImplementedException();

    /// <summary>Once a frame: the back key of the current scene.</summary>
    public static void UpdateBackBtn() => throw new NotImplementedException();

    /// <summary>The game ends or starts afresh.</summary>
    public static void CleanUp() => throw new NotImplementedException();
}

/// <summary>A plain scene that shows the layout of this config.</summary>
public abstract class SceneHost<TConfig> : SceneHost where TConfig : SceneHostConfig
{
    protected sealed override Type ConfigType => typeof(TConfig);
}
