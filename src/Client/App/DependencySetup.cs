using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets all who ask for the tables or the player's data find them.</summary>
public static class DependencySetup
{
    /// <summary>Loads the tables, and makes a player who knows them.</summary>
    /// <param name="failed">Hears why a table can't be used. The next start compares its file, and mends it.</param>
    public static IEnumerator<object?> Load(Action<Exception> failed)
    {
        var (tables, player) = (new VL2DataManager(), new VL2UserManager());
        tables.Open(loadFailed: error =>
        {
            PatchManager.Instance.DeletePatchList();
            failed(error);
        });
        while (!tables.IsDone)
            yield return null;
        Debug.Log($"VL2D Load Count: {tables.LoadCount}");
        JudgementManager.Instance.InitJudgementData();
        PlayerDependencySetup.Connect(player, tables);
        Connect(tables, player);
    }

    /// <summary>Once the tables are loaded, and the player's managers know them.</summary>
    public static void Connect(VL2DataManager tables, VL2UserManager player) => SetReferences(tables, player);

    /// <summary>Nobody finds them any more.</summary>
    public static void Disconnect() => SetReferences(null, null);

    static void SetReferences(VL2DataManager? tables, VL2UserManager? player)
    {
        (VL2Util.tableDataManager, VL2Util.userDataManager) = (tables, player);
        (ScreenMappers.UserStatusMapper, ScreenMappers.UserItemMapper, ScreenMappers.UserShopMapper) = (
            null,
            null,
            null
        ); // what a story put there
        (WebResponseProcessor.vl2um, WebResponseProcessor.svcPopupStringsMapper) = (player, tables?.StringManager);
        TableSource.GetCountry = static () => ClientAuthInfo.Instance.RegNation;
        WebRequest2Conditional.ConfigMapper = tables?.ConfigManager;
        TemplateAttacherFromAB.UserThemeMapper = player?.User;
        NetworkManager.Instance.SetDataMappers(player?.User, player?.ChatManager);
        GhostPVPEnterProcessor.CheckOpenContents =
            player == null ? static _ => true : VL2UnlockableMenuContents.CheckOpenContents;
    }
}
