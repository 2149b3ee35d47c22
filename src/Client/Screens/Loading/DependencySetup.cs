using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Gives screens and services access to the loaded tables and the player's data.</summary>
public static class DependencySetup
{
    /// <summary>Loads the tables, creates the player's data and connects both.</summary>
    /// <param name="failed">
    /// Called when a table can't be loaded. The patch list is deleted first, so the next start checks all files and
    /// repairs damaged ones. The routine doesn't end in this case.
    /// </param>
    public static IEnumerator<object?> Load(Action<Exception> failed)
    {
        var tables = new VL2DataManager();
        var player = new VL2UserManager();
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

    /// <summary>
    /// Makes the tables and the player's data available. Call it after <see cref="PlayerDependencySetup.Connect"/>.
    /// </summary>
    public static void Connect(VL2DataManager tables, VL2UserManager player) => SetReferences(tables, player);

    /// <summary>Removes all references to the tables and the player's data.</summary>
    public static void Disconnect() => SetReferences(tables: null, player: null);

    static void SetReferences(VL2DataManager? tables, VL2UserManager? player)
    {
        VL2Util.tableDataManager = tables;
        VL2Util.userDataManager = player;

        // A story may have left its own data here.
        ScreenMappers.UserStatusMapper = null;
        ScreenMappers.UserItemMapper = null;
        ScreenMappers.UserShopMapper = null;

        WebResponseProcessor.vl2um = player;
        WebResponseProcessor.svcPopupStringsMapper = tables?.StringManager;
        TableSource.GetCountry = static () => ClientAuthInfo.Instance.RegNation;
        WebRequest2Conditional.ConfigMapper = tables?.ConfigManager;
        TemplateAttacherFromAB.UserThemeMapper = player?.User;
        NetworkManager.Instance.SetDataMappers(player?.User, player?.ChatManager);
        GhostPVPEnterProcessor.CheckOpenContents =
            player == null ? static _ => true : VL2UnlockableMenuContents.CheckOpenContents;
        RewardDetails.Connect();
    }
}
