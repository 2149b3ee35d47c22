using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

partial class VL2Util
{
    /// <summary>Takes the running game down and starts it from the beginning, inside the same process.</summary>
    /// <param name="resetAllLocalData">Also forgets all that this device keeps.</param>
    /// <param name="clearLocalCache">Also forgets the login.</param>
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
        // The login lies in another store than the preferences, but belongs to the local data.
        if (resetAllLocalData || clearLocalCache)
            RawUserDataManager.Instance.ClearPrefs();
        RawUserDataManager.Instance.Reset();
        LocalSettingHolder.Reset();
        tableDataManager?.ResetAll();

        Startup.Restart();
        SceneManager.RestartGame();
    }
}
