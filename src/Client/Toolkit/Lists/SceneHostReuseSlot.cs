using Orrik.Host;

namespace Velmora;

/// <summary>A cell of a virtualized list, which shows different items as the list scrolls.</summary>
public abstract class SceneHostReuseSlot<TData, TSlot> : UIReuseScrollViewCell
    where TData : class, IReuseCellData
    where TSlot : SceneHostReuseSlot<TData, TSlot>
{
    /// <summary>
    /// A button ignores clicks for a while after it has sent a request. If its cell receives another item meanwhile,
    /// the button accepts clicks again after this many seconds at the latest. That is long enough to ignore an
    /// accidental double click, and too short to be noticed by players who click quickly.
    /// </summary>
    const double AccidentalClickSeconds = 0.15;

    TData? currentData;
    Action<TSlot, TData?>? clicked;
    Action<TSlot, TData?>? blackOutClicked;
    Action<TSlot, TData?>? longPressed;

    public override int Index => currentData?.Index ?? 0;

    /// <summary>Updates the cell to show an item, or null if there is none.</summary>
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

    /// <summary>Shows another item. Called by the list. An item of an unexpected type counts as null.</summary>
    public sealed override void UpdateData(IReuseCellData? data) => UpdateData(data as TData, immediate: true);

    public void UpdateData(TData? data, bool immediate)
    {
        bool isNewItem = currentData != data;
        currentData = data;
        if (isNewItem)
            foreach (var trigger in Object.FindAllInChildren<Trigger>())
                trigger.AcceptClicksWithin(AccidentalClickSeconds);
        if (isNewItem || immediate)
            OnSetData(data);
    }

    /// <summary>Updates the cell after its item has changed.</summary>
    public void InvalidateData() => OnSetData(currentData);

    public void SetClickAction(Action<TSlot, TData?>? action) => clicked = action;

    /// <summary>Sets the action for clicks on an item that is shown as unavailable.</summary>
    public void SetBlackOutClickAction(Action<TSlot, TData?>? action) => blackOutClicked = action;

    public void SetLongClickAction(Action<TSlot, TData?>? action) => longPressed = action;

    public void OnClick() => clicked?.Invoke((TSlot)this, currentData);

    public void OnBlackOutClick() => blackOutClicked?.Invoke((TSlot)this, currentData);

    public void OnLongPress() => longPressed?.Invoke((TSlot)this, currentData);
}
