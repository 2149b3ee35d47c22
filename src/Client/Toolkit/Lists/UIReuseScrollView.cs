using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>The scroll view of a long list.</summary>
public class UIReuseScrollView : ScrollView
{
    /// <summary>Follows all that moves the contents, within the same frame.</summary>
    internal UIReuseGrid? List { get; set; }

    public void MoveRelative(Vector3 offset) => MoveBy(new(offset.X, offset.Y));

    protected override void LateFrame()
    {
        base.LateFrame();
        if (List is { IsOn: true })
            List.UpdateCells();
    }
}
