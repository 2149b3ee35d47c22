using Velmora.Data;

namespace Velmora;

/// <summary>A loading block for scenes with access to the tables and the player's data.</summary>
public abstract class VL2SceneLoadingBlock : SceneLoadingBlock
{
    protected static VL2DataManager tableDataManager => VL2Util.Tables;
    protected static VL2UserManager userDataManager => VL2Util.User;
}

/// <summary>A loading block for popups with access to the tables and the player's data.</summary>
public abstract class VL2PopupLoadingBlock : PopupLoadingBlock
{
    protected static VL2DataManager tableDataManager => VL2Util.Tables;
    protected static VL2UserManager userDataManager => VL2Util.User;
}
