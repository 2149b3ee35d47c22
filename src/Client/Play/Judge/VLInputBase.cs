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
        foreach (var gone in beforePressingList)
            tracks[gone.trackIdx][TouchPressState.PressEnd].Add(gone);
        beforePressingList.Clear();
        foreach (var track in tracks)
            if (track[TouchPressState.Pressing].Count == 0 && track[TouchPressState.PressEnd].Count > 0)
                track.TouchRegisterTick = NoTick;
    }

    /// <summary>New touches are read up to a number; those that stay where they are don't count.</summary>
    void ReadTouches(VLScorePlayer player)
    {
        int budget = pressMax - beforePressingList.Count;
        for (int i = 0; i < Touches.All.Count; i++)
        {
            var touch = Touches.All[i];
            if (touch.IsOver)
                continue;
            var pos = new VLPoint(touch.Position.X, Screen.Height - touch.Position.Y);
            if (SetPress(player, touch, pos) != TouchPressState.Pressing && --budget <= 0)
                return;
        }
    }

    TouchPressState SetPress(VLScorePlayer player, Touch touch, VLPoint pos)
    {
        int key = touch.Id;
        if (!player.m_Renderer.GetTrackIdx(touchInputIndex, pos, out int index) || !IsEnabled((uint)index))
            return TouchPressState.None;
        var (track, trackIdx) = (tracks[index], (uint)index);
        int before = beforePressingList.Count - 1;
        while (before >= 0 && beforePressingList[before].touchIdx != key)
            before--;
        var state =
            before < 0 ? TouchPressState.PressStart
            : beforePressingList[before].trackIdx == trackIdx ? TouchPressState.Pressing
            : TouchPressState.PressIn;

        long time =
            player.CurMsTime
            - (touch.Phase == TouchPhase.Still ? 0 : (long)Math.Round((Clock.FrameStart - touch.MovedAt) * 1000));
        var fresh = new TouchPress(key, trackIdx, pos, VLPoint.Zero, player.CurTick, time);
        track[TouchPressState.Pressing].Add(fresh);
        if (!RemoveVelocityByTime(trackIdx, key, player.CurTick))
            SetVelocityByKey(trackIdx, key, pos, time);
        SetMoveScalarByKey(trackIdx, key, pos, player.CurMsTime);

        switch (state)
        {
            case TouchPressState.Pressing:
                beforePressingList.RemoveAt(before);
                break;
            case TouchPressState.PressIn: // it slid here: a flick goes on from where it was
                track[TouchPressState.PressIn].Add(fresh);
                track.TouchRegisterTick = player.CurTick;
                StartOver(
                    track[TouchPressState.PressDirVec],
                    fresh with
                    {
                        startPos = beforePressingList[before].startPos,
                    }
                );
                break;
            default:
                track[TouchPressState.PressStart].Add(fresh);
                track[TouchPressState.PressIn].Add(fresh);
                if (track.TouchRegisterTick == NoTick)
                    track.TouchRegisterTick = player.CurTick;
                StartOver(track[TouchPressState.PressDirVec], fresh);
                StartOver(track[TouchPressState.PressMoveScalar], fresh);
                break;
        }
        if (touchInputIndex == 0)
            player.m_Renderer.SetHitBombActive(trackIdx);
        return state;
    }

    static void StartOver(List<TouchPress> list, TouchPress press)
    {
        list.Clear();
        list.Add(press);
    }
}
