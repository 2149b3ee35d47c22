using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Assigns the touches of the window to the tracks below them, once per frame.</summary>
/// <param name="touchInputIndex">
/// 0 for the lanes, 1 for the larger tracks on which flicks and vibratos are measured.
/// </param>
/// <param name="pressMax">Maximum number of simultaneous touches.</param>
public sealed partial class VLInputBase(int touchInputIndex, int pressMax) : IVLInputBase
{
    const uint NoTick = uint.MaxValue;

    readonly TouchTrack[] tracks =
    [
        .. Enumerable.Range(0, VLDefine.ENUM_SCORE_PLAY_TRACKNUM).Select(_ => new TouchTrack(2 * pressMax)),
    ];

    // Touches of the last frame that have not been found again in this frame.
    readonly List<TouchPress> beforePressingList = new(pressMax);

    /// <summary>The touches of one track, with a list for each state.</summary>
    sealed class TouchTrack(int capacity)
    {
        readonly List<TouchPress>[] lists =
        [
            .. Enumerable.Range(0, (int)TouchPressState.PressMoveScalar).Select(_ => new List<TouchPress>(capacity)),
        ];

        public bool Enabled { get; set; } = true;
        public uint TouchRegisterTick { get; set; } = NoTick;

        public List<TouchPress> this[TouchPressState state] => lists[(int)state - 1];

        public void Reset()
        {
            Enabled = true;
            TouchRegisterTick = NoTick;
            foreach (var list in lists)
                list.Clear();
        }
    }

    public void Open(VLScorePlayer player) => Debug.Log($"Open()\nscorePlayer.PlayTrackCnt : {player.PlayTrackCnt}");

    public void Reset(VLScorePlayer player)
    {
        foreach (var track in tracks)
            track.Reset();
    }

    public void Close(VLScorePlayer player) => Reset(player);

    public void Pause(VLScorePlayer player) { }

    public void Resume(VLScorePlayer player) { }

    public void Stop(VLScorePlayer player) { }

    public void Run(VLScorePlayer player)
    {
        foreach (var track in tracks)
        {
            beforePressingList.AddRange(track[TouchPressState.Pressing]);
            for (var state = TouchPressState.PressStart; state <= TouchPressState.PressEnd; state++)
                track[state].Clear();
        }
        ReadTouches(player);
        foreach (var ended in beforePressingList)
            tracks[ended.trackIdx][TouchPressState.PressEnd].Add(ended);
        beforePressingList.Clear();
        foreach (var track in tracks)
            if (track[TouchPressState.Pressing].Count == 0 && track[TouchPressState.PressEnd].Count > 0)
                track.TouchRegisterTick = NoTick;
    }

    /// <summary>
    /// Reads the touches of this frame until the maximum number is reached. Only touches that begin on an enabled track
    /// count. Others were counted before, or only rest somewhere and must not end the flick or the vibrato of the other
    /// hand.
    /// </summary>
    void ReadTouches(VLScorePlayer player)
    {
        int remainingTouches = pressMax - beforePressingList.Count;
        for (int i = 0; i < Touches.All.Count; i++)
        {
            var touch = Touches.All[i];
            // A finger that was lifted during a slow frame may have finished its flick in the same frame.
            if (touch.IsOver && touch.Delta == default)
                continue;
            var position = new VLPoint(touch.Position.X, Screen.Height - touch.Position.Y);
            bool isOnTrack = SetPress(player, touch, position) != TouchPressState.None;
            if (!isOnTrack || touch.Phase != TouchPhase.Began)
                continue;
            remainingTouches--;
            if (remainingTouches <= 0)
                return;
        }
    }

    /// <summary>Assigns a touch to the track below it, and returns its state there.</summary>
    TouchPressState SetPress(VLScorePlayer player, Touch touch, VLPoint pos)
    {
        if (!player.m_Renderer.GetTrackIdx(touchInputIndex, pos, out int index) || !IsEnabled((uint)index))
            return TouchPressState.None;
        int key = touch.Id;
        uint trackIdx = (uint)index;
        var track = tracks[index];
        int previous = FindPrevious(touch);
        var state = TouchPressState.PressStart;
        if (previous >= 0)
        {
            bool isSameTrack = beforePressingList[previous].trackIdx == trackIdx;
            state = isSameTrack ? TouchPressState.Pressing : TouchPressState.PressIn;
        }

        // The time at which the finger reached its position. A finger that rests while the lanes change below it was
        // there long before, so it doesn't hit a note.
        long time = player.GetMsTimeAt(touch.MovedAt);
        var press = new TouchPress(key, trackIdx, pos, VLPoint.Zero, player.CurTick, time);
        track[TouchPressState.Pressing].Add(press);
        if (!RemoveVelocityByTime(trackIdx, key, player.CurTick))
            SetVelocityByKey(trackIdx, key, pos, time);
        SetMoveScalarByKey(trackIdx, key, pos, player.CurMsTime);

        switch (state)
        {
            case TouchPressState.Pressing:
                beforePressingList.RemoveAt(previous);
                break;
            case TouchPressState.PressIn: // A flick is measured from the last position on the other track.
                track[TouchPressState.PressIn].Add(press);
                track.TouchRegisterTick = player.CurTick;
                var flick = press;
                flick.startPos = beforePressingList[previous].startPos;
                ReplaceWith(track[TouchPressState.PressDirVec], flick);
                break;
            default:
                track[TouchPressState.PressStart].Add(press);
                track[TouchPressState.PressIn].Add(press);
                if (track.TouchRegisterTick == NoTick)
                    track.TouchRegisterTick = player.CurTick;
                ReplaceWith(track[TouchPressState.PressDirVec], press);
                // A key that was held through a pause was pressed long ago, but it has not rested since then.
                ReplaceWith(track[TouchPressState.PressMoveScalar], press with { timeStampMs = player.CurMsTime });
                break;
        }
        if (touchInputIndex == 0)
            player.m_Renderer.SetHitBombActive(trackIdx);
        return state;
    }

    /// <summary>Returns the index of a touch among those of the previous frame, or -1 if it is new.</summary>
    int FindPrevious(Touch touch)
    {
        int index = beforePressingList.Count - 1;
        while (index >= 0 && beforePressingList[index].touchIdx != touch.Id)
            index--;
        return index;
    }

    static void ReplaceWith(List<TouchPress> list, TouchPress press)
    {
        list.Clear();
        list.Add(press);
    }
}
