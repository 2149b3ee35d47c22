using System.Globalization;

namespace Velmora;

/// <summary>Opens parts of the game as the player gets on.</summary>
public sealed class VLUUnlockManager : IUserUnlockMapper
{
    readonly OrderedDictionary<UnlockableContentsType, IUnlockableContentsMapper> contents = [];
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
        if (!contents.TryAdd(type, owner))
            throw new ArgumentException($"Already exist Content : {type}");
    }

    public IUnlockConditionChecker GetConditionChecker() =>
        conditionChecker ?? throw new InvalidOperationException("The unlock manager isn't initialized.");

    public void ProcessUnlock()
    {
        foreach (var (type, owner) in contents)
        foreach (var opened in owner.UnlockAndPickContents(GetConditionChecker()))
            Note(type, opened);
    }

    public void UpdateAllContentsState()
    {
        foreach (var owner in contents.Values)
            owner.UpdateContentsState(GetConditionChecker());
    }

    static void Note(UnlockableContentsType type, object opened)
    {
        var text = Convert.ToString(opened, CultureInfo.InvariantCulture)!;
        if (type == UnlockableContentsType.MenuContents)
        {
            new UnlockMenuContentsNamesFlag().Add(text);
            return;
        }
        UnlockStoryEpisodeIndicesState.Instance.Add((int)opened);
        new UnlockStoryQuestIndicesFlag().Add(text);
    }
}
