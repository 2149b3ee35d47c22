using System.Globalization;
using System.Text;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The chart that nobody tells of. Lamps shine over the charts that are mastered; with all four they play the taps that
// reveal it.
partial class PatternSelectPopup
{
    const double LampPauseSeconds = 5;
    const double LampFlashSeconds = 0.5;

    readonly StringBuilder currentHiddenInput = new();

    /// <summary>The difficulties to tap, by their numbers; empty while there is nothing to find.</summary>
    string hiddenCommand = "";

    /// <summary>
    /// Whether this tap was the last one that was missing; what came before the right ones doesn't matter.
    /// </summary>
    bool TryCompleteHiddenCommand(StageDifficulty difficulty)
    {
        if (hiddenCommand == "" || !charts.HasChart(StageDifficulty.SD_SC))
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
        hiddenTile.Show(Data.SongBase.StageBases[StageDifficulty.SD_SC], charts.GetRecord(StageDifficulty.SD_SC));
        hiddenTile.Object.Active = hiddenTile.IsSelected = true;
    }

    IEnumerator<object?> FlashLamps()
    {
        for (; ; )
        {
            yield return Wait.Seconds(LampPauseSeconds);
            if (hiddenCommand == "")
                foreach (var lamp in lamps)
                    Flash(lamp);
            else
                foreach (char digit in hiddenCommand)
                {
                    if (digit - '1' is var number && number >= 0 && number < lamps.Length)
                        Flash(lamps[number]);
                    yield return Wait.Seconds(LampFlashSeconds);
                }
        }
    }

    static void Flash(Widget lamp)
    {
        if (lamp.IsOn)
            lamp.Object.GetOrAdd<AlphaTween>().Play(1, LampIdleAlpha, LampFlashSeconds);
    }
}
