using Velmora.Data;

namespace Velmora;

/// <summary>A star as screens show her: the player's copy with what her tables say.</summary>
public sealed partial class CharacterData
{
    public required IUserCharacter UserCharacter { get; init; }
    public NewCharacterBase? CharacterBase { get; init; }
}
