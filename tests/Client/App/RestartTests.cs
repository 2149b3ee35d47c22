/*
 * Checks that a restart starts the game again and drops scheduled tasks, screens and page
 * settings, while preferences and the first-time state go only if all local data is reset. The
 * constructor sets empty in-memory preferences and a new game state before it creates the host, so
 * cases do not affect each other.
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
        Machine.Preferences = new MemoryPreferences();
        GameStateManager.Restart();
        host = GameHost.ForTests(() => starts++);
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void TheGameStartsAgainAndForgetsOnlyWhatItIsAskedTo(bool resetAllLocalData, bool stays)
    {
        int runs = 0;
        TaskScheduler.Instance.RegisterScheduledTask(() => runs++, 1);
        Machine.Preferences.SetInt("volume", 3);
        LocalSettingHolder.SetInt("page", 2);
        GameStateManager.Instance.GetState<FirstTimeExecuteState>().IsFirstTimeExecute = true;
        var screen = Template.Create<Label>(host.Ui.Parent);

        VL2Util.RestartGame(resetAllLocalData, clearLocalCache: false);
        host.Step();
        for (int i = 0; i < 3; i++)
            host.Step(1);

        // The count of 2 includes the first start. The three steps of 1 above give a surviving
        // task the chance to raise runs.
        Assert.Equal((2, 0, false), (starts, runs, screen.Alive));
        Assert.Equal(stays, Machine.Preferences.Has("volume"));
        Assert.Equal(stays, GameStateManager.Instance.GetState<FirstTimeExecuteState>().IsFirstTimeExecute);
        Assert.Null(LocalSettingHolder.FindValue("page"));
    }
}
