using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the managers of contests: rank play and duels. Provides their stages and a countdown that notifies its
/// listeners when it is over.
/// </summary>
public abstract class ContestManager : IStageMapper, IUserStageMapper
{
    DefaultTimer? remainTimer;
    Action? remainTimeOverEvent;

    protected int RemainingSeconds => (int)(remainTimer?.RemainTime ?? 0);

    public ICommonStageBase? GetStageBase(int id) => FindStage(id)?.Row;

    public ICommonUserStage? GetStage(int stageId) => FindStage(stageId)?.UserStage;

    public StageData? GetStageData(int stageId) =>
        FindStage(stageId) is { } stage ? new(stage.UserStage, stage.Row) : null;

    public StageClearResult? OnClearStage(ICommonUserStage currentStage) => new();

    public abstract IGameRecord? GetStageRecord(int stageId);
    public abstract void UpdateStageRecord(IGameRecord newRecord, bool calculateClearCount);
    public abstract bool UnlockNextStage(ICommonUserStage currentStage);

    /// <summary>
    /// Adds a listener for the end of the countdown. If no countdown is running, all listeners are called at once.
    /// </summary>
    public void SetRemainTimeOverListener(Action listener)
    {
        remainTimeOverEvent += listener;
        if (remainTimer is not { RemainTime: >= 1 })
            NotifyTimeOver();
    }

    public void RemoveRemainTimeOverListener(Action listener) => remainTimeOverEvent -= listener;

    protected abstract ContestStage? FindStage(int stageId);

    /// <summary>Updates the badge for new content after the countdown has ended.</summary>
    protected abstract void UpdateTimeTicker();

    protected void StartTimer(string name, int seconds)
    {
        remainTimer = new();
        remainTimer.Initialize(name, seconds);
    }

    /// <summary>Updates the countdown. Called every second.</summary>
    protected void UpdateTimer()
    {
        remainTimer?.Update();
        if (remainTimer is not { RemainTime: < 1 })
            return;
        remainTimer = null;
        OnTimeOver();
        NotifyTimeOver();
    }

    protected virtual void OnTimeOver() { }

    void NotifyTimeOver()
    {
        remainTimeOverEvent?.Invoke();
        UpdateTimeTicker();
    }

    /// <summary>A stage and the player's record for it.</summary>
    protected readonly record struct ContestStage(ContestStageBase Row, CommonUserStage UserStage);
}
