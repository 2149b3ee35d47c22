using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

partial class VL2Util
{
    /// <summary>Ends the running game and starts it from the beginning, inside the same process.</summary>
    /// <param name="resetAllLocalData">
    /// Whether to delete everything that the game has stored on this device, including the login.
    /// </param>
    /// <param name="clearLocalCache">Whether to delete the stored login.</param>
    public static void RestartGame(bool resetAllLocalData, bool clearLocalCache)
    {
        NetworkManager.Instance.TurnOff();
        ScenarioPlayer.DestroyInstance();
        VL2AudioPlayer.StopBGM();
        TaskScheduler.Instance.Clear();
        SceneHostConfig.ClearScehduling();
        PatchManager.Instance.Clear();
        WebTaskManager.ClearTasks();
        TickerManager.Restart();
        SceneStack.Restart();
        GameStateManager.Instance.Close();
        GameStateManager.Restart();
        LoginProcessor.Restart();

        if (resetAllLocalData)
        {
            SDKManager.GetInstance().ClearSDKInfolist();
            GameSettingManager.Instance.DiscardChanges();
            Platform.Preferences.DeleteAll();
            Platform.Preferences.Flush();
        }
        userDataManager?.ResetAll();
        // The login is local data, too, but is not stored in the preferences.
        if (resetAllLocalData || clearLocalCache)
            RawUserDataManager.Instance.ClearPrefs();
        RawUserDataManager.Instance.Reset();
        LocalSettingHolder.Reset();
        tableDataManager?.ResetAll();

        Startup.Restart();
        SceneManager.RestartGame(); // Lets the loading scene know that this is a restart.
    }
}
