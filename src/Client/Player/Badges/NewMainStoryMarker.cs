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
        if (!chapters.TryGetValue(chapterId, out var quests))
            chapters[chapterId] = quests = [];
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
        if (chapters.Values.Sum(quests => quests.RemoveAll(id => !mainQuestIds.Contains(id))) == 0)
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
        foreach (var entry in SerializedNewQuestIds.Split('|'))
        {
            if (
                entry.Split('-') is not [var chapter, var quests]
                || !int.TryParse(chapter, CultureInfo.InvariantCulture, out var chapterId)
            )
                continue;
            List<int> ids = [];
            foreach (var part in quests.Split(','))
                if (int.TryParse(part, CultureInfo.InvariantCulture, out var id))
                    ids.Add(id);
            if (ids.Count == quests.Split(',').Length)
                chapters.TryAdd(chapterId, ids);
        }
    }

    void SerializeQuestIds() =>
        SerializedNewQuestIds = string.Join(
            '|',
            chapters
                .Where(static chapter => chapter.Value.Count > 0)
                .Select(static chapter => $"{chapter.Key}-{string.Join(',', chapter.Value)}")
        );
}
