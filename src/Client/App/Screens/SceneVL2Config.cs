namespace Velmora;

/// <summary>The config of a scene of the game.</summary>
public abstract partial class SceneVL2Config : SceneHostConfig
{
    public SceneVL2? SceneVL2 => m_Scene as SceneVL2;

    /// <summary>What stories can call on this screen.</summary>
    public virtual IReadOnlyList<ScenarioCallerData>? GetScenaroCallList() => null;

    /// <summary>Sets up the menu entries that open one after another.</summary>
    public virtual void SetUnlockContents() { }
}

/// <summary>A config whose pages and frames learn of it.</summary>
public abstract partial class SceneVL2BindConfig : SceneVL2Config
{
    public void BindChildren() => BindChildren<SceneConfigBinder>();
    public void BindChildren<T>() where T : class, ISceneConfigBinder => throw new NotImplementedException();
}
