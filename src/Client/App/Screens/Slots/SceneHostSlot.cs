using Orrik.Host;

namespace Velmora;

/// <summary>An item that can ask the slot that shows it to draw it anew.</summary>
public abstract class SceneHostSlotData
{
    public bool Invalidate { get; set; }
}

/// <summary>An entry of a list: it shows one item and tells of clicks on it.</summary>
public abstract partial class SceneHostSlot<TData, TSlot> : Component where TSlot : SceneHostSlot<TData, TSlot>
{
    /// <summary>Draws the item.</summary>
    public abstract void OnSetData(TData data);

    public TData GetData() => throw new NotImplementedException();
    public void SetData(TData data, Action<TSlot, TData>? clickAction = null, Action<TSlot, TData>? longPressAction = null) => throw new NotImplementedException();
    public void UpdateData(TData data, bool immediate) => throw new NotImplementedException();
    public void InvalidateData() => throw new NotImplementedException();
    public void SetClickAction(Action<TSlot, TData>? action) => throw new NotImplementedException();
    public void SetLongClickAction(Action<TSlot, TData>? action) => throw new NotImplementedException();
    public void OnClick() => throw new NotImplementedException();
    public void OnLongPress() => throw new NotImplementedException();
}

/// <summary>A slot that also knows the config of its screen.</summary>
public abstract class SceneVL2Slot<TData, TSlot> : SceneHostSlot<TData, TSlot> where TSlot : SceneVL2Slot<TData, TSlot>
{
    public SceneVL2BindConfig? sceneConfig { get; private set; }

    public virtual void Bind(SceneVL2BindConfig config)
    {
        sceneConfig = config;
        OnBind();
    }

    public virtual void OnBind() { }
}
