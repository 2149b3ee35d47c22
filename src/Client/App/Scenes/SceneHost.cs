using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A scene with a layout on the screen. The root component of the layout is the config.</summary>
public abstract partial class SceneHost(int? sceneId = null) : Scene(sceneId)
{
    /// <summary>The root object of the layout, or null while the scene is closed.</summary>
    public SceneObject? SceneObject => SceneConfig?.Object;
    public SceneHostConfig? SceneConfig { get; private set; }

    /// <summary>The config class whose layout the scene shows.</summary>
    protected abstract Type ConfigType { get; }

    public T? GetSceneConfigComponent<T>()
        where T : SceneHostConfig => SceneConfig as T;

    public void SetActive(bool on) => SceneConfig.SetActive(on);

    /// <summary>Removes the transition covers when the game ends or restarts.</summary>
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
            InternalSceneTransition.Cover(); // The first scene of the game fades in.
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

    /// <summary>Releases unused resources at the end of the frame, when the old layout no longer needs them.</summary>
    protected override void OnUpdateGC(bool isUpdateGC)
    {
        if (isUpdateGC)
            RoutineTaskManager.RunDeferred(Wait.EndOfFrame, ReleaseUnusedResources);
    }

    protected override void OnSuspend() => InternalSceneSuspendedTimer.StartSuspendedTimer();

    protected override void OnResume()
    {
        InternalSceneSuspendedTimer.EndSuspendedTimer();
        InternalSceneSuspendedTimer.CheckSuspendedTimeout();
    }

    static void ReleaseUnusedResources()
    {
        Platform.Resources.ReleaseUnused();
        GameHost.Current?.ReleaseUnusedTextureMemory();
    }

    /// <summary>Returns the variant of the layout that the caller requests.</summary>
    protected static int GetVariant(object?[] param) =>
        param switch
        {
            [SceneStackContext entry, ..] => entry.MultiTemplateIndex,
            [SceneParam sceneParam, ..] => sceneParam.MultiTemplateIndex,
            _ => 0,
        };
}

/// <summary>A scene that shows the layout of a config class.</summary>
public abstract class SceneHost<TConfig>(int? sceneId = null) : SceneHost(sceneId)
    where TConfig : SceneHostConfig
{
    protected sealed override Type ConfigType => typeof(TConfig);
}
