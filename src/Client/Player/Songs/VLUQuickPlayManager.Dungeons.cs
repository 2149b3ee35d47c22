/*
 * Holds the event dungeons and the selected play mode, which also decides the ticket cost of every
 * UserQuickPlayStage. Selecting a dungeon starts a timer with the seconds until it closes;
 * UpdateRemainingTimer, scheduled by Initialize, advances it and notifies the listeners. Replacing
 * the dungeon list doesn't change a running timer.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Event dungeons, which are song lists that are only open at certain times.
partial class VLUQuickPlayManager
{
    OrderedDictionary<int, QuickDungeonCtx> userQuickDungeonList = [];
    DefaultTimer? currentDungeonRemainTimer;
    Action? remainTimeOverEvent;

    public int CurrentPlayMode { get; private set; }

    public void UpdateQuickDungeonList(List<QuickDungeon> dungeons)
    {
        var now = ServerTimeHelper.GetTime();
        userQuickDungeonList = [];
        foreach (var dungeon in dungeons)
        {
            // If an ID occurs twice, TryAdd keeps the first valid entry.
            if (QuickDungeonCtx.IsValid(dungeon))
                userQuickDungeonList.TryAdd(dungeon.Id, new(dungeon, now));
            else
                Debug.LogWarning($"The event dungeon {dungeon.Id} is ignored, because its opening times are invalid.");
        }
        EvaluateTicker();
    }

    public IReadOnlyList<QuickDungeonCtx> GetQuickDungeonList() => [.. userQuickDungeonList.Values];

    public QuickDungeonCtx? GetQuickDungeon(int id) => userQuickDungeonList.GetValueOrDefault(id);

    /// <summary>Selects an event dungeon. 0 selects the normal song list, which never closes.</summary>
    public void SetQuickDungeonMode(int dungeonId)
    {
        CurrentPlayMode = dungeonId;
        // An unknown ID still gets a timer, but with 0 seconds, so it counts as closed.
        currentDungeonRemainTimer = dungeonId == 0 ? null : new();
        currentDungeonRemainTimer?.Initialize(
            "QuickDungeonRemainTime",
            GetQuickDungeon(dungeonId)?.CloseRemainingTime ?? 0
        );
    }

    public void SetRemainTimeOverListener(Action listener)
    {
        remainTimeOverEvent += listener;
        // Also true without a timer, so the call comes at once in the normal song list and after
        // closing.
        if (currentDungeonRemainTimer is not { RemainTime: >= 1 })
            remainTimeOverEvent();
    }

    public void RemoveRemainTimeOverListener(Action listener) => remainTimeOverEvent -= listener;

    /// <summary>Notifies the listeners once when the selected event dungeon closes. Called every second.</summary>
    void UpdateRemainingTimer()
    {
        currentDungeonRemainTimer?.Update();
        if (currentDungeonRemainTimer is not { RemainTime: < 1 })
            return;
        // Cleared before the call, so that the next tick doesn't notify again and a listener can
        // select another dungeon without losing its new timer.
        currentDungeonRemainTimer = null;
        remainTimeOverEvent?.Invoke();
    }
}
