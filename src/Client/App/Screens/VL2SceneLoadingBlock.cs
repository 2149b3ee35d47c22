using Velmora.Data;

namespace Velmora;

/// <summary>A loading block with the tables and the player's data at hand.</summary>
public abstract class VL2SceneLoadingBlock : SceneLoadingBlock
{
    protected static VL2DataManager tableDataManager => VL2Util.Tables;
    protected static VL2UserManager userDataManager => VL2Util.User;
}

/// <summary>The same for popups.</summary>
public abstract class VL2PopupLoadingBlock : PopupLoadingBlock
{
    protected static VL2DataManager tableDataManager => VL2Util.Tables;
    protected static VL2UserManager userDataManager => VL2Util.User;
}
