/*
 * Turns the opponents, attacks and ranking held in three lists into rows for display, and
 * remembers which opponent is selected. A subclass fills the lists and must call SetTables before
 * rows are built from them, because the tables are null until then. Each duel row carries an ID
 * from MakeCid, the same one that AddStage uses, so it leads through FindStage to the playable
 * stage. The lists and the stages are filled separately: setting Matches or Attacks adds no stage,
 * SetDuels does.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Manages duels with other players: opponents, attacks and the ranking. Each duel is a stage that can be played.
/// </summary>
public abstract partial class DuelManager : ContestManager
{
    IPvpMatchListItem? selectedMatchItem;

    protected ISongMapper Songs { get; private set; } = null!;
    protected ISongPatternMapper Patterns { get; private set; } = null!;
    protected ICharacterMapper Characters { get; private set; } = null!;
    protected IConfigMapper Config { get; private set; } = null!;
    protected IUserCharacterMapper UserCharacters { get; private set; } = null!;

    /// <summary>
    /// Starts empty, so the row methods return an empty list before a subclass has set any data.
    /// </summary>
    protected IReadOnlyList<IPvpMatchListItem> Matches { get; set; } = [];
    protected IReadOnlyList<IPvpDefenseListItem> Attacks { get; set; } = [];
    protected IReadOnlyList<IPvpRankingListItem> Ranking { get; set; } = [];

    /// <summary>The deck that is used for an opponent if the server has not sent one.</summary>
    protected abstract UserDeckInfo FallbackDeck { get; }

    public void SelectMatchItem(IPvpMatchListItem? matchItem) => selectedMatchItem = matchItem;

    public IPvpMatchListItem? GetSelectedMatchItem() => selectedMatchItem;

    public UserDeckInfo? GetOpponentDeck() => GetMatchUserDeck(selectedMatchItem);

    /// <summary>
    /// The result is null only if no opponent was given. If the conversion of the deck yields null,
    /// FallbackDeck takes its place.
    /// </summary>
    public UserDeckInfo? GetMatchUserDeck(IPvpMatchListItem? matchItem) =>
        matchItem == null ? null : UserDeckInfo.FromWebResponse(matchItem.OpponentDeckInfo) ?? FallbackDeck;

    public virtual IReadOnlyList<GhostPvpMatchListData> GetPvpMatchList() =>
        [
            .. Matches.Select(match => new GhostPvpMatchListData
            {
                StageId = MakeCid(PVPStageType.Normal, match.Sequence),
                PvpMatchListItem = match,
                SongBase = Songs.GetSongBase(match.SongId),
            }),
        ];

    /// <summary>
    /// The type in the ID keeps an attack apart from a normal duel with the same number: sequence 7
    /// stays 7 as a normal duel, but becomes 536,870,912 + 7 = 536,870,919 here.
    /// </summary>
    public IReadOnlyList<GhostPvpDefenseListData> GetPvpDefenseList() =>
        [
            .. Attacks.Select(attack => new GhostPvpDefenseListData
            {
                StageId = MakeCid(PVPStageType.Defense, attack.Sequence),
                PvpDefenseListItem = attack,
                SongBase = Songs.GetSongBase(attack.SongId),
                Chart = Patterns.GetSongPatternBase(attack.SongId, attack.Difficulty),
                LeaderCharacter = CreateStar(attack.CharacterId, attack.IsAwaken, attack.CostumeId),
            }),
        ];

    /// <summary>
    /// Passes the player's level on, while attacks use the default level of 1. An unknown star
    /// leaves CharacterData null, but the row stays in the ranking.
    /// </summary>
    public IReadOnlyList<GhostPvpRankingListData> GetPvpRankingList() =>
        [
            .. Ranking.Select(row => new GhostPvpRankingListData
            {
                PvpRankingItem = row,
                CharacterData = CreateStar(row.CharacterId, row.IsAwaken, row.CostumeId, row.Level),
            }),
        ];

    protected void SetTables(
        ISongMapper songMapper,
        ISongPatternMapper patternMapper,
        ICharacterMapper characterMapper,
        IConfigMapper configMapper,
        IUserCharacterMapper userCharacterMapper
    )
    {
        Songs = songMapper;
        Patterns = patternMapper;
        Characters = characterMapper;
        Config = configMapper;
        UserCharacters = userCharacterMapper;
    }

    /// <summary>Creates a star of another player, or returns null if she is unknown.</summary>
    protected CharacterData? CreateStar(int characterId, bool awaken, int costumeId, int level = 1) =>
        Characters.GetCharacterBase(characterId) == null
            ? null
            : UserCharacters.GetDummyCharacterData(characterId, awaken, costumeId, level);
}
