using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>An item of a long list that a few cells show by turns.</summary>
public interface IReuseCellData
{
    int Index { get; set; }
}

/// <summary>One of these cells.</summary>
public abstract class UIReuseScrollViewCell : Component
{
    /// <summary>The place of its item in the list.</summary>
    public virtual int Index
    {
        get
        {
            Debug.LogWarning("override me");
            return 0;
        }
    }

    /// <summary>Whether it shows the list's chosen item.</summary>
    public bool IsSelected { get; internal set; }

    public virtual void UpdateData(IReuseCellData? data) { }

    public virtual void OnDragFinished(IReuseCellData? data) { }
}
