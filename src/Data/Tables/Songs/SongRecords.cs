using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A song. <see cref="PlayTime"/> is in seconds.</summary>
public sealed class SongBase
{
    [CsvColumn("song_id")] public int SongId { get; set; }
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    [CsvColumn("song_artist")] public string Artist { get; set; } = "";
    [CsvColumn("element")] public ElementType Element { get; set; }
    [CsvColumn("file_name")] public string FileName { get; set; } = "";
    [CsvColumn("show_songlist")] public CustomBoolean ShowSong { get; set; }
    [CsvColumn("bpm")] public int Bpm { get; set; }
    [CsvColumn("play_time")] public int PlayTime { get; set; }
    [CsvColumn("status")] public CustomBoolean Status { get; set; }
}

/// <summary>The chart of a song at one difficulty, with the lowest score for each class.</summary>
public sealed class SongPatternBase
{
    [CsvColumn("song_pattern_id")] public int SongPatternId { get; set; }
    [CsvColumn("song_id")] public int SongId { get; set; }
    [CsvColumn("difficulty")] public StageDifficulty Difficulty { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("judgment_c")] public int scoreBaseForC { get; set; }
    [CsvColumn("judgment_b")] public int scoreBaseForB { get; set; }
    [CsvColumn("judgment_a")] public int scoreBaseForA { get; set; }
    [CsvColumn("judgment_s")] public int scoreBaseForS { get; set; }
    [CsvColumn("judgment_ss")] public int scoreBaseForSS { get; set; }

    /// <summary>The number of notes, or null if the table doesn't contain the chart. Set after loading.</summary>
    public NoteCountBase? NoteCountBase { get; set; }
}

/// <summary>The number of notes in a chart, by kind.</summary>
public sealed class NoteCountBase
{
    [CsvColumn("pattern")] public string PatternName { get; set; } = "";
    [CsvColumn("tap")] public int TapNoteCount { get; set; }
    [CsvColumn("flick")] public int FlickNoteCount { get; set; }
    [CsvColumn("long")] public int LongNoteCount { get; set; }
    [CsvColumn("slide")] public int SlideNoteCount { get; set; }
    [CsvColumn("bpm")] public string Bpm { get; set; } = "";
}

/// <summary>A country in which a song is available.</summary>
public sealed class SongCountryBase
{
    [CsvColumn("country_code")] public SongCountryCode CountryCode { get; set; }
    [CsvColumn("song_id")] public int SongId { get; set; }
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("start_day")] public CustomDateTime StartDate { get; set; } = new(false, default);
    [CsvColumn("end_day")] public CustomDateTime EndDate { get; set; } = new(false, default);
}

/// <summary>A mission that unlocks a song.</summary>
public sealed class SongUnlockMission : QuestBase
{
    [CsvColumn("sequence")] public int Sequence { get; set; }
    [CsvColumn("song_unlock_quest_id")] public override int Id { get; set; }
    [CsvCompoundType] public override QuestGoal Goal { get; set; } = new();
    [CsvCompoundType] public RewardBase Reward { get; set; } = new();
    [CsvColumn("status")] public CustomBoolean Status { get; set; }

    public override QuestType QuestType => QuestType.SongUnlock;
}
// csharpier-ignore-end
