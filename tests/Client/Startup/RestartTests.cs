/*
 * Checks on a bare GameHost, without the game's scenes, what a restart keeps and what it drops.
 * The host calls back on each start, which the field starts counts.
 */
using Orrik.Foundation;
using Orrik.Host;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Tests;

public sealed class RestartTests : IDisposable
{
    readonly GameHost host;
    int starts;

    public RestartTests()
    {
        Platform.Preferences = new MemoryPreferences();
        GameStateManager.Restart();
        host = GameHost.CreateForTests(() => starts++);
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_restart_deletes_stored_data_only_on_request(bool resetAllLocalData, bool keepsData)
    {
        int taskRuns = 0;
        TaskScheduler.Instance.RegisterScheduledTask(() => taskRuns++, 1);
        Platform.Preferences.SetInt("volume", 3);
        LocalSettingHolder.SetInt("page", 2);
        GameStateManager.Instance.GetState<FirstTimeExecuteState>().IsFirstTimeExecute = true;
        var screen = Template.Create<Label>(host.UiRoot.Parent);

        VL2Util.RestartGame(resetAllLocalData, clearLocalCache: false);
        host.Step();
        // The task was registered with an interval of 1, so it would run in these three seconds if
        // it had survived the restart.
        for (int i = 0; i < 3; i++)
            host.Step(1);

        // The two starts are the first one and the restart.
        Assert.Equal((2, 0, false), (starts, taskRuns, screen.IsAlive));
        Assert.Equal(keepsData, Platform.Preferences.Has("volume"));
        Assert.Equal(keepsData, GameStateManager.Instance.GetState<FirstTimeExecuteState>().IsFirstTimeExecute);
        // This value is gone in both cases, even when the preferences are kept.
        Assert.Null(LocalSettingHolder.FindValue("page"));
    }
}
