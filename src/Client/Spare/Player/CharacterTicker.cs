namespace Velmora;

/// <summary>A star of the player that may need a badge.</summary>
public sealed class CharacterTicker(int characterInvenId) : ITickerTerminal
{
    public int CharacterInvenId => characterInvenId;
    public string TickerKey { get; } = CreateTickerKey(characterInvenId);

    public static string CreateTickerKey(int characterInvenId) => $"CharacterTicker${characterInvenId}";
}
