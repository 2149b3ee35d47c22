/*
 * Builds a player on the sample tables and replaces the global services around it with test
 * versions. The constructor captures the log, starts the host, sets the texts and then wires the
 * player; Dispose stops the host and puts the globals back. The loaded tables are shared by all
 * instances, while the player, front and log belong to one. Because the services are static, two
 * instances must not be in use at the same time.
 */
using System.Collections.Concurrent;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// A player with the sample tables, without screens and without a server, on a clock that tests move.
/// </summary>
sealed class PlayerWorld : IDisposable
{
    static readonly Lazy<(VL2DataManager Tables, IUIStringMapper UI, IPopupStringMapper Popup)> content = new(
        static () =>
            Load(Repository.File("content/tables"))
    );

    /// <summary>
    /// Read by the field initializer, so before the constructor body replaces the texts.
    /// </summary>
    readonly (IUIStringMapper, IPopupStringMapper) usualTexts = (StringAccessor.UI, StringAccessor.Popup);
    readonly GameHost host;

    public PlayerWorld()
    {
        Machine.Preferences = new MemoryPreferences();
        GameStateManager.Restart();
        // Set before the host and the wiring, so that their messages are recorded too.
        Log.Sink = (_, text) => Logged.Enqueue(text);
        host = GameHost.ForTests(static () =>
        {
            Template.Create<RoutineTaskManager>();
            Template.Create<ServerTimeHelper>();
        });
        (StringAccessor.UI, StringAccessor.Popup, StringAccessor.IsOpened) = (
            content.Value.UI,
            content.Value.Popup,
            true
        );
        WebRequest2.Front = Front;
        PlayerWiring.Wire(Player, Tables);
        PlayerWiring.WireNotices(Player, Front);
    }

    public static VL2DataManager Tables => content.Value.Tables;

    public static (VL2DataManager Tables, IUIStringMapper UI, IPopupStringMapper Popup) Load(string folder)
    {
        var usual = (StringAccessor.UI, StringAccessor.Popup);
        var tables = new VL2DataManager();
        tables.Load(new(TableForm.Texts, folder));
        // Load has written the texts into StringAccessor, so they are picked up there before the
        // previous ones are put back.
        var texts = (StringAccessor.UI, StringAccessor.Popup);
        (StringAccessor.UI, StringAccessor.Popup) = usual;
        return (tables, texts.UI, texts.Popup);
    }

    /// <summary>The words of the sample tables.</summary>
    public static (IUIStringMapper UI, IPopupStringMapper Popup) Texts => (content.Value.UI, content.Value.Popup);

    public VL2UserManager Player { get; } = new();
    public HeadlessFront Front { get; } = new();
    public ConcurrentQueue<string> Logged { get; } = []; // other threads write, too

    /// <summary>Lets the time go by, frame by frame where something has to happen on the way.</summary>
    public void Pass(double seconds = 1.0 / 60) => host.Step(seconds);

    public static bool IsLit(string badge) => TickerManager.Instance.FindNode(badge).NeedTicker();

    public void Dispose()
    {
        host.Dispose();
        Log.Sink = null;
        (StringAccessor.UI, StringAccessor.Popup) = usualTexts;
        StringAccessor.IsOpened = false;
        WebRequest2.Front = new HeadlessFront();
        TickerManager.Restart();
        GameStateManager.Restart();
    }
}

/// <summary>Notes what is reported to the missions.</summary>
sealed class GoalList : List<QuestCondition>, IUserQuestMapper
{
    /// <summary>
    /// Stores the conditions in the list itself and returns no quests, so a test can check what was
    /// reported.
    /// </summary>
    public IReadOnlyList<QuestBase> CheckQuest(params IEnumerable<QuestCondition> deed)
    {
        AddRange(deed);
        return [];
    }
}
