using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Item of a <see cref="UIReuseGrid"/>.</summary>
public interface IReuseCellData
{
    /// <summary>Index of the item in the list, which the grid sets before it shows the item.</summary>
    int Index { get; set; }
}

/// <summary>Cell of a <see cref="UIReuseGrid"/>. It shows different items while the list scrolls.</summary>
public abstract class UIReuseScrollViewCell : Component
{
    /// <summary>Index of the item that the cell shows. Subclasses have to override this if anything reads it.</summary>
    public virtual int Index
    {
        get
        {
            Debug.LogWarning("override me");
            return 0;
        }
    }

    /// <summary>Whether the cell shows the selected item of the list.</summary>
    public bool IsSelected { get; internal set; }

    /// <summary>Shows an item.</summary>
    public virtual void UpdateData(IReuseCellData? data) { }

    /// <summary>Called when the player has stopped dragging the list.</summary>
    public virtual void OnDragFinished(IReuseCellData? data) { }
}
