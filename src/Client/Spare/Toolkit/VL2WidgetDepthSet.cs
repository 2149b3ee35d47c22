using Orrik.Host;

namespace Velmora;

/// <summary>
/// Named depths, which determine the drawing order of widgets and panels. For an unknown name, the methods return false
/// and change nothing.
/// </summary>
public class VL2WidgetDepthSet : Component
{
    public readonly record struct DepthSet(string Name, int Depth);

    /// <summary>The depths. If several have the same name, the first one applies.</summary>
    public DepthSet[] depthSet { get; set; } = [];

    public bool ApplyDepth(Widget widget, string name) => Apply(name, depth => widget.Depth = depth);

    public bool ApplyDepth(Panel panel, string name) => Apply(name, depth => panel.Depth = depth);

    public bool ApplyRenderQueue(Panel panel, string name) => Apply(name, depth => panel.StartRenderQueue = depth);

    bool Apply(string name, Action<int> set)
    {
        int index = Array.FindIndex(depthSet, entry => entry.Name == name);
        if (index < 0)
            return false;
        set(depthSet[index].Depth);
        return true;
    }
}
