namespace Velmora.Data.Charts;

/// <summary>The measures of a chart.</summary>
public static class ScoreDefine
{
    /// <summary>Ticks of a measure and of a beat, where a chart doesn't say otherwise.</summary>
    public const int TPM_DEF_NUM = 192;
    public const int TPB_DEF_NUM = 48;

    /// <summary>Beats of a measure.</summary>
    public const int BPM_DEF_NUM = 4;

    /// <summary>The length of a tap in ticks; whatever is longer is held.</summary>
    public const int DUR_DEF_NUM = 6;

    /// <summary>
    /// The steps of combo that a note has given when it was held for so long: one at its start and one with each
    /// <paramref name="ticksPerStep"/>. A later piece of a slide only goes on counting; whole, it gives one at least.
    /// </summary>
    public static int GetComboSteps(int ticks, float ticksPerStep, bool isSlideTail) =>
        (int)(ticks / ticksPerStep) + (isSlideTail ? 0 : 1);

    public const int TRACK_MAX_NUM = 64;
    public const int SOUND_MAX_NUM = 1024;
    public const int EVENT_MAX_NUM = 6000;
    public const int VOLUME_DEF_NUM = 127;
    public const int VOLUME_MAX_NUM = 127;
    public const int PAN_CENTER_NUM = 64;
    public const int PAN_MAX_NUM = 128;

    const int EVENT_MAX_NUM_PER_TRACK = 512;
    const int VL2_EVENT_MR_MAX_NUM = 4;
    const int VL2_EVENT_PANEL_MAX_NUM = 256;
    const int VL2_EVENT_TUTORIAL_MAX_NUM = 64;
    const int VL2_EVENT_SOUND_MAX_NUM = 0;
    const int VL2_EVENT_SKILL_MAX_NUM = 128;

    /// <summary>How many events a track is expected to hold; 0 for one that a play doesn't load.</summary>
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
