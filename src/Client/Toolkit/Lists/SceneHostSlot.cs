using Orrik.Host;

namespace Velmora;

/// <summary>An item that can ask the slot that shows it to draw it anew.</summary>
public abstract class SceneHostSlotData
{
    public bool Invalidate { get; set; }
}

/// <summary>
/// An entry of a list: it shows one item and tells of clicks on it. The layout binds its button to
/// <see cref="OnClick"/>.
/// </summary>
public abstract class SceneHostSlot<TData, TSlot> : Component
    where TSlot : SceneHostSlot<TData, TSlot>
{
    TData currentData = default!;
    Action<TSlot, TData>? clicked;
    Action<TSlot, TData>? longPressed;

    /// <summary>While it draws: whether the item is another one or has changed.</summary>
    protected bool invalidate { get; private set; }

    /// <summary>Draws the item.</summary>
    public abstract void OnSetData(TData data);

    public TData GetData() => currentData;

    /// <summary>Draws the item at once, whatever it showed before.</summary>
    public void SetData(
        TData data,
        Action<TSlot, TData>? clickAction = null,
        Action<TSlot, TData>? longPressAction = null
    )
    {
        SetClickAction(clickAction);
        SetLongClickAction(longPressAction);
        UpdateData(data, immediate: true);
    }

    /// <summary>Draws the item if it is another one, or if it asks for it.</summary>
    public void UpdateData(TData data, bool immediate)
    {
        invalidate = !IsCurrent(data);
        this.currentData = data;
        var slotData = data as SceneHostSlotData;
        if (immediate || invalidate || slotData is { Invalidate: true })
            OnSetData(data);
        invalidate = false;
        slotData?.Invalidate = false;
    }

    /// <summary>Draws the same item anew.</summary>
    public void InvalidateData()
    {
        invalidate = true;
        OnSetData(currentData);
        invalidate = false;
    }

    public void SetClickAction(Action<TSlot, TData>? action) => clicked = action;

    public void SetLongClickAction(Action<TSlot, TData>? action) => longPressed = action;

    public void OnClick() => clicked?.Invoke((TSlot)this, currentData);

    public void OnLongPress() => longPressed?.Invoke((TSlot)this, currentData);

    /// <summary>An equal object is still another one.</summary>
    bool IsCurrent(TData other) =>
        typeof(TData).IsValueType
            ? EqualityComparer<TData>.Default.Equals(currentData, other)
            : ReferenceEquals(currentData, other);
}

/// <summary>A slot that also knows the config of its screen.</summary>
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
