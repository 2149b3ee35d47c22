using Orrik.Foundation;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>Shows how early or late touches are, and the reasons for which notes were judged as "break".</summary>
public sealed class KDTouchSyncDebug : DebugLabel
{
    /// <summary>
    /// Largest deviation in milliseconds that counts towards the average. With a larger one, the touch was not meant
    /// for the note.
    /// </summary>
    const long MaxDeviation = 999;

    readonly KDJudgementDebugData m_JudgementData = new();
    long m_SyncTime;
    long m_SyncTimeAcc;
    long m_SyncTimeCount;

    long m_SyncTimeAve => m_SyncTimeCount == 0 ? 0 : (long)((float)m_SyncTimeAcc / m_SyncTimeCount);

    protected override string Text
    {
        get
        {
            // The first three counts belong to vibratos. They are followed by two counts for each track.
            int[] counts = m_JudgementData.m_BreakData;
            var tracks = Enumerable
                .Range(0, 6)
                .Select(track => $"\nTrack{track} {counts[3 + 2 * track]} / {counts[4 + 2 * track]}");
            return $"Sync : {m_SyncTime}ms\nSyncAve : {m_SyncTimeAve}ms\n\n"
                + $"BKCase1 : {counts[0]}\nBKCase2 : {counts[1]}\nBKCase3 : {counts[2]}"
                + string.Concat(tracks);
        }
    }

    public void SetData(long sync)
    {
        if (sync == m_SyncTime)
            return;
        m_SyncTime = sync;
        if (Math.Abs(sync) <= MaxDeviation)
        {
            m_SyncTimeAcc += sync;
            m_SyncTimeCount++;
        }
        Redraw();
    }

    public void SetBreakData(KDJudgementDebugData data)
    {
        m_JudgementData.CopyFrom(data);
        Redraw();
    }
}

/// <summary>Shows the touches on one track.</summary>
public sealed class KDTouchTrackDebug : DebugLabel
{
    /// <summary>
    /// The state of a track. Start, In, Ing and End are the keys of the last touches that have begun on the track,
    /// moved onto it, stayed on it and ended on it. A key of -1 leaves the displayed one unchanged.
    /// </summary>
    public readonly record struct State(
        int TrackIndex,
        bool IsSubTrack,
        bool TouchEnabled,
        int Start,
        int In,
        int Ing,
        int End,
        string DirString,
        float Length,
        float MovementScalar
    );

    State state;

    protected override string Text =>
        $"Track {state.TrackIndex} ({(state.IsSubTrack ? "SUB" : "MAIN")})\nEnabled:{state.TouchEnabled}\n"
        + $"Start:{state.Start}\n In:{state.In}\nIng:{state.Ing}\nEnd:{state.End}\n"
        + $"Dir : {state.DirString}\nLength : {state.Length}\nMoveScalar : {state.MovementScalar}";

    public void SetData(State data)
    {
        data = data with
        {
            Start = GetLatest(data.Start, state.Start),
            In = GetLatest(data.In, state.In),
            Ing = GetLatest(data.Ing, state.Ing),
            End = GetLatest(data.End, state.End),
        };
        if (data == state)
            return;
        state = data;
        Redraw();

        static int GetLatest(int key, int previousKey) => key != -1 ? key : previousKey;
    }
}

/// <summary>Shows the touches of a play beside the tracks, if a developer has turned it on.</summary>
public sealed class KDTouchDebug : Orrik.Host.Component
{
    public bool m_IsEnable { get; private set; }

    public KDTouchSyncDebug? m_TouchSyncDebug { get; set; }

    /// <summary>
    /// Displays of the main tracks: three each for left forward, right forward, left backward and right backward, then
    /// four for the center.
    /// </summary>
    public KDTouchTrackDebug[] m_TouchTrackDebug { get; set; } = [];

    /// <summary>Displays of the sub tracks: one each for left and right, then two for the center.</summary>
    public KDTouchTrackDebug[] m_SubTouchTrackDebug { get; set; } = [];

    public void UseDebugSystem(bool enable)
    {
        m_IsEnable = enable;
        if (m_TouchSyncDebug != null)
            m_TouchSyncDebug.Object.Active = enable;
        foreach (var display in m_TouchTrackDebug.Concat(m_SubTouchTrackDebug))
            display.Object.Active = enable;
    }

    public void SetSyncData(long sync) => m_TouchSyncDebug?.SetData(sync);

    public void SetBreakData(KDJudgementDebugData data) => m_TouchSyncDebug?.SetBreakData(data);

    public void SetTrackData(KDTouchTrackDebug.State data)
    {
        var displays = data.IsSubTrack ? m_SubTouchTrackDebug : m_TouchTrackDebug;
        if (data.TrackIndex >= 0 && data.TrackIndex < displays.Length)
            displays[data.TrackIndex].SetData(data);
        else
            Debug.LogError($"Wrong track index :\n{data.TrackIndex}");
    }

    /// <summary>Shows only the displays of the tracks that the gear currently has.</summary>
    public void SetTouchPos(eNoteSide centerState, eNoteSide leftState, eNoteSide rightState)
    {
        if (!m_IsEnable || centerState is not (eNoteSide.CenterLeft or eNoteSide.Disable))
            return;
        bool isCenter = centerState == eNoteSide.CenterLeft;
        Show(m_TouchTrackDebug, first: 12, count: 4, isCenter);
        Show(m_SubTouchTrackDebug, first: 2, count: 2, isCenter);
        if (isCenter)
            return;
        SetTouchPosLeft(leftState);
        SetTouchPosRight(rightState);
    }

    public void SetTouchPosLeft(eNoteSide leftState) =>
        SetSide(side: 0, leftState == eNoteSide.LeftForward, leftState == eNoteSide.LeftBackward);

    public void SetTouchPosRight(eNoteSide rightState) =>
        SetSide(side: 1, rightState == eNoteSide.RightForward, rightState == eNoteSide.RightBackward);

    /// <param name="side">0 for left, 1 for right.</param>
    void SetSide(int side, bool isForward, bool isBackward)
    {
        if (!m_IsEnable || isForward == isBackward)
            return;
        Show(m_TouchTrackDebug, first: 3 * side, count: 3, isForward);
        Show(m_TouchTrackDebug, first: 6 + 3 * side, count: 3, isBackward);
        Show(m_SubTouchTrackDebug, first: side, count: 1, visible: true);
    }

    static void Show(KDTouchTrackDebug[] displays, int first, int count, bool visible)
    {
        foreach (var display in displays.Skip(first).Take(count))
            display.Object.Active = visible;
    }
}
