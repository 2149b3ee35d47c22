using Velmora.Data;

namespace Velmora;

/// <summary>Asks whether the player has reached something new.</summary>
public interface IUserUnlockMapper
{
    /// <summary>Opens what has become available, and notes it for the screens that tell of it.</summary>
    void ProcessUnlock();

    /// <summary>Looks at all of it again, without a word.</summary>
    void UpdateAllContentsState();
}

/// <summary>What kind of things can open.</summary>
public enum UnlockableContentsType
{
    MainQuest,
    MenuContents,
    MAX,
}

/// <summary>A manager whose things open as the player gets on.</summary>
public interface IUnlockableContentsMapper
{
    /// <summary>What opened just now: the ids of quests, or the names of menu entries.</summary>
    IReadOnlyList<object> UnlockAndPickContents(IUnlockConditionChecker conditionChecker);

    void UpdateContentsState(IUnlockConditionChecker conditionChecker);
}

/// <summary>Knows how far the player has come.</summary>
public interface IUnlockConditionChecker
{
    /// <summary>Whether the value is a condition at all.</summary>
    bool IsValidCondition(ConditionType type, int value);

    bool CheckCondition(ConditionType type, int value);
    bool CheckAll(IUnlockCondition conditions, params ReadOnlySpan<ConditionType> excludes);
}
