using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// What is the same for all accounts: the tables that the game reads as well, the server's own, and the charts.
/// </summary>
public sealed class GameData
{
    /// <summary>What an awakened star wears until she gets something else.</summary>
    public const int AwakenedCostumeId = 2;

    readonly string charts;
    readonly ILookup<(string, StageDifficulty), Judgement> judgements;
    readonly Dictionary<(StageDifficulty, ClassType), PlayReward> playRewards;

    /// <param name="tables">Where the game's tables lie.</param>
    /// <param name="served">The folder of what the server hands out.</param>
    public GameData(TableSource tables, string served)
    {
        Tables = new();
        Tables.Load(tables);
        charts = Path.Combine(served, ContentFolders.ChartsName);
        NewAccount = ReadTable<NewAccountRow>("new_account");
        Players = ReadTable<InventedPlayer>("players");
        (FirstMails, Notices, Banners) = (
            ReadTable<FirstMail>("mails"),
            ReadTable<NoticeRow>("notices"),
            ReadTable<BannerRow>("banners")
        );
        (Attendance, Snacks, LuckyBox) = (
            ReadTable<AttendanceGift>("attendance"),
            ReadTable<Snack>("snacks"),
            ReadTable<LuckyBoxRow>("lucky_box")
        );
        EarlyLikes = ReadTable<InitialLikes>("early_likes");
        Letters = ReadTable<InventedLetter>("letters");
        Channels = ReadTable<SongChannel>("channels");
        Codes = ReadTable<CodeRow>("codes");
        Castings = new(Tables, ReadTable<CastingWeight>("castings"));
        Adventures = [.. ReadTable<AdventureSeason>("adventures").Select(season => season.LoadStages(Tables, tables))];
        AdventureRewards = ReadTable<AdventureReward>("adventure_rewards").ToLookup(static gift => gift.MasterId);
        Events = new(
            ReadTable<EventRow>("events"),
            ReadTable<EventMissionRow>("event_missions"),
            ReadTable<EventGift>("event_gifts"),
            ReadTable<EventTrade>("event_trades")
        );
        FirstPurchase = ReadTable<FirstPurchaseGift>("first_purchase");
        judgements = ReadTable<Judgement>("judgement").ToLookup(static row => (row.Mode, row.Difficulty));
        playRewards = ReadTable<PlayReward>("play_rewards").ToDictionary(static row => (row.Difficulty, row.Class));
        ContestSongs =
        [
            .. Tables
                .SongManager.GetAllSongBaseList()
                .Where(song =>
                    song.Status
                    && ContestRules.Difficulties.All(difficulty =>
                        Tables.SongManager.GetSongPatternBase(song.SongId, difficulty) != null
                    )
                ),
        ];
        HasComboSkills = Tables
            .SkillManager.GetSkillLevelBaseList()
            .Any(level => Tables.SkillManager.GetSkill(level.SkillId)?.InvokeObjectType == SkillInvokeObjectType.Combo);
    }

    public VL2DataManager Tables { get; }

    /// <summary>What a new account has.</summary>
    public IReadOnlyList<NewAccountRow> NewAccount { get; }

    /// <summary>Those who were invented to keep the players company.</summary>
    public IReadOnlyList<InventedPlayer> Players { get; }

    /// <summary>What waits in the mailbox of a new account, the oldest first.</summary>
    public IReadOnlyList<FirstMail> FirstMails { get; }

    public IReadOnlyList<NoticeRow> Notices { get; }
    public IReadOnlyList<BannerRow> Banners { get; }

    // Gifts for coming.
    public IReadOnlyList<AttendanceGift> Attendance { get; }
    public IReadOnlyList<Snack> Snacks { get; }
    public IReadOnlyList<LuckyBoxRow> LuckyBox { get; }

    public IReadOnlyList<InitialLikes> EarlyLikes { get; }
    public IReadOnlyList<InventedLetter> Letters { get; }

    /// <summary>The lists of songs that are open for some hours.</summary>
    public IReadOnlyList<SongChannel> Channels { get; }

    /// <summary>Codes that bring gifts.</summary>
    public IReadOnlyList<CodeRow> Codes { get; }

    public Castings Castings { get; }

    /// <summary>Songs with a chart for each of the four difficulties.</summary>
    public IReadOnlyList<SongBase> ContestSongs { get; }

    public IReadOnlyList<AdventureSeason> Adventures { get; }

    /// <summary>What stages of adventures bring, by the number that their tables name.</summary>
    public ILookup<int, AdventureReward> AdventureRewards { get; }

    /// <summary>The events of each month.</summary>
    public EventCalendar Events { get; }

    /// <summary>What the first gems bring that a player buys.</summary>
    public IReadOnlyList<FirstPurchaseGift> FirstPurchase { get; }

    /// <summary>Some star can make a hit count several times.</summary>
    public bool HasComboSkills { get; }

    /// <summary>Null for the number of an account, or of nobody.</summary>
    public InventedPlayer? FindPlayer(int guid) => Players.FirstOrDefault(player => player.Guid == guid);

    /// <summary>A chart that songs of the table have; anything else is refused.</summary>
    public SongPatternBase GetChart(int songId, StageDifficulty difficulty) =>
        Tables.SongManager.GetSongPatternBase(songId, difficulty)
        ?? throw Refusal.Impossible($"The song {songId} has no chart for {difficulty}.");

    /// <summary>Nothing more can be done in a season that is over.</summary>
    public AdventureSeason GetOpenSeason(int id, DateTime now)
    {
        var season =
            Adventures.FirstOrDefault(season => season.Id == id)
            ?? throw Refusal.Impossible("There is no such season.");
        if (season.HasEnded(now))
            throw new Refusal(Refusal.SeasonEnded, "The season is over.");
        return season.IsOpen(now) ? season : throw Refusal.Impossible("The season isn't open yet.");
    }

    /// <summary>The file's name comes from the tables, whatever the player sent.</summary>
    public byte[] ReadChart(SongPatternBase chart)
    {
        var song = Tables.SongManager.GetSongBase(chart.SongId)!;
        return File.ReadAllBytes(
            Path.Combine(
                charts,
                song.FileName,
                StageDifficultyConverter.ToDescriptionString(chart.Difficulty).ToLowerInvariant() + ".orrik"
            )
        );
    }

    public PlayReward GetPlayReward(StageDifficulty difficulty, ClassType reachedClass) =>
        playRewards.GetValueOrDefault((difficulty, reachedClass))
        ?? throw new InvalidDataException($"There is no reward for class {reachedClass} on {difficulty}.");

    /// <summary>What the costumes of a deck add, in percent.</summary>
    /// <param name="deck">Null for an empty slot.</param>
    public int GetCostumeBonus(IEnumerable<Star?> deck, CostumeBuffType buff) =>
        deck.Sum(star =>
            star == null ? 0 : Tables.CostumeManager.GetCostume(star.CostumeId)?.GetCostumeSkillValue(buff) ?? 0
        );

    /// <summary>From break to perfect plus. A mode without rows of its own plays by those of quick play.</summary>
    public IEnumerable<Judgement> GetJudgements(string mode, StageDifficulty difficulty)
    {
        const string defaultMode = "QUICK";
        var rows = judgements[(mode.ToUpperInvariant(), difficulty)];
        return rows.Any() ? rows : judgements[(defaultMode, difficulty)];
    }

    public Star CreateStar(int id)
    {
        var row =
            Tables.CharacterManager.GetCharacterBase(id) ?? throw new InvalidDataException($"There is no star {id}.");
        return new() { CharacterId = id, Grade = row.DefaultGrade };
    }

    public Star CreateDevelopedStar(int detailId)
    {
        var row =
            Tables.CharacterManager.GetCharacterDetail(detailId)
            ?? throw new InvalidDataException($"There is no grown star {detailId}.");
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
            IsAwakening = row.IsAwakening,
            CostumeId = row.IsAwakening ? AwakenedCostumeId : 1,
        };
    }

    /// <summary>What one of her notes is worth, without what she wears.</summary>
    public int GetNoteValue(Star star) =>
        Tables.CharacterManager.GetCharacterBase(star.CharacterId) is not { } row
            ? 0
            : row.GetNote(star.Grade, star.Level, star.IsAwakening)
                + row.NoteStatUpValue * star.StatUpLevel
                + row.NoteSuperStatUpValue * star.SuperStatUpLevel;

    static List<T> ReadTable<T>(string table)
        where T : class, new()
    {
        using var file = typeof(GameData).Assembly.GetManifestResourceStream(table + ".csv")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return new CsvSerializer<T>().Deserialize(bytes);
    }
}
