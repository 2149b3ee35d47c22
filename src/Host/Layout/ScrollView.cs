namespace Orrik.Host;

/// <summary>Moves contents that are larger than their panel: by drag, wheel and code, with momentum and a spring back.</summary>
public partial class ScrollView : Component;
