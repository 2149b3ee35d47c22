using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What has opened, until a screen has told the player of it.

/// <summary>Parts of the menu, by their names.</summary>
public sealed class UnlockMenuContentsNamesFlag()
    : UserPrefsWrapStringArray("UNLOCK_MENUCONTENTSNAMES_FLAG", "@", allowSameValue: false)
{
    /// <summary>The messages that tell of them. From now on the player knows of all.</summary>
    public List<string> TakeMessages(IMenuContentsMapper menuContentsMapper)
    {
        var names = Get();
        Reset();
        foreach (var name in names)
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

/// <summary>Quests of the story, for the story itself.</summary>
public sealed class UnlockStoryQuestIndicesFlag()
    : UserPrefsWrapStringArray("UNLOCK_STORYQUESTINDICES_FLAG", "@", allowSameValue: false);

/// <summary>The same quests in their order, for the popup of new episodes.</summary>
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
    /// The first quest of the newest episode that has opened, if there is one. From now on the player knows of all of
    /// them.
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

/// <summary>Songs, each with the kind of goal that opened it.</summary>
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

    /// <summary>What there is to tell; from now on it counts as told.</summary>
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
