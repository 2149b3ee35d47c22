using Velmora.Data;

namespace Velmora;

/// <summary>
/// What a screen's loading block made for it. The tables and the player's data come with it:
/// a screen's own init data name a mapper only where a lesson or a story puts another in its place.
/// </summary>
public abstract class ScreenInitData
{
    public VL2DataManager Tables => VL2Util.Tables;
    public VL2UserManager Player => VL2Util.User;
}
