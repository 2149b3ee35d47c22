using System.Globalization;
using System.Text;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The chart that nobody tells of. Lamps shine over the charts that are mastered; with all four they play the taps that
// reveal it.
partial class PatternSelectPopup
{
    const double LampPause = 5;
    const double LampStep = 0.5;

    readonly StringBuilder currentHiddenInput = new();

    /// <summary>The difficulties to tap, by their numbers; empty while there is nothing to find.</summary>
    string hiddenCommand = "";

    /// <summary>
    /// Whether this tap was the last one that was missing; what came before the right ones doesn't matter.
    /// </summary>
    bool Listen(StageDifficulty difficulty)
    {
        if (hiddenCommand == "" || !charts.Has(StageDifficulty.SD_SC))
            return false;
        currentHiddenInput.Append(CultureInfo.InvariantCulture, $"{(int)difficulty}");
        if (!currentHiddenInput.ToString().EndsWith(hiddenCommand, StringComparison.Ordinal))
            return false;
        currentHiddenInput.Clear();
        return true;
    }

    void RevealHiddenPattern()
    {
        tiles.Object.Active = lampRow.Object.Active = false;
        hiddenTile.Show(Data.SongBase.StageBases[StageDifficulty.SD_SC], charts.RecordOf(StageDifficulty.SD_SC));
        hiddenTile.Object.Active = hiddenTile.IsChosen = true;
    }

    IEnumerator<object?> ShineLamps()
    {
        for (; ; )
        {
            yield return Wait.Seconds(LampPause);
            if (hiddenCommand == "")
                foreach (var lamp in lamps)
                    Shine(lamp);
            else
                foreach (char digit in hiddenCommand)
                {
                    if (digit - '1' is var number && number >= 0 && number < lamps.Length)
                        Shine(lamps[number]);
                    yield return Wait.Seconds(LampStep);
                }
        }
    }

    static void Shine(Widget lamp)
    {
        if (lamp.IsOn)
            lamp.Object.Need<AlphaTween>().Play(1, LampRest, LampStep);
    }
}
