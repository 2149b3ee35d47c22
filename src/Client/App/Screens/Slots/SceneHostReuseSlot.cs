namespace Velmora;

/// <summary>One of the few cells that show a long list by turns.</summary>
public abstract partial class SceneHostReuseSlot<TData, TSlot> : UIReuseScrollViewCell
    where TData : class, IReuseCellData
    where TSlot : SceneHostReuseSlot<TData, TSlot>
{
    /// <summary>Draws the item; null when there is none.</summary>
    public abstract void OnSetData(TData? data);

    public TData? GetData() => throw new NotImplementedException();
    public void SetData(TData? data, Action<TSlot, TData?>? clickAction = null, Action<TSlot, TData?>? longPressAction = null) => throw new NotImplementedException();
    public void UpdateData(TData? data, bool immediate) => throw new NotImplementedException();
    public void InvalidateData() => throw new NotImplementedException();
    public void SetClickAction(Action<TSlot, TData?>? action) => throw new NotImplementedException();
    public void SetBlackOutClickAction(Action<TSlot, TData?>? action) => throw new NotImplementedException();
    public void SetLongClickAction(Action<TSlot, TData?>? action) => throw new NotImplementedException();
    public void OnClick() => throw new NotImplementedException();
    public void OnBlackOutClick() => throw new NotImplementedException();
    public void OnLongPress() => throw new NotImplementedException();
}
