namespace Velmora.Content.Charts;

/// <summary>
/// Estimates how hard a chart is to play, and derives the level from it that players see. Notes strain the player if
/// they follow each other quickly, are for both hands, or are on other keys than those before.
/// </summary>
static class ChartStrain
{
    /// <summary>Time in which the player recovers from most of the strain of a note.</summary>
    const double RecoverySeconds = 2;

    /// <summary>
    /// Additional effort for the second of two notes at the same time. A single note has an effort of 1.
    /// </summary>
    const double SecondHandEffort = 0.5;

    /// <summary>Additional effort if a hand moves to another key.</summary>
    const double MoveEffort = 0.35;

    /// <summary>
    /// Fraction of the moments that count. Players who get through the hardest parts of a song also clear the rest.
    /// </summary>
    const double HardestFraction = 0.25;

    /// <summary>Strain of a chart at level 1.</summary>
    const double FirstLevelStrain = 1.8;

    /// <summary>Factor on the strain from one level to the next.</summary>
    const double LevelFactor = 1.08;

    /// <summary>Returns the level of a chart. The charts of the game have levels from 1 to about 20.</summary>
    public static int GetLevel(ChartFile file)
    {
        double levelsAboveFirst = Math.Log(Estimate(file) / FirstLevelStrain, LevelFactor);
        return 1 + (int)Math.Round(Math.Max(0, levelsAboveFirst));
    }

    /// <summary>Returns the average effort per second in the hardest parts of a chart.</summary>
    public static double Estimate(ChartFile file)
    {
        double stepSeconds = 60 / file.Score.Tempo / Chart.BeatSteps;
        var strains = new List<double>();
        double strain = 0;
        int previousStep = 0;
        // The keys on which the left and the right hand are.
        int?[] handKeys = [null, null];
        foreach (var moment in file.Chart.Notes.GroupBy(static note => note.Step))
        {
            double effort = 1 + SecondHandEffort * (moment.Count() - 1);
            foreach (var note in moment)
            {
                ref int? handKey = ref handKeys[note.IsLeft ? 0 : 1];
                if (handKey != null && handKey != note.Segments[0].Key)
                    effort += MoveEffort;
                handKey = note.Segments[^1].Key;
            }
            double seconds = (moment.Key - previousStep) * stepSeconds;
            strain = strain * Math.Exp(-seconds / RecoverySeconds) + effort / RecoverySeconds;
            strains.Add(strain);
            previousStep = moment.Key;
        }
        int hardestMoments = (int)Math.Ceiling(strains.Count * HardestFraction);
        return strains.OrderDescending().Take(hardestMoments).DefaultIfEmpty().Average();
    }
}
