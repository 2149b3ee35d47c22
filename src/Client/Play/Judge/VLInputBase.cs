using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The touches of the window, sorted every frame by the tracks that they lie on.</summary>
/// <param name="touchInputIndex">0 reads the lanes, 1 the tracks of flicks and vibratos.</param>
/// <param name="pressMax">How many touches are read at once.</param>
public sealed partial class VLInputBase(int touchInputIndex, int pressMax) : IVLInputBase
{
    const uint NoTick = uint.MaxValue;

    readonly TouchTrack[] tracks =
    [
        .. Enumerable.Range(0, VLDefine.ENUM_SCORE_PLAY_TRACKNUM).Select(_ => new TouchTrack(2 * pressMax)),
    ];
    readonly List<TouchPress> beforePressingList = new(pressMax); // the last frame's touches that this one hasn't found again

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
            (Enabled, TouchRegisterTick) = (true, NoTick);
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

    /// <summary>New touches are read up to a number; those that stay where they are don't count.</summary>
    void ReadTouches(VLScorePlayer player)
    {
        int remainingTouches = pressMax - beforePressingList.Count;
        for (int i = 0; i < Touches.All.Count; i++)
        {
            var touch = Touches.All[i];
            if (touch.IsOver)
                continue;
            var position = new VLPoint(touch.Position.X, Screen.Height - touch.Position.Y);
            if (SetPress(player, touch, position) != TouchPressState.Pressing && --remainingTouches <= 0)
                return;
        }
    }

    TouchPressState SetPress(VLScorePlayer player, Touch touch, VLPoint pos)
    {
        int key = touch.Id;
        if (!player.m_Renderer.GetTrackIdx(touchInputIndex, pos, out int index) || !IsEnabled((uint)index))
            return TouchPressState.None;
        var (track, trackIdx) = (tracks[index], (uint)index);
        int previous = beforePressingList.Count - 1;
        while (previous >= 0 && beforePressingList[previous].touchIdx != key)
            previous--;
        var state =
            previous < 0 ? TouchPressState.PressStart
            : beforePressingList[previous].trackIdx == trackIdx ? TouchPressState.Pressing
            : TouchPressState.PressIn;

        long delay =
            player.CurMsTime
            - (touch.Phase == TouchPhase.Still ? 0 : (long)Math.Round((Clock.FrameStartTime - touch.MovedAt) * 1000));
        var press = new TouchPress(key, trackIdx, pos, VLPoint.Zero, player.CurTick, delay);
        track[TouchPressState.Pressing].Add(press);
        if (!RemoveVelocityByTime(trackIdx, key, player.CurTick))
            SetVelocityByKey(trackIdx, key, pos, delay);
        SetMoveScalarByKey(trackIdx, key, pos, player.CurMsTime);

        switch (state)
        {
            case TouchPressState.Pressing:
                beforePressingList.RemoveAt(previous);
                break;
            case TouchPressState.PressIn: // it slid here: a flick goes on from where it was
                track[TouchPressState.PressIn].Add(press);
                track.TouchRegisterTick = player.CurTick;
                ReplaceWith(
                    track[TouchPressState.PressDirVec],
                    press with
                    {
                        startPos = beforePressingList[previous].startPos,
                    }
                );
                break;
            default:
                track[TouchPressState.PressStart].Add(press);
                track[TouchPressState.PressIn].Add(press);
                if (track.TouchRegisterTick == NoTick)
                    track.TouchRegisterTick = player.CurTick;
                ReplaceWith(track[TouchPressState.PressDirVec], press);
                ReplaceWith(track[TouchPressState.PressMoveScalar], press);
                break;
        }
        if (touchInputIndex == 0)
            player.m_Renderer.SetHitBombActive(trackIdx);
        return state;
    }

    static void ReplaceWith(List<TouchPress> list, TouchPress press)
    {
        list.Clear();
        list.Add(press);
    }
}
