using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>One of the few cells in which a long list shows its items, one after another.</summary>
public abstract class UIReuseScrollViewCell : Component
{
    /// <summary>The place of the item that it shows.</summary>
    public virtual int Index
    {
        get
        {
            Debug.LogWarning("override me");
            return 0;
        }
    }

    public abstract void UpdateData(IReuseCellData data);

    /// <summary>A drag of the list has ended.</summary>
    public abstract void OnDragFinished(IReuseCellData data);
}
