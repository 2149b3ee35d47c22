namespace Velmora;

/// <summary>One of the player's stars, for badges that count stars.</summary>
public sealed class CharacterTicker(int characterInvenId) : ITickerTerminal
{
    public int CharacterInvenId => characterInvenId;
    public string TickerKey { get; } = CreateTickerKey(characterInvenId);

    public static string CreateTickerKey(int characterInvenId) => $"CharacterTicker${characterInvenId}";
}
