namespace Velmora.Data;

/// <summary>The tables about stars.</summary>
public sealed partial class VLMCharacterManager
{
    public NewCharacterBase? GetCharacterBase(int characterId) => null;

    /// <summary>The picture of a star in a mood of a story; empty when there is none.</summary>
    public string GetCharacterExpressionTextureName(int characterId, string expression) => "";
}
