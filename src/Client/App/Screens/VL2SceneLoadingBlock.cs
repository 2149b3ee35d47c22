using Velmora.Data;

namespace Velmora;

/// <summary>A loading block with the tables and the player's data at hand. Both are null until the boot loading scene sets them.</summary>
public abstract class VL2SceneLoadingBlock : SceneLoadingBlock
{
    public static VL2DataManager? tableDataManager { get; set; }
    public static VL2UserManager? userDataManager { get; set; }
}

/// <summary>The same for popups.</summary>
public abstract class VL2PopupLoadingBlock : PopupLoadingBlock
{
    public static VL2DataManager? tableDataManager { get; set; }
    public static VL2UserManager? userDataManager { get; set; }
}
