namespace Velmora;

/// <summary>A filled slot of a deck.</summary>
public sealed partial class DeckListItem
{
    /// <summary>The player whose star it is.</summary>
    public int Guid { get; set; }

    /// <summary>Null when the star is gone since.</summary>
    public CharacterData? CharacterData { get; set; }

    public int InvenId => CharacterData?.UserCharacter.CharacterInvenId ?? 0;
}
