namespace Velmora;

/// <summary>
/// Rule for the stars that can be selected for a combination, and the inventory IDs of the selected stars.
/// </summary>
public sealed class CombinationInfo
{
    public int MinDefaultGrade { get; init; }
    public Func<CharacterData, bool>? CheckFunc { get; init; }
    public List<int> InvenList { get; } = [];
}
