using Velmora.Data;

namespace Velmora;

/// <summary>Unlocks parts of the game when the player has fulfilled their conditions.</summary>
public interface IUserUnlockMapper
{
    /// <summary>Unlocks everything that has become available, and stores it for the screens that announce it.</summary>
    void ProcessUnlock();

    /// <summary>Updates the state of everything that can be unlocked, without announcing it.</summary>
    void UpdateAllContentsState();
}

/// <summary>The parts of the game that can be unlocked.</summary>
public enum UnlockableContentsType
{
    MainQuest,
    MenuContents,
    MAX,
}

/// <summary>A manager of contents that are unlocked as the player progresses.</summary>
public interface IUnlockableContentsMapper
{
    /// <summary>
    /// Unlocks everything that has become available and returns it: the IDs of quests, or the names of menu entries.
    /// </summary>
    IReadOnlyList<object> UnlockAndPickContents(IUnlockConditionChecker conditionChecker);

    /// <summary>Updates the state of all contents without announcing it.</summary>
    void UpdateContentsState(IUnlockConditionChecker conditionChecker);
}

/// <summary>Checks conditions on the player's progress.</summary>
public interface IUnlockConditionChecker
{
    /// <summary>
    /// Returns whether the value is a valid condition. Tables contain invalid values if there is no condition.
    /// </summary>
    bool IsValidCondition(ConditionType type, int value);

    /// <summary>Returns whether the player fulfills a condition. Invalid conditions count as fulfilled.</summary>
    bool CheckCondition(ConditionType type, int value);

    /// <summary>
    /// Returns whether the player fulfills all conditions, except for those of the excluded types. A negative value
    /// can't be fulfilled.
    /// </summary>
    bool CheckAll(IUnlockCondition conditions, params ReadOnlySpan<ConditionType> excludes);
}
