using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A scene with a layout on the screen, whose root is its config.</summary>
public abstract partial class SceneHost : Scene
{
    protected SceneHost() { }

    protected SceneHost(int sceneId)
        : base(sceneId) { }

    /// <summary>The layout; null while the scene is closed.</summary>
    public SceneObject? SceneObject => SceneConfig?.Object;
    public SceneHostConfig? SceneConfig { get; private set; }

    /// <summary>The class whose layout it shows.</summary>
    protected abstract Type ConfigType { get; }

    public T? GetSceneConfigComponent<T>()
        where T : SceneHostConfig => SceneConfig as T;

    public void SetActive(bool on) => SceneConfig.SetActive(on);

    /// <summary>The game ends or starts afresh.</summary>
    public static void CleanUp()
    {
        InternalSceneTransition.CleanUp();
        InternalSceneSuspendedTimer.CleanUp();
    }

    protected override void OnOpen(object?[] param)
    {
        var ui = WidgetScreen.Inst.CameraTrans;
        SceneConfig = (SceneHostConfig)new Template(ConfigType, GetVariant(param)).Create(ui);
        FullScreenAnchorUpdater.UpdateAnchor(SceneConfig.Object);
        iPhoneXAnchorInsetUpdater.UpdateAnchor(SceneConfig.Object);
        InternalSceneTransition.Open();
        if (SceneManager.PrevSceneId == SceneManager.SCENEID_NONE)
            InternalSceneTransition.Cover(); // the game's first picture comes out of the dark
        SceneConfig.m_Scene = this;
    }

    protected override void OnStart(object?[] param) => SceneConfig?.StartCompleted();

    protected override void OnStop() => SceneConfig?.OnStop();

    protected override void OnClose()
    {
        var config = SceneConfig;
        SceneConfig = null;
        try
        {
            config?.OnClose();
        }
        finally
        {
            config?.Object.Destroy();
        }
    }

    /// <summary>The layout goes with this frame, and then its pictures can.</summary>
    protected override void OnUpdateGC(bool isUpdateGC)
    {
        if (isUpdateGC)
            RoutineTaskManager.RunDeferred(Wait.EndOfFrame, Platform.Resources.ReleaseUnused);
    }

    protected override void OnSuspend() => InternalSceneSuspendedTimer.StartSuspendedTimer();

    protected override void OnResume()
    {
        InternalSceneSuspendedTimer.EndSuspendedTimer();
        InternalSceneSuspendedTimer.CheckSuspendedTimeout();
    }

    /// <summary>Which variant of the layout the caller wants to see.</summary>
    protected static int GetVariant(object?[] param) =>
        param switch
        {
            [SceneStackContext entry, ..] => entry.MultiTemplateIndex,
            [SceneParam sceneParam, ..] => sceneParam.MultiTemplateIndex,
            _ => 0,
        };
}

/// <summary>A plain scene that shows the layout of this config.</summary>
public abstract class SceneHost<TConfig> : SceneHost
    where TConfig : SceneHostConfig
{
    protected SceneHost() { }

    protected SceneHost(int sceneId)
        : base(sceneId) { }

    protected sealed override Type ConfigType => typeof(TConfig);
}
