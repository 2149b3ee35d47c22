using Orrik.Host;

namespace Velmora;

/// <summary>A part of a screen that receives the config of the screen.</summary>
public interface ISceneConfigBinder
{
    void Bind(SceneVL2BindConfig config);
}

/// <summary>A component that receives the config of its screen when the screen starts.</summary>
public abstract class SceneConfigBinder : Component, ISceneConfigBinder
{
    public abstract void Bind(SceneVL2BindConfig config);
}

/// <summary>A part of a screen with access to the config.</summary>
public abstract class SceneVL2Frame : SceneConfigBinder
{
    public SceneVL2BindConfig? sceneConfig { get; private set; }

    public override void Bind(SceneVL2BindConfig config)
    {
        sceneConfig = config;
        OnBind();
    }

    public virtual void OnBind() { }
}

/// <summary>A page of a screen. Only one page is visible at a time.</summary>
public abstract class SceneVL2Page : SceneVL2Frame
{
    public abstract class InitDataBase;

    public virtual void Initialize(InitDataBase initData) { }

    public bool IsActivated => Object.Active;

    public virtual void Show() => Object.Active = true;

    public virtual void Hide() => Object.Active = false;
}
