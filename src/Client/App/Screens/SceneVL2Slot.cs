namespace Velmora;

/// <summary>A slot that also has access to the config of its screen.</summary>
public abstract class SceneVL2Slot<TData, TSlot> : SceneHostSlot<TData, TSlot>
    where TSlot : SceneVL2Slot<TData, TSlot>
{
    public SceneVL2BindConfig? sceneConfig { get; private set; }

    public virtual void Bind(SceneVL2BindConfig config)
    {
        sceneConfig = config;
        OnBind();
    }

    public virtual void OnBind() { }
}
