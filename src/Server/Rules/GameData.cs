using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Data that is the same for all accounts: the tables of the game, the server's own tables, and the charts.
/// </summary>
public sealed class GameData
{
    /// <summary>The costume of an awakened star for which the player hasn't chosen another one.</summary>
    public const int AwakenedCostumeId = 2;

    readonly string chartFolder;
    readonly ILookup<(string, StageDifficulty), Judgement> judgements;
    readonly Dictionary<(StageDifficulty, ClassType), PlayReward> playRewards;

    /// <param name="tableSource">Location and format of the game's tables.</param>
    /// <param name="servedFolder">Folder with the files that games download from the server.</param>
    public GameData(TableSource tableSource, string servedFolder)
    {
        Tables = new();
        Tables.Load(tableSource);
        chartFolder = Path.Combine(servedFolder, ContentFolders.ChartsName);
        NewAccount = ReadTable<NewAccountRow>("new_account");
        InventedPlayers = ReadTable<InventedPlayer>("players");
        FirstMails = ReadTable<FirstMail>("mails");
        Notices = ReadTable<NoticeRow>("notices");
        Banners = ReadTable<BannerRow>("banners");
        Attendance = ReadTable<AttendanceGift>("attendance");
        Snacks = ReadTable<Snack>("snacks");
        LuckyBox = ReadTable<LuckyBoxRow>("lucky_box");
        EarlyLikes = ReadTable<InitialLikes>("early_likes");
        Letters = ReadTable<InventedLetter>("letters");
        Channels = ReadTable<SongChannel>("channels");
        Codes = ReadTable<CodeRow>("codes");
        Castings = new(Tables, ReadTable<CastingWeight>("castings"));
        Adventures =
        [
            .. ReadTable<AdventureSeason>("adventures").Select(season => season.LoadStages(Tables, tableSource)),
        ];
        AdventureRewards = ReadTable<AdventureReward>("adventure_rewards").ToLookup(static gift => gift.MasterId);
        Events = new(
            ReadTable<EventRow>("events"),
            ReadTable<EventStarRow>("event_stars"),
            ReadTable<EventMissionRow>("event_missions"),
            ReadTable<EventGift>("event_gifts"),
            ReadTable<EventTradeRow>("event_trades")
        );
        FirstPurchase = ReadTable<FirstPurchaseGift>("first_purchase");
        judgements = ReadTable<Judgement>("judgement").ToLookup(static row => (row.Mode, row.Difficulty));
        playRewards = ReadTable<PlayReward>("play_rewards").ToDictionary(static row => (row.Difficulty, row.Class));
        ContestSongs =
        [
            .. Tables.SongManager.GetAllSongBaseList().Where(song => song.Status && HasAllContestCharts(song.SongId)),
        ];
        HasComboSkills = Tables
            .SkillManager.GetSkillLevelBaseList()
            .Any(level => Tables.SkillManager.GetSkill(level.SkillId)?.InvokeObjectType == SkillInvokeObjectType.Combo);
    }

    public VL2DataManager Tables { get; }

    /// <summary>What a new account starts with. Tests replace it, so that they don't depend on the content.</summary>
    public IReadOnlyList<NewAccountRow> NewAccount { get; set; }

    /// <summary>Invented players, who keep real players company.</summary>
    public IReadOnlyList<InventedPlayer> InventedPlayers { get; }

    /// <summary>Mails that a new account gets, oldest first. Tests replace them, too.</summary>
    public IReadOnlyList<FirstMail> FirstMails { get; set; }

    public IReadOnlyList<NoticeRow> Notices { get; }
    public IReadOnlyList<BannerRow> Banners { get; }

    // Gifts for logging in.
    public IReadOnlyList<AttendanceGift> Attendance { get; }
    public IReadOnlyList<Snack> Snacks { get; }
    public IReadOnlyList<LuckyBoxRow> LuckyBox { get; }

    public IReadOnlyList<InitialLikes> EarlyLikes { get; }
    public IReadOnlyList<InventedLetter> Letters { get; }

    /// <summary>Lists of songs that are only open at certain hours.</summary>
    public IReadOnlyList<SongChannel> Channels { get; }

    /// <summary>Gift codes, with a row for each reward.</summary>
    public IReadOnlyList<CodeRow> Codes { get; }

    public Castings Castings { get; }

    /// <summary>Songs that have a chart for each difficulty of duels and rank play.</summary>
    public IReadOnlyList<SongBase> ContestSongs { get; }

    public IReadOnlyList<AdventureSeason> Adventures { get; }

    /// <summary>Rewards for the stages of adventures, by the reward ID in the table of stages.</summary>
    public ILookup<int, AdventureReward> AdventureRewards { get; }

    /// <summary>The events of each month.</summary>
    public EventCalendar Events { get; }

    /// <summary>Rewards for a player's first purchase of gems.</summary>
    public IReadOnlyList<FirstPurchaseGift> FirstPurchase { get; }

    /// <summary>Whether there is a skill that counts a hit several times.</summary>
    public bool HasComboSkills { get; }

    /// <summary>
    /// Returns the invented player with an account ID, or null if it belongs to a real player or to nobody.
    /// </summary>
    public InventedPlayer? FindInventedPlayer(int guid) =>
        InventedPlayers.FirstOrDefault(player => player.Guid == guid);

    /// <summary>Returns the chart of a song.</summary>
    /// <exception cref="CommandException">The song has no such chart.</exception>
    public SongPatternBase GetChart(int songId, StageDifficulty difficulty) =>
        Tables.SongManager.GetSongPatternBase(songId, difficulty)
        ?? throw CommandException.InvalidRequest($"The song {songId} has no chart for {difficulty}.");

    /// <summary>Returns an adventure season that is currently open.</summary>
    /// <exception cref="CommandException">The season doesn't exist, hasn't begun or is over.</exception>
    public AdventureSeason GetOpenSeason(int id, DateTime now)
    {
        var season =
            Adventures.FirstOrDefault(row => row.Id == id)
            ?? throw CommandException.InvalidRequest($"The season {id} doesn't exist.");
        if (season.HasEnded(now))
            throw new CommandException(ErrorCodes.SeasonEnded, $"The season {id} has ended.");
        return season.IsOpen(now) ? season : throw CommandException.InvalidRequest($"The season {id} hasn't begun.");
    }

    /// <summary>Reads the file of a chart. Its name comes from the table of songs, never from a request.</summary>
    public byte[] ReadChart(SongPatternBase chart)
    {
        var song = Tables.SongManager.GetSongBase(chart.SongId)!;
        var difficulty = StageDifficultyConverter.ToDescriptionString(chart.Difficulty).ToLowerInvariant();
        return File.ReadAllBytes(Path.Combine(chartFolder, song.FileName, difficulty + ".orrik"));
    }

    public PlayReward GetPlayReward(StageDifficulty difficulty, ClassType reachedClass) =>
        playRewards.GetValueOrDefault((difficulty, reachedClass))
        ?? throw new InvalidDataException(
            $"The table 'play_rewards' contains no row for the class {reachedClass} on {difficulty}."
        );

    /// <summary>Returns the total bonus of the costumes in a deck, in percent.</summary>
    /// <param name="deck">The stars in the deck; null for an empty slot.</param>
    public int GetCostumeBonus(IEnumerable<Star?> deck, CostumeBuffType buff) =>
        deck.Sum(star =>
            star == null ? 0 : Tables.CostumeManager.GetCostume(star.CostumeId)?.GetCostumeSkillValue(buff) ?? 0
        );

    /// <summary>
    /// Returns the judgements for a game mode and a difficulty, from break to perfect plus. Modes without their own
    /// judgements use those of quick play.
    /// </summary>
    public IEnumerable<Judgement> GetJudgements(string mode, StageDifficulty difficulty)
    {
        const string defaultMode = "QUICK";
        var rows = judgements[(mode.ToUpperInvariant(), difficulty)];
        return rows.Any() ? rows : judgements[(defaultMode, difficulty)];
    }

    /// <summary>Creates a star with its initial values.</summary>
    public Star CreateStar(int id)
    {
        var row =
            Tables.CharacterManager.GetCharacterBase(id)
            ?? throw new InvalidDataException($"The table of stars contains no ID {id}.");
        return new() { CharacterId = id, Grade = row.DefaultGrade };
    }

    /// <summary>Creates a star with the values of a row in the table of developed stars.</summary>
    public Star CreateDevelopedStar(int detailId)
    {
        var row =
            Tables.CharacterManager.GetCharacterDetail(detailId)
            ?? throw new InvalidDataException($"The table of developed stars contains no ID {detailId}.");
        return new()
        {
            CharacterId = row.CharacterId,
            Grade = row.Grade,
            Level = row.Level,
            Exp = row.Exp,
            StatUpLevel = row.StatUpLevel,
            SkillLevel = row.SkillLevel,
            SkillExp = row.SkillExp,
            TypeLevel = row.TypeLevel,
            TypeExp = row.TypeExp,
            IsAwaken = row.IsAwakening,
            CostumeId = row.IsAwakening ? AwakenedCostumeId : Star.DefaultCostumeId,
        };
    }

    /// <summary>Returns the score of a single note that the star plays, without the bonus of the costume.</summary>
    public int GetNoteValue(Star star)
    {
        if (Tables.CharacterManager.GetCharacterBase(star.CharacterId) is not { } row)
            return 0;
        return row.GetNote(star.Grade, star.Level, star.IsAwaken)
            + row.NoteStatUpValue * star.StatUpLevel
            + row.NoteSuperStatUpValue * star.SuperStatUpLevel;
    }

    bool HasAllContestCharts(int songId) =>
        ContestRules.Difficulties.All(difficulty => Tables.SongManager.GetSongPatternBase(songId, difficulty) != null);

    /// <summary>Reads one of the server's own tables, which are embedded in the assembly.</summary>
    static List<T> ReadTable<T>(string table)
        where T : class, new()
    {
        using var file = typeof(GameData).Assembly.GetManifestResourceStream(table + ".csv")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return new CsvSerializer<T>().Deserialize(bytes);
    }
}
