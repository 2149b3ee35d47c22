using Velmora.Data;

namespace Velmora;

/// <summary>Functions that many screens share: textures, sprites, texts, rewards and restarting the game.</summary>
public static partial class VL2Util
{
    /// <summary>The loaded tables, or null until start-up has loaded them.</summary>
    public static VL2DataManager? tableDataManager { get; set; }

    /// <summary>The player's data, or null until start-up has loaded the tables.</summary>
    public static VL2UserManager? userDataManager { get; set; }

    internal static VL2DataManager Tables =>
        tableDataManager
        ?? throw new InvalidOperationException("The tables are not loaded yet. DependencySetup.Load loads them.");
    internal static VL2UserManager User =>
        userDataManager
        ?? throw new InvalidOperationException(
            "The player's data are not available yet. DependencySetup.Load creates them."
        );
}
