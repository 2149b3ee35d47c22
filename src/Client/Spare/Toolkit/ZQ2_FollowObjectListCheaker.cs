using Orrik.Host;

namespace Velmora;

/// <summary>
/// While a checkbox is checked, shows or hides the trail of each item of a grid together with the item. Items that were
/// hidden at the start are ignored.
/// </summary>
public class ZQ2_FollowObjectListCheaker : Component
{
    List<SceneObject> l_List = [];

    public required SceneObject o_OriginalGrid { get; set; }
    public VL2Checkbox? comp { get; set; }

    protected override void Started() => l_List = [.. o_OriginalGrid.Children.Where(static child => child.Active)];

    protected override void Frame()
    {
        if (comp?.GetCheck() != true)
            return;
        foreach (var child in l_List)
            if (child.IsAlive && child.Get<ZQ2_FollowObjController>() is { } trail)
                foreach (var copy in trail.m_FObj)
                    copy.Object.Active = child.Active;
    }
}
