using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>
/// Finds the character groups whose stars are all in a line-up. Line-ups and the members of groups are lists of
/// character IDs in descending order, so that they can be compared in one pass.
/// </summary>
sealed class CharacterGroups
{
    const int SlotCount = 4;
    const int MaxCharacterId = 65534;

    readonly List<(CharacterGroup Row, int[] Members)> groups = [];
    readonly Dictionary<int, List<int>> relations = [];

    public CharacterGroups() { }

    public CharacterGroups(GameTable<CharacterGroup> table)
    {
        var knownGroups = new HashSet<string>();
        foreach (var row in table.Rows)
        {
            foreach (int star in row.MemberList)
                if (star is < 0 or > MaxCharacterId)
                    throw table.CreateRowException(row, $"Invalid character id {star}");
            int[] members = [.. row.MemberList.Where(static star => star != 0).OrderDescending()];
            if (members.Length == 0)
                throw table.CreateRowException(row, $"Empty entry {row.Id}");
            if (!knownGroups.Add(string.Join(' ', members)))
                throw table.CreateRowException(row, $"Duplicated entry {row.Id}");
            groups.Add((row, members));
            AddRelations(members);
        }
    }

    /// <summary>
    /// Returns the groups that the line-up completes. Removes the empty slots from the caller's list and sorts it. A
    /// line-up without exactly four slots completes no group.
    /// </summary>
    public IReadOnlyList<CharacterGroup> Find(List<int> lineUp)
    {
        if (lineUp.Count != SlotCount)
            return [];
        lineUp.RemoveAll(static star => star == 0);
        lineUp.Sort(static (first, second) => second.CompareTo(first));
        return [.. groups.Where(group => IsComplete(group.Members, lineUp)).Select(static group => group.Row)];
    }

    /// <summary>Returns, for each star of the line-up, the IDs of the completed groups to which she belongs.</summary>
    public Dictionary<int, List<int>> GetGroupIds(List<int> lineUp)
    {
        var completedGroups = Find(lineUp);
        return lineUp.Where(static star => star != 0).Distinct().ToDictionary(static star => star, FindGroupIds);

        List<int> FindGroupIds(int star) =>
            completedGroups.Where(group => group.MemberList.Contains(star)).Select(static group => group.Id).ToList();
    }

    /// <summary>Returns the stars that share a group with this one, or null if she is in no group.</summary>
    public List<int>? FindRelations(int star) =>
        relations.TryGetValue(star, out var relatedStars) ? [.. relatedStars] : null;

    static bool IsComplete(int[] members, List<int> lineUp)
    {
        int matchCount = 0;
        foreach (int star in lineUp)
            if (matchCount < members.Length && members[matchCount] == star)
                matchCount++;
        return matchCount == members.Length;
    }

    void AddRelations(int[] members)
    {
        for (int i = 0; i < members.Length; i++)
        {
            var relatedStars = relations.GetOrAdd(members[i], static _ => []);
            relatedStars.AddRange(members.Where((_, index) => index != i).Except(relatedStars).ToArray());
        }
    }
}
