using System.Globalization;
using System.Text;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The hidden chart of a song. Each difficulty on which the player has the best grade and a full combo has a lamp. If
// all four have one, the lamps flash in a certain order. Clicking the difficulties in this order reveals the hidden
// chart.
partial class PatternSelectPopup
{
    const double LampPauseSeconds = 5;
    const double LampFlashSeconds = 0.5;

    readonly StringBuilder currentHiddenInput = new();

    /// <summary>The difficulties to click, as a string of their numbers. Empty if there is nothing to reveal.</summary>
    string hiddenCommand = "";

    /// <summary>
    /// Records a click and returns whether the last clicks match the sequence that reveals the hidden chart. Wrong
    /// clicks before them don't matter.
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
        tiles.Object.Active = false;
        lampRow.Object.Active = false;
        hiddenTile.Show(Data.SongBase.StageBases[StageDifficulty.SD_SC], charts.GetRecord(StageDifficulty.SD_SC));
        hiddenTile.IsSelected = true;
        hiddenTile.Object.Active = true;
    }

    IEnumerator<object?> FlashLamps()
    {
        while (true)
        {
            yield return Wait.Seconds(LampPauseSeconds);
            if (hiddenCommand == "")
            {
                foreach (var lamp in lamps)
                    Flash(lamp);
                continue;
            }
            foreach (char digit in hiddenCommand)
            {
                int index = digit - '1';
                if (index >= 0 && index < lamps.Length)
                    Flash(lamps[index]);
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
