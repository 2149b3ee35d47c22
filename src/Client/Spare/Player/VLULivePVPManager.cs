using Velmora.Data;

namespace Velmora;

/// <summary>Live duels. The server has no lists of them, so there are none; only the chosen opponent is kept.</summary>
public sealed class VLULivePVPManager : DuelManager
{
    /// <summary>Without stars.</summary>
    protected override UserDeckInfo FallbackDeck => UserDeckInfo.FromUserCharacterData([], 0);

    public void Initialize(
        ISongMapper songMapper,
        ISongPatternMapper patternMapper,
        ICharacterMapper characterMapper,
        IConfigMapper configMapper,
        IUserCharacterMapper userCharacterMapper
    ) => SetTables(songMapper, patternMapper, characterMapper, configMapper, userCharacterMapper);

    /// <summary>They have no week that ends.</summary>
    protected override void UpdateTimeTicker() { }
}
