using Orrik.Host;

namespace Velmora;

/// <summary>One of the few cells that show a long list by turns.</summary>
public abstract class SceneHostReuseSlot<TData, TSlot> : UIReuseScrollViewCell
    where TData : class, IReuseCellData
    where TSlot : SceneHostReuseSlot<TData, TSlot>
{
    /// <summary>By then the second press of a hurried finger is over, and somebody quick presses on purpose.</summary>
    const double HurriedSeconds = 0.15;

    TData? data;
    Action<TSlot, TData?>? clickAction;
    Action<TSlot, TData?>? blackOutClickAction;
    Action<TSlot, TData?>? longPressAction;

    public override int Index => data?.Index ?? 0;

    /// <summary>Draws the item; null when there is none.</summary>
    public abstract void OnSetData(TData? data);

    public TData? GetData() => data;

    public void SetData(
        TData? data,
        Action<TSlot, TData?>? clickAction = null,
        Action<TSlot, TData?>? longPressAction = null
    )
    {
        SetClickAction(clickAction);
        SetLongClickAction(longPressAction);
        UpdateData(data, immediate: true);
    }

    /// <summary>The list gives the cell another item; one of another kind counts as none.</summary>
    public sealed override void UpdateData(IReuseCellData? data) => UpdateData(data as TData, immediate: true);

    public void UpdateData(TData? data, bool immediate)
    {
        bool isOther = this.data != data;
        this.data = data;
        if (isOther)
            foreach (var trigger in Object.AllBelow<Trigger>())
                trigger.WakeWithin(HurriedSeconds); // it rests for the item before
        if (isOther || immediate)
            OnSetData(data);
    }

    /// <summary>Draws the same item anew.</summary>
    public void InvalidateData() => OnSetData(data);

    public void SetClickAction(Action<TSlot, TData?>? action) => clickAction = action;

    /// <summary>For clicks on an entry that is shown as not available.</summary>
    public void SetBlackOutClickAction(Action<TSlot, TData?>? action) => blackOutClickAction = action;

    public void SetLongClickAction(Action<TSlot, TData?>? action) => longPressAction = action;

    public void OnClick() => clickAction?.Invoke((TSlot)this, data);

    public void OnBlackOutClick() => blackOutClickAction?.Invoke((TSlot)this, data);

    public void OnLongPress() => longPressAction?.Invoke((TSlot)this, data);
}
