namespace Velmora;

/// <summary>Who may stand in a place of a duet, and who does.</summary>
public sealed class CombinationInfo
{
    public int MinDefaultGrade { get; init; }
    public Func<CharacterData, bool>? CheckFunc { get; init; }
    public List<int> InvenList { get; } = [];
}
