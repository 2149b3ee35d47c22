using Orrik.Host;

namespace Velmora;

/// <summary>One of the few cells that show a long list by turns.</summary>
public abstract class SceneHostReuseSlot<TData, TSlot> : UIReuseScrollViewCell
    where TData : class, IReuseCellData
    where TSlot : SceneHostReuseSlot<TData, TSlot>
{
    /// <summary>By then the second press of a hurried finger is over, and somebody quick presses on purpose.</summary>
    const double AccidentalClickSeconds = 0.15;

    TData? currentData;
    Action<TSlot, TData?>? clicked;
    Action<TSlot, TData?>? blackOutClicked;
    Action<TSlot, TData?>? longPressed;

    public override int Index => currentData?.Index ?? 0;

    /// <summary>Draws the item; null when there is none.</summary>
    public abstract void OnSetData(TData? data);

    public TData? GetData() => currentData;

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
        bool isNewItem = this.currentData != data;
        this.currentData = data;
        if (isNewItem)
            foreach (var trigger in Object.FindAllInChildren<Trigger>())
                trigger.AcceptClicksWithin(AccidentalClickSeconds); // it rests for the item before
        if (isNewItem || immediate)
            OnSetData(data);
    }

    /// <summary>Draws the same item anew.</summary>
    public void InvalidateData() => OnSetData(currentData);

    public void SetClickAction(Action<TSlot, TData?>? action) => clicked = action;

    /// <summary>For clicks on an entry that is shown as not available.</summary>
    public void SetBlackOutClickAction(Action<TSlot, TData?>? action) => blackOutClicked = action;

    public void SetLongClickAction(Action<TSlot, TData?>? action) => longPressed = action;

    public void OnClick() => clicked?.Invoke((TSlot)this, currentData);

    public void OnBlackOutClick() => blackOutClicked?.Invoke((TSlot)this, currentData);

    public void OnLongPress() => longPressed?.Invoke((TSlot)this, currentData);
}
