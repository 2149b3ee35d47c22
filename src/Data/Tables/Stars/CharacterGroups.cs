namespace Velmora.Data;

/// <summary>
/// Finds the groups that the stars of a line-up complete. All lists run from the highest number to the lowest.
/// </summary>
sealed class CharacterGroups
{
    const int Places = 4;
    const int HighestStar = 65534;

    readonly List<(CharacterGroup Row, int[] Members)> groups = [];
    readonly Dictionary<int, List<int>> relations = [];

    public CharacterGroups() { }

    public CharacterGroups(GameTable<CharacterGroup> table)
    {
        var known = new HashSet<string>();
        foreach (var row in table.Rows)
        {
            foreach (int star in row.MemberList)
                if (star is < 0 or > HighestStar)
                    throw table.Wrong(row, $"Invalid character id {star}");
            int[] members = [.. row.MemberList.Where(static star => star != 0).OrderDescending()];
            if (members.Length == 0)
                throw table.Wrong(row, $"Empty entry {row.Id}");
            if (!known.Add(string.Join(' ', members)))
                throw table.Wrong(row, $"Duplicated entry {row.Id}");
            groups.Add((row, members));
            Relate(members);
        }
    }

    /// <summary>Also takes the empty places out of the caller's list, and sorts it.</summary>
    public IReadOnlyList<CharacterGroup> Find(List<int> lineUp)
    {
        if (lineUp.Count != Places)
            return [];
        lineUp.RemoveAll(static star => star == 0);
        lineUp.Sort(static (one, other) => other.CompareTo(one));
        return [.. groups.Where(group => IsComplete(group.Members, lineUp)).Select(static group => group.Row)];
    }

    public Dictionary<int, List<int>> Map(List<int> lineUp)
    {
        var found = Find(lineUp);
        return lineUp
            .Where(static star => star != 0)
            .Distinct()
            .ToDictionary(
                static star => star,
                star => found.Where(group => group.MemberList.Contains(star)).Select(static group => group.Id).ToList()
            );
    }

    public List<int>? RelationsOf(int star) => relations.TryGetValue(star, out var others) ? [.. others] : null;

    static bool IsComplete(int[] members, List<int> lineUp)
    {
        int found = 0;
        foreach (int star in lineUp)
            if (found < members.Length && members[found] == star)
                found++;
        return found == members.Length;
    }

    void Relate(int[] members)
    {
        for (int i = 0; i < members.Length; i++)
        {
            if (!relations.TryGetValue(members[i], out var others))
                relations.Add(members[i], others = []);
            others.AddRange(members.Where((star, at) => at != i && !others.Contains(star)).ToArray());
        }
    }
}
