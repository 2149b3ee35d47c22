using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Scroll view of a <see cref="UIReuseGrid"/>.</summary>
public class UIReuseScrollView : ScrollView
{
    /// <summary>
    /// The grid in this view. It is updated after the view has scrolled, so that its cells are right in the same frame.
    /// </summary>
    internal UIReuseGrid? List { get; set; }

    public void MoveRelative(Vector3 offset) => MoveBy(new(offset.X, offset.Y));

    protected override void LateFrame()
    {
        base.LateFrame();
        if (List is { IsOn: true })
            List.UpdateCells();
    }
}
