using Velmora.Data;

namespace Velmora.Server;

/// <summary>What a play came to, as the game tells it with every result.</summary>
[Spliced]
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
    const int MostTimes = 10;

    public int ClearType => Records.ClearType(Good, Break);

    /// <summary>Refuses what no play of the chart can come to, whatever the mode.</summary>
    /// <param name="stars">Who took part, null for an empty slot.</param>
    public void Check(World world, SongPatternBase chart, IEnumerable<Star?> stars)
    {
        int[] figures =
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
        bool canBe =
            Array.TrueForAll(figures, static figure => figure >= 0)
            && HpPercentage <= 100
            && MaxCombo <= hits
            && hitsByKind <= hits;
        if (chart.NoteCountBase is { } notes)
        {
            long steps = (long)notes.TapNoteCount + notes.FlickNoteCount + notes.LongNoteCount + notes.SlideNoteCount;
            long most = steps * (world.HasComboSkills ? MostTimes : 1);
            canBe &=
                hits <= most && Break <= steps && Score <= most * MostTimes * stars.OfType<Star>().Sum(world.NoteOf);
        }
        if (!canBe)
            throw Refusal.Impossible("No play can come to this.");
    }

    /// <summary>What missions may count of it. What only the mode knows is still missing.</summary>
    public PlayFacts Facts(World world, SongPatternBase chart, IEnumerable<Star> stars) =>
        new()
        {
            SongId = chart.SongId,
            SongElement = world.Tables.SongManager.GetSongBase(chart.SongId)?.Element ?? ElementType.EL_NONE,
            Difficulty = chart.Difficulty,
            Stars =
                from star in stars
                let row = world.Tables.CharacterManager.GetCharacterBase(star.CharacterId)
                select (
                    row?.Element ?? ElementType.EL_NONE,
                    row == null ? null : world.Tables.SkillManager.GetSkill(row.SkillId)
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
