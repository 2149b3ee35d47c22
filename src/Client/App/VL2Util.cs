using Velmora.Data;

namespace Velmora;

/// <summary>What screens need all the time: pictures, texts, rewards, and the way back to the start.</summary>
public static partial class VL2Util
{
    /// <summary>
    /// Set once the tables are loaded; so is the player's data. Loading blocks and init data read them here.
    /// </summary>
    public static VL2DataManager? tableDataManager { get; set; }
    public static VL2UserManager? userDataManager { get; set; }

    internal static VL2DataManager Tables =>
        tableDataManager ?? throw new InvalidOperationException("The tables aren't loaded yet.");
    internal static VL2UserManager User =>
        userDataManager ?? throw new InvalidOperationException("The player's data isn't there yet.");
}
