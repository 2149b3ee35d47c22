using Velmora.Data;

namespace Velmora;

/// <summary>
/// Manages live duels. The server provides no lists of opponents for them, so that only the selected opponent is
/// stored.
/// </summary>
public sealed class VLULivePVPManager : DuelManager
{
    /// <summary>An empty deck.</summary>
    protected override UserDeckInfo FallbackDeck => UserDeckInfo.FromUserCharacterData([], 0);

    public void Initialize(
        ISongMapper songMapper,
        ISongPatternMapper patternMapper,
        ICharacterMapper characterMapper,
        IConfigMapper configMapper,
        IUserCharacterMapper userCharacterMapper
    ) => SetTables(songMapper, patternMapper, characterMapper, configMapper, userCharacterMapper);

    /// <summary>Does nothing, since live duels have no weekly seasons.</summary>
    protected override void UpdateTimeTicker() { }
}
