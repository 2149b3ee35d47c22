/*
 * Runs the unlock passes over the registered kinds of content. Owners register through
 * AddUnlockableContents, and Initialize has to create the condition checker before a pass reaches
 * an owner. ProcessUnlock stores what was newly unlocked, while UpdateAllContentsState only
 * refreshes the states.
 */
using System.Globalization;

namespace Velmora;

/// <summary>Unlocks parts of the game as the player progresses.</summary>
public sealed class VLUUnlockManager : IUserUnlockMapper
{
    /// <summary>
    /// Passes visit the owners in the order of registration. Each type can have one owner, and a
    /// second registration throws.
    /// </summary>
    readonly OrderedDictionary<UnlockableContentsType, IUnlockableContentsMapper> managers = [];
    IUnlockConditionChecker? conditionChecker;

    public void Initialize(
        IUserStatusMapper userStatusMapper,
        IUserMainQuestMapper userMainQuestMapper,
        IUserQuickPlayMapper userQuickPlayMapper
    ) =>
        conditionChecker = new UnlockConditionCheckProcessor(
            userStatusMapper,
            userMainQuestMapper,
            userQuickPlayMapper
        );

    public void AddUnlockableContents(UnlockableContentsType type, IUnlockableContentsMapper owner)
    {
        if (!managers.TryAdd(type, owner))
            throw new ArgumentException($"Already exist Content : {type}");
    }

    public IUnlockConditionChecker GetConditionChecker() =>
        conditionChecker
        ?? throw new InvalidOperationException("The unlock manager is not initialized. Call Initialize first.");

    public void ProcessUnlock()
    {
        foreach (var (type, manager) in managers)
        {
            // Owners report only what this call has unlocked, so each entry is stored as it comes.
            foreach (var unlocked in manager.UnlockAndPickContents(GetConditionChecker()))
                StoreUnlocked(type, unlocked);
        }
    }

    public void UpdateAllContentsState()
    {
        foreach (var manager in managers.Values)
            manager.UpdateContentsState(GetConditionChecker());
    }

    /// <summary>Stores what was unlocked for the screens that announce it.</summary>
    static void StoreUnlocked(UnlockableContentsType type, object unlocked)
    {
        string text = Convert.ToString(unlocked, CultureInfo.InvariantCulture)!;
        if (type == UnlockableContentsType.MenuContents)
        {
            new UnlockMenuContentsNamesFlag().Add(text);
            return;
        }
        // Types other than MenuContents must deliver boxed ints, or this cast throws. Quest 12 is
        // stored as the number 12 and as the text "12".
        UnlockStoryEpisodeIndicesState.Instance.Add((int)unlocked);
        new UnlockStoryQuestIndicesFlag().Add(text);
    }
}
