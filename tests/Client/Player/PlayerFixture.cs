using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Sets up a player with the sample tables, but without screens and server. Tests advance the clock by hand.
/// </summary>
sealed class PlayerFixture : IDisposable
{
    static readonly Lazy<LoadedTables> sampleTables = new(static () => LoadTables(Repository.File("content/tables")));

    readonly IUIStringMapper previousUITexts = StringAccessor.UI;
    readonly IPopupStringMapper previousPopupTexts = StringAccessor.Popup;
    readonly GameHost host;

    public PlayerFixture()
    {
        Platform.Preferences = new MemoryPreferences();
        GameStateManager.Restart();
        Log.Sink = (_, text) => LogMessages.Enqueue(text);
        host = GameHost.CreateForTests(static () =>
        {
            Template.Create<RoutineTaskManager>();
            Template.Create<ServerTimeHelper>();
        });
        StringAccessor.UI = sampleTables.Value.UI;
        StringAccessor.Popup = sampleTables.Value.Popup;
        StringAccessor.IsOpened = true;
        WebRequest2.UI = UI;
        PlayerDependencySetup.Connect(Player, Tables);
        PlayerDependencySetup.ConnectNotifications(Player, UI);
    }

    public static VL2DataManager Tables => sampleTables.Value.Tables;

    /// <summary>
    /// Loads the tables and texts of a folder. Loading replaces the global texts, so this method restores them
    /// afterwards.
    /// </summary>
    public static LoadedTables LoadTables(string folder)
    {
        var currentUITexts = StringAccessor.UI;
        var currentPopupTexts = StringAccessor.Popup;
        var tables = new VL2DataManager();
        tables.Load(new(TableFormat.Csv, folder));
        var uiTexts = StringAccessor.UI;
        var popupTexts = StringAccessor.Popup;
        StringAccessor.UI = currentUITexts;
        StringAccessor.Popup = currentPopupTexts;
        return new(tables, uiTexts, popupTexts);
    }

    /// <summary>The texts of the sample tables.</summary>
    public static (IUIStringMapper UI, IPopupStringMapper Popup) Texts =>
        (sampleTables.Value.UI, sampleTables.Value.Popup);

    public VL2UserManager Player { get; } = new();
    public HeadlessWebUI UI { get; } = new();

    /// <summary>Everything that was logged, also by other threads.</summary>
    public ConcurrentQueue<string> LogMessages { get; } = [];

    /// <summary>Advances the clock and runs one frame at the new time.</summary>
    public void Advance(double seconds = 1.0 / 60) => host.Step(seconds);

    public static bool IsBadgeVisible(string badge) => TickerManager.Instance.FindNode(badge).NeedTicker();

    public void Dispose()
    {
        host.Dispose();
        Log.Sink = null;
        StringAccessor.UI = previousUITexts;
        StringAccessor.Popup = previousPopupTexts;
        StringAccessor.IsOpened = false;
        WebRequest2.UI = new HeadlessWebUI();
        TickerManager.Restart();
        GameStateManager.Restart();
    }
}

/// <summary>The tables of a folder with their texts.</summary>
sealed record LoadedTables(VL2DataManager Tables, IUIStringMapper UI, IPopupStringMapper Popup);

/// <summary>Records the conditions that are reported to the missions.</summary>
sealed class QuestConditionRecorder : List<QuestCondition>, IUserQuestMapper
{
    public IReadOnlyList<QuestBase> CheckQuest(params IEnumerable<QuestCondition> conditions)
    {
        AddRange(conditions);
        return [];
    }
}
