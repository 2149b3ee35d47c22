using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A tab button of a layout that has two looks for it.</summary>
public sealed class ShopTabView : Component
{
    public ShopTabType TabType { get; private set; } = ShopTabType.Prism;

    /// <summary>Only there while the tab is chosen, and only while it isn't.</summary>
    public SceneObject? Activate { get; init; }
    public SceneObject? Deactivate { get; init; }

    public void Init(ShopTabType tabType) => TabType = tabType;

    public void ApplyTab(ShopTabType tabType)
    {
        Activate?.Active = tabType == TabType;
        Deactivate?.Active = tabType != TabType;
    }
}
