using Orrik.Host;

namespace Velmora;

/// <summary>An item that can request that its slot is updated.</summary>
public abstract class SceneHostSlotData
{
    public bool Invalidate { get; set; }
}

/// <summary>
/// A list entry that shows one item and reports clicks on it. The layout connects its button with
/// <see cref="OnClick"/>.
/// </summary>
public abstract class SceneHostSlot<TData, TSlot> : Component
    where TSlot : SceneHostSlot<TData, TSlot>
{
    TData currentData = default!;
    Action<TSlot, TData>? clicked;
    Action<TSlot, TData>? longPressed;

    /// <summary>During <see cref="OnSetData"/>: whether the item is a different one or has changed.</summary>
    protected bool invalidate { get; private set; }

    /// <summary>Updates the slot to show an item.</summary>
    public abstract void OnSetData(TData data);

    public TData GetData() => currentData;

    /// <summary>Shows an item. The slot is updated even if it already shows this item.</summary>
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

    /// <summary>
    /// Shows an item. If the slot already shows it, the slot is only updated on request, by the caller or by the item.
    /// </summary>
    public void UpdateData(TData data, bool immediate)
    {
        invalidate = !IsCurrent(data);
        currentData = data;
        var slotData = data as SceneHostSlotData;
        if (immediate || invalidate || slotData is { Invalidate: true })
            OnSetData(data);
        invalidate = false;
        slotData?.Invalidate = false;
    }

    /// <summary>Updates the slot after its item has changed.</summary>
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

    /// <summary>
    /// Whether the slot already shows an item. Objects are compared by reference, because equal ones may still be
    /// different items.
    /// </summary>
    bool IsCurrent(TData other) =>
        typeof(TData).IsValueType
            ? EqualityComparer<TData>.Default.Equals(currentData, other)
            : ReferenceEquals(currentData, other);
}
