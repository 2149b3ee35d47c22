using Velmora.Data;

namespace Velmora.Server;

/// <summary>What a play came to, as the game tells it with every result.</summary>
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
    /// What skills, costumes and elements make of a hit together stays well below so many times its worth.
    /// </summary>
    const int MaxScoreFactor = 10;

    public int ClearType => PlayRecordRules.GetClearType(Good, Break);

    /// <summary>Refuses what no play of the chart can come to, whatever the mode.</summary>
    /// <param name="stars">Who took part, null for an empty slot.</param>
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
            long maxHits = noteCount * (gameData.HasComboSkills ? MaxScoreFactor : 1);
            isPossible &=
                hits <= maxHits
                && Break <= noteCount
                && Score <= maxHits * MaxScoreFactor * stars.OfType<Star>().Sum(gameData.GetNoteValue);
        }
        if (!isPossible)
            throw Refusal.Impossible("No play can come to this.");
    }

    /// <summary>What missions may count of it. What only the mode knows is still missing.</summary>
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
