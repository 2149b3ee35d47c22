using Velmora.Data;

namespace Velmora;

/// <summary>Lets all who ask for the tables or the player's data find them.</summary>
public static class GameWiring
{
    /// <summary>Once the tables are loaded, and the player's managers know them.</summary>
    public static void Connect(VL2DataManager tables, VL2UserManager player) => Fill(tables, player);

    /// <summary>Nobody finds them any more.</summary>
    public static void Disconnect() => Fill(null, null);

    static void Fill(VL2DataManager? tables, VL2UserManager? player)
    {
        (VL2Util.tableDataManager, VL2Util.userDataManager) = (tables, player);
        (WebResponseProcessor.vl2um, WebResponseProcessor.svcPopupStringsMapper) = (player, tables?.StringManager);
        WebRequest2Conditional.ConfigMapper = tables?.ConfigManager;
        TemplateAttacherFromAB.UserThemeMapper = player?.User;
    }
}
