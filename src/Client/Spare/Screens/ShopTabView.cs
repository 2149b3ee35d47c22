using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Tab button of a shop whose layout has separate objects for the selected and the unselected state.</summary>
public sealed class ShopTabView : Component
{
    public ShopTabType TabType { get; private set; } = ShopTabType.Prism;

    /// <summary>Object that is only visible while the tab is selected.</summary>
    public SceneObject? Activate { get; init; }

    /// <summary>Object that is only visible while the tab is not selected.</summary>
    public SceneObject? Deactivate { get; init; }

    public void Init(ShopTabType tabType) => TabType = tabType;

    public void ApplyTab(ShopTabType tabType)
    {
        Activate?.Active = tabType == TabType;
        Deactivate?.Active = tabType != TabType;
    }
}
