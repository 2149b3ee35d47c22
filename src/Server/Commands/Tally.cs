namespace Velmora.Server;

/// <summary>What a play came to, as the game tells it with every result.</summary>
[Spliced]
public sealed record Tally(
    int AwesomePlus, int Awesome, int Good, int Break, int Score, int MaxCombo, int LeaderSkills, int HpPercentage,
    int NormalNotes, int LongNotes, int FlickNotes, int SlideNotes, int GoldStrike)
{
    /// <summary>0 with a break, 1 without, 2 with neither good nor break.</summary>
    public int ClearType => Break > 0 ? 0 : Good > 0 ? 1 : 2;

    /// <summary>Refuses figures that no play can come to.</summary>
    public void Check()
    {
        int[] counts = [AwesomePlus, Awesome, Good, Break, Score, MaxCombo, LeaderSkills, HpPercentage, NormalNotes, LongNotes, FlickNotes, SlideNotes, GoldStrike];
        if (counts.Any(static count => count < 0) || HpPercentage > 100) throw Refusal.Impossible("No play can come to this.");
    }
}
