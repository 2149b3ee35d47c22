using Velmora.Data;

namespace Velmora;

/// <summary>A star as screens show her: the player's copy with what her tables say.</summary>
public sealed partial class CharacterData
{
    public required IUserCharacter UserCharacter { get; init; }
    public NewCharacterBase? CharacterBase { get; init; }
}

/// <summary>One copy of a star that a player owns.</summary>
public partial interface IUserCharacter
{
    /// <summary>-1 for a star that is only shown.</summary>
    int CharacterInvenId { get; }

    int Grade { get; }
}
