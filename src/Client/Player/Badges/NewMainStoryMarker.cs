using System.Globalization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>Marks the quests of the story that the player has not started yet, grouped by chapter.</summary>
public sealed class NewMainStoryMarker : NewMaker.Marker
{
    readonly OrderedDictionary<int, List<int>> chapters = [];

    /// <summary>The stored form of the marks, such as "1-101,102|2-201" for two chapters.</summary>
    public string SerializedNewQuestIds
    {
        get;
        set => field = value ?? "";
    } = "";

    public bool IsNew(int chapterId, int mainQuestId)
    {
        Init();
        return chapters.TryGetValue(chapterId, out var quests) && quests.Contains(mainQuestId);
    }

    /// <summary>
    /// Returns whether a chapter has marked quests. Always false for chapter 0, which does not exist.
    /// </summary>
    public bool HasNew(int chapterId)
    {
        Init();
        return chapterId != 0 && chapters.TryGetValue(chapterId, out var quests) && quests.Count > 0;
    }

    public void SetIsNew(int chapterId, int mainQuestId, bool isNew)
    {
        Init();
        var quests = chapters.GetOrAdd(chapterId, static _ => []);
        if (!isNew)
            quests.Remove(mainQuestId);
        else if (!quests.Contains(mainQuestId))
            quests.Add(mainQuestId);
        SerializeQuestIds();
        NotifyAndSave();
    }

    /// <summary>Removes the marks of all quests that are not in the list.</summary>
    public void RemoveExcept(IReadOnlyCollection<int> mainQuestIds)
    {
        Init();
        int removedCount = chapters.Values.Sum(quests => quests.RemoveAll(id => !mainQuestIds.Contains(id)));
        if (removedCount == 0)
            return;
        SerializeQuestIds();
        NotifyAndSave();
    }

    public void Clear(int chapterId)
    {
        Init();
        chapters.Remove(chapterId);
        SerializeQuestIds();
        Save();
    }

    /// <summary>Reads the stored marks. Chapters that cannot be parsed are ignored.</summary>
    protected override void Load(GameState stored)
    {
        SerializedNewQuestIds = ((NewMainStoryMarker)stored).SerializedNewQuestIds;
        chapters.Clear();
        foreach (string entry in SerializedNewQuestIds.Split('|'))
        {
            if (
                entry.Split('-') is [var chapter, var quests]
                && int.TryParse(chapter, CultureInfo.InvariantCulture, out int chapterId)
                && ParseIds(quests) is { } questIds
            )
                chapters.TryAdd(chapterId, questIds);
        }
    }

    /// <summary>Parses IDs that are separated by commas. Returns null if one of them is not a number.</summary>
    static List<int>? ParseIds(string text)
    {
        List<int> ids = [];
        foreach (string part in text.Split(','))
        {
            if (!int.TryParse(part, CultureInfo.InvariantCulture, out int id))
                return null;
            ids.Add(id);
        }
        return ids;
    }

    void SerializeQuestIds() =>
        SerializedNewQuestIds = string.Join(
            '|',
            chapters
                .Where(static chapter => chapter.Value.Count > 0)
                .Select(static chapter => $"{chapter.Key}-{string.Join(',', chapter.Value)}")
        );
}
