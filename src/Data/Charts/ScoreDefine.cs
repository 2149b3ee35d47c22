namespace Velmora.Data.Charts;

/// <summary>Limits, defaults and units of charts.</summary>
public static class ScoreDefine
{
    /// <summary>Default number of ticks per measure.</summary>
    public const int TPM_DEF_NUM = 192;

    /// <summary>Default number of ticks per beat.</summary>
    public const int TPB_DEF_NUM = 48;

    /// <summary>Beats per measure.</summary>
    public const int BPM_DEF_NUM = 4;

    /// <summary>Duration of a tap in ticks. A longer note has to be held.</summary>
    public const int DUR_DEF_NUM = 6;

    /// <summary>
    /// Returns how many combo steps a long note has given after it was held for a number of ticks: one at its start and
    /// another one after each <paramref name="ticksPerStep"/>. The later pieces of a slide give none at their start.
    /// </summary>
    public static int GetComboSteps(int ticks, float ticksPerStep, bool isSlideTail) =>
        (int)(ticks / ticksPerStep) + (isSlideTail ? 0 : 1);

    public const int TRACK_MAX_NUM = 64;
    public const int SOUND_MAX_NUM = 1024;
    public const int EVENT_MAX_NUM = 6000;
    public const int VOLUME_DEF_NUM = 127;
    public const int VOLUME_MAX_NUM = 127;

    /// <summary>
    /// Velocity that marks a repeated swing. Swings have no sound of their own, so they don't need it otherwise.
    /// </summary>
    public const byte RepeatedSwingVelocity = 1;

    public const int PAN_CENTER_NUM = 64;
    public const int PAN_MAX_NUM = 128;

    const int EVENT_MAX_NUM_PER_TRACK = 512;
    const int VL2_EVENT_MR_MAX_NUM = 4;
    const int VL2_EVENT_PANEL_MAX_NUM = 256;
    const int VL2_EVENT_TUTORIAL_MAX_NUM = 64;
    const int VL2_EVENT_SOUND_MAX_NUM = 0;
    const int VL2_EVENT_SKILL_MAX_NUM = 128;

    /// <summary>
    /// Returns the initial capacity for the events of a track, or 0 for a track that the game does not load.
    /// </summary>
    public static int GetTrackEventCapacitySize(int trackIdx) =>
        trackIdx switch
        {
            >= 0 and <= 15 => EVENT_MAX_NUM_PER_TRACK,
            16 => VL2_EVENT_MR_MAX_NUM,
            >= 17 and <= 20 => VL2_EVENT_PANEL_MAX_NUM,
            >= 21 and <= 23 => VL2_EVENT_TUTORIAL_MAX_NUM,
            30 or 31 => VL2_EVENT_SKILL_MAX_NUM,
            _ => VL2_EVENT_SOUND_MAX_NUM,
        };
}
