using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The score and the counts of a play, which the game sends with every result, in the order of its record
/// <c>InGameResultData</c>.
/// </summary>
[Flattened]
public sealed record Tally(
    int AwesomePlus,
    int Awesome,
    int Good,
    int Break,
    int Score,
    int MaxCombo,
    int LeaderSkills,
    int HpPercentage,
    int NormalNotes,
    int LongNotes,
    int FlickNotes,
    int SlideNotes,
    int GoldStrike
)
{
    /// <summary>
    /// Upper limit for the factor by which skills, costumes and elements can multiply the score of a hit.
    /// </summary>
    const int MaxScoreFactor = 10;

    /// <summary>Upper limit for how often skills can count a hit.</summary>
    const int MaxHitsPerNote = 10;

    public int ClearType => PlayRecordRules.GetClearType(Good, Break);

    /// <summary>Checks that a play of the chart can have this result in any mode.</summary>
    /// <param name="stars">The stars who played, with null for an empty slot.</param>
    /// <exception cref="CommandException">The result is impossible.</exception>
    public void Check(GameData gameData, SongPatternBase chart, IEnumerable<Star?> stars)
    {
        int[] values =
        [
            AwesomePlus,
            Awesome,
            Good,
            Break,
            Score,
            MaxCombo,
            LeaderSkills,
            HpPercentage,
            NormalNotes,
            LongNotes,
            FlickNotes,
            SlideNotes,
            GoldStrike,
        ];
        long hits = (long)AwesomePlus + Awesome + Good;
        long hitsByKind = (long)NormalNotes + LongNotes + FlickNotes + SlideNotes;
        bool isPossible =
            Array.TrueForAll(values, static value => value >= 0)
            && HpPercentage <= 100
            && MaxCombo <= hits
            && hitsByKind <= hits;
        if (chart.NoteCountBase is { } notes)
        {
            long noteCount =
                (long)notes.TapNoteCount + notes.FlickNoteCount + notes.LongNoteCount + notes.SlideNoteCount;
            long maxHits = noteCount * (gameData.HasComboSkills ? MaxHitsPerNote : 1);
            isPossible &=
                hits <= maxHits
                && Break <= noteCount
                && Score <= maxHits * MaxScoreFactor * stars.OfType<Star>().Sum(gameData.GetNoteValue);
        }
        if (!isPossible)
            throw CommandException.InvalidRequest($"The chart {chart.SongPatternId} can't have this result: {this}");
    }

    /// <summary>Sets the judgements of a record to those of this play.</summary>
    public void CopyJudgementsTo(IStageBest record)
    {
        record.AwesomePlus = AwesomePlus;
        record.Awesome = Awesome;
        record.Good = Good;
        record.Break = Break;
    }

    /// <summary>Returns what missions can count. The caller adds the values that depend on the mode.</summary>
    public PlaySummary CreateSummary(GameData gameData, SongPatternBase chart, IEnumerable<Star> stars) =>
        new()
        {
            SongId = chart.SongId,
            SongElement = gameData.Tables.SongManager.GetSongBase(chart.SongId)?.Element ?? ElementType.EL_NONE,
            Difficulty = chart.Difficulty,
            Stars =
                from star in stars
                let row = gameData.Tables.CharacterManager.GetCharacterBase(star.CharacterId)
                select (
                    row?.Element ?? ElementType.EL_NONE,
                    row == null ? null : gameData.Tables.SkillManager.GetSkill(row.SkillId)
                ),
            Score = Score,
            MaxCombo = MaxCombo,
            PerfectPlus = AwesomePlus,
            Perfect = Awesome,
            Good = Good,
            Break = Break,
            Notes = chart.NoteCountBase,
        };
}
