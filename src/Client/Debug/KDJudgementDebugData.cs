/*
 * Holds one counter per break reason, in an array indexed by the enum's numeric value.
 */
namespace Velmora;

/// <summary>Counts the reasons for which notes were judged as "break".</summary>
public sealed class KDJudgementDebugData
{
    // csharpier-ignore
    public enum eJudgementBreak
    {
        Vibrato_FirstBreak, Vibrato_TouchOut, Vibrato_Scalar,
        /// <summary>
        /// KDTouchSyncDebug reads the counters by position, with track n at 3 + 2n and 4 + 2n.
        /// </summary>
        Track0, Track0_Length, Track1, Track1_Length, Track2, Track2_Length,
        Track3, Track3_Length, Track4, Track4_Length, Track5, Track5_Length,
        /// <summary>
        /// Must stay last, since its value, 15, sizes the array.
        /// </summary>
        CaseMax,
    }

    public int[] m_BreakData { get; } = new int[(int)eJudgementBreak.CaseMax];

    public void Add(eJudgementBreak reason) => m_BreakData[(int)reason]++;

    public void Reset() => Array.Clear(m_BreakData);

    public void CopyFrom(KDJudgementDebugData other) => other.m_BreakData.CopyTo(m_BreakData, 0);
}
