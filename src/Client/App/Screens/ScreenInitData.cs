using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the init data of scenes and popups. Gives access to the tables and the player's data. Derived classes
/// only declare managers of their own if a story or lesson replaces them.
/// </summary>
public abstract class ScreenInitData
{
    public VL2DataManager Tables => VL2Util.Tables;
    public VL2UserManager Player => VL2Util.User;
}
