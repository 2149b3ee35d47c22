/*
 * Turns the server's replies about duels into stages and list rows. Each receiving method replaces
 * the earlier data of its kind and registers the new entries as stages under their own
 * PVPStageType. Opponents and attacks also update yearWeek or lastDefenseSeq, after which the
 * matching badge is evaluated. Screens then call the getters, which build new rows from the stored
 * replies and the tables at that moment.
 */
using Velmora.Data;

namespace Velmora;

// Opponents, attacks and rehearsals. Names and decks come from other players, so they are checked first.
partial class VLUGhostPVPManager
{
    const string DefaultNickname = "VELMORA PEAK";
    const int DefaultStarId = 1;

    /// <summary>The deck that is used for an opponent if the server has not sent one.</summary>
    static readonly UserDeckInfo dummyDeck = UserDeckInfo.FromUserCharacterData(
        [
            .. new[] { 5, 1, 135, 107 }.Select(static id => new UserCharacter
            {
                CharacterId = id,
                Grade = 3,
                Level = 1,
                SkillLevel = 1,
                StatUpLevel = 1,
                TypeLevel = 1,
                CostumeId = 1,
            }),
        ],
        leaderIdx: 0
    );

    /// <summary>
    /// Null until the first reply, or if the server reports no rehearsal. The rehearsal list is
    /// then empty.
    /// </summary>
    RehearsalInfo? rehearsalInfo;
    int refreshCount;

    /// <summary>
    /// One static instance serves all uses, so changing it would change the fallback for later
    /// opponents too.
    /// </summary>
    protected override UserDeckInfo FallbackDeck => dummyDeck;

    /// <summary>
    /// Counts opponents already played, not single duels. GetRefreshCost bases the price on it.
    /// </summary>
    public int GetPlayCount() => Matches.Count(static match => match.PlayStatus);

    public int GetWinCount() => Matches.Count(static match => match.WinStatus);

    public void ReceivePvpMatchList(GetPvpMatchListResponse reply)
    {
        yearWeek = reply.YearWeek;
        refreshCount = reply.RefreshCount;
        var matches = reply.MatchList;
        foreach (var match in matches)
        {
            // RepairLeader must come after RemoveUnknown, because it picks the leader from the
            // slots that are still filled. Both change the reply's deck in place.
            match.OpponentDeckInfo.RemoveUnknown(Characters);
            RepairLeader(match.OpponentDeckInfo);
            if (match.Nickname == "")
                match.Nickname = DefaultNickname;
            if (match.CharacterId == 0)
                match.CharacterId = DefaultStarId;
        }
        Matches = matches;
        SetDuels(PVPStageType.Normal, matches);
        // Must follow the assignment of yearWeek, which the badge compares with the last week
        // seen.
        EvaluateGhostPvpMatchTicker();
    }

    public void ReceivePvpDefenseList(GetPvpDefenseListResponse reply)
    {
        var attacks = reply.PvpDefenseList;
        foreach (var attack in attacks)
        {
            attack.OpponentDeckInfo.RemoveUnknown(Characters);
            RepairLeader(attack.OpponentDeckInfo);
        }
        Attacks = attacks;
        SetDuels(PVPStageType.Defense, attacks);
        // The appended 0 keeps Max from throwing on an empty list. Sequences 4 and 9 give 9, and
        // no attacks give 0.
        lastDefenseSeq = attacks.Select(static attack => attack.PvpDefenseSequence).Append(0).Max();
        EvaluateGhostPvpDefenceTicker();
    }

    /// <summary>
    /// Replaces all rehearsal stages. They have no chart until SelectRehearsalStageDifficulty sets
    /// one, and null removes them all.
    /// </summary>
    public void ReceiveRehearsalInfo(RehearsalInfo? info)
    {
        rehearsalInfo = info;
        GetStages(PVPStageType.Rehearsal).Clear();
        foreach (var song in info?.Record ?? [])
            AddStage(PVPStageType.Rehearsal, song.Sequence, song.SongId, pattern: null, new(song.PlayYN));
    }

    /// <summary>
    /// Sets the chart of one rehearsal stage from its song and the difficulty. An unknown stage ID
    /// is ignored.
    /// </summary>
    public void SelectRehearsalStageDifficulty(int stageId, StageDifficulty difficulty)
    {
        if (GetStages(PVPStageType.Rehearsal).TryGetValue(stageId, out var stage))
            stage.Row.CurrentPattern = Patterns.GetSongPatternBase(stage.Row.SongId, difficulty);
    }

    /// <summary>
    /// Combines each opponent with the tables. If the song is unknown, the deck power is 0, because
    /// it is calculated for the song's element.
    /// </summary>
    public override IReadOnlyList<GhostPvpMatchListData> GetPvpMatchList()
    {
        int limit = Config.GetMaxDuelAttempts();
        return
        [
            .. from match in Matches
            let song = Songs.GetSongBase(match.SongId)
            select new GhostPvpMatchListData
            {
                StageId = MakeCid(PVPStageType.Normal, match.Sequence),
                PvpMatchListItem = match,
                SongBase = song,
                Chart = Patterns.GetSongPatternBase(match.SongId, match.Difficulty),
                TryMaxValuePerOneOpposite = limit,
                DeckPower = song == null ? 0 : userDeckMapper.GetDeckPower(GetMatchUserDeck(match), song.Element),
                LeaderCharacter = CreateStar(match.CharacterId, match.IsAwaken, match.CostumeId),
            },
        ];
    }

    public IReadOnlyList<GhostPvpRehearsalSongData> GetPvpRehersalList() =>
        [
            .. (rehearsalInfo?.Record ?? []).Select(song => new GhostPvpRehearsalSongData(
                MakeCid(PVPStageType.Rehearsal, song.Sequence),
                Songs.GetSongBase(song.SongId),
                TableTexts<StageDifficulty>.Parse(song.Difficulty),
                song.Score,
                song.PlayYN
            )),
        ];

    public bool GetRefreshCost(out AssetType costAssetType, out int costValue) =>
        ghostPvpMapper.GetRivalRefreshCost(Config, GetPlayCount(), refreshCount, out costAssetType, out costValue);

    /// <summary>If the leader's slot is empty, makes the next star in the deck the leader.</summary>
    static void RepairLeader(DeckInfoResponse? deck)
    {
        if (deck?.CharacterInfoList is not { } stars)
            return;
        // LeaderCharacter counts slots from 1, while the index here counts from 0. A value without
        // a slot starts the search at the first one.
        int leader = deck.LeaderCharacter.ToLeaderType().GetSlotIndex() ?? 0;
        // Starts at the leader, so a filled leader slot is kept, and wraps around to check each
        // slot once. If index 0 is empty and index 1 is filled, LeaderCharacter becomes 2. A deck
        // without stars stays unchanged.
        for (int offset = 0; offset < StarDeckPresetData.Slots; offset++)
        {
            int slot = (leader + offset) % StarDeckPresetData.Slots;
            if (stars.ElementAtOrDefault(slot) == null)
                continue;
            deck.LeaderCharacter = slot + 1;
            return;
        }
    }
}
