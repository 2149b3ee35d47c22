using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// These classes store what the player has unlocked until a screen has announced it.

/// <summary>Stores the names of unlocked parts of the menu until they are announced.</summary>
public sealed class UnlockMenuContentsNamesFlag()
    : UserPrefsWrapStringArray("UNLOCK_MENUCONTENTSNAMES_FLAG", "@", allowSameValue: false)
{
    /// <summary>Returns the keys of the messages that announce the unlocked parts, and clears the list.</summary>
    public List<string> TakeMessages(IMenuContentsMapper menuContentsMapper)
    {
        var names = Get();
        Reset();
        foreach (string name in names)
            Debug.Log($"ShowMenuContentsUnlockPopup name : {name}");
        return
        [
            .. names
                .Select(name => menuContentsMapper.GetMenuContents(name)?.UnlockPopupStringKey)
                .OfType<string>()
                .Where(static key => key != ""),
        ];
    }
}

/// <summary>Stores the IDs of unlocked quests until the story player has processed them.</summary>
public sealed class UnlockStoryQuestIndicesFlag()
    : UserPrefsWrapStringArray("UNLOCK_STORYQUESTINDICES_FLAG", "@", allowSameValue: false);

/// <summary>Stores the sorted IDs of unlocked quests until the popup about new episodes has announced them.</summary>
public sealed class UnlockStoryEpisodeIndicesState : PersistentState
{
    public static UnlockStoryEpisodeIndicesState Instance =>
        GameStateManager.Instance.GetState<UnlockStoryEpisodeIndicesState>();

    public List<int> Indices
    {
        get;
        set => field = value ?? [];
    } = [];

    public void Add(int mainQuestId)
    {
        Indices = [.. Indices.Append(mainQuestId).Distinct().Order()];
        Save();
    }

    /// <summary>
    /// Returns the first quest of the latest episode among the unlocked quests, and clears the list. Returns null if no
    /// new episode was unlocked.
    /// </summary>
    public MainQuestData? TakeNewEpisode(IUserMainQuestMapper story)
    {
        var first = Indices
            .AsEnumerable()
            .Reverse()
            .Select(story.GetMainQuestData)
            .FirstOrDefault(static quest => quest.MainQuestBase.MainQuestSequence == 1);
        if (Indices.Count > 0)
            Clear();
        return first;
    }

    public void Clear()
    {
        Indices = [];
        Save();
    }
}

/// <summary>
/// Stores the IDs of unlocked songs until they are announced, together with the goal types that have unlocked them.
/// </summary>
public sealed class UnlockSongIdsTempState : PersistentState
{
    public static UnlockSongIdsTempState Instance => GameStateManager.Instance.GetState<UnlockSongIdsTempState>();

    public SerializableDictionary<int, string> Dic
    {
        get;
        set => field = value ?? [];
    } = [];

    public void Add(int songId, GoalType goalType)
    {
        Dic[songId] = TableTexts<GoalType>.Format(goalType);
        Save();
    }

    /// <summary>Returns the popups that announce the unlocked songs, and clears the list.</summary>
    public IReadOnlyList<SongUnlockPopupParam> TakeMessages()
    {
        SongUnlockPopupParam[] messages =
        [
            .. Dic.Select(static song => new SongUnlockPopupParam
            {
                SongId = song.Key,
                GoalType = new GoalTypeConverter().DoConvertFrom(song.Value),
            }),
        ];
        Clear();
        return messages;
    }

    public void Clear()
    {
        Dic = [];
        Save();
    }
}
