using Velmora.Data;

namespace Velmora;

/// <summary>Constants of the gameplay.</summary>
public static class VLDefine
{
    // Judgements.
    public static int ENUM_JUDGEMENT_BREAK => JudgementManager.Instance.JUDGMENT_BREAK;
    public static int ENUM_JUDGEMENT_GOOD => JudgementManager.Instance.JUDGMENT_GOOD;
    public static int ENUM_JUDGEMENT_AWESOME => JudgementManager.Instance.JUDGMENT_PERFECT;
    public static int ENUM_JUDGEMENT_AWESOMEPERFECT => JudgementManager.Instance.JUDGMENT_PERFECTPLUS;

    /// <summary>Number of judgements that a note can get. "Skip" and "none" do not count.</summary>
    public static int ENUM_JUDGEMENT_TOTAL => JudgementManager.Instance.JUDGMENT_TOTAL;
    public static int ENUM_JUDGEMENT_SKIP => JudgementManager.Instance.JUDGMENT_SKIP;
    public static int ENUM_JUDGEMENT_NONE => JudgementManager.Instance.JUDGMENT_NONE;

    // Tracks.
    public const int ENUM_SCORE_PLAY_TRACK_START = 0;
    public const int ENUM_SCORE_PLAY_TRACK_END = 15;
    public const int ENUM_SCORE_PLAY_TRACK_MAX = 15;
    public const int ENUM_SCORE_PLAY_TRACKNUM = 16;
    public const int ENUM_SCORE_MR_TRACKNUM = 16;
    public const int ENUM_TRACK_EVENTINFO_START = 17;
    public const int ENUM_TRACK_EVENTINFO_END = 20;
    public const int ENUM_TRACK_EVENTINFO_TUTORIAL1 = 21;
    public const int ENUM_TRACK_EVENTINFO_TUTORIAL2 = 22;
    public const int ENUM_TRACK_EVENTINFO_TUTORIAL3 = 23;
    public const int ENUM_TRACK_TOUCHSHIFT = 100;

    /// <summary>
    /// Number of tracks on which flicks and vibratos are measured: left, right, center left and center right.
    /// </summary>
    public const int ENUM_TRACK_SUBTRACKNUM = 4;

    /// <summary>How many ticks ahead notes are drawn and judged.</summary>
    public const uint ENUM_SCORE_PLAY_FAR_TICK = 620;

    /// <summary>How many ticks notes are still drawn after they should have been hit.</summary>
    public const uint ENUM_SCORE_PLAY_NEAR_TICK = 30;

    // Touches.
    /// <summary>Minimum movement of a flick, in units of the virtual screen.</summary>
    public const float CONST_TOUCHCONTROL_DIRECTION_THRESHOULD = 50;
    public const float CONST_TOUCHCONTROL_DIRECTION_THRESHOULD2 = 70;

    /// <summary>
    /// How much the <see cref="TouchPress.movementScalar"/> of a touch on a vibrato decreases per millisecond.
    /// </summary>
    public const float CONST_TOUCH_MOVEMENTSCALAR_FACTOR = 0.4f;

    /// <summary>Maximum <see cref="TouchPress.movementScalar"/> of a touch on a vibrato.</summary>
    public const float CONST_TOUCH_MOVEMENTSCALAR_MAX = 50;

    /// <summary>
    /// A vibrato breaks if the <see cref="TouchPress.movementScalar"/> of the touch falls below this value.
    /// </summary>
    public const float CONST_TOUCH_MOVEMENTSCALAR_THRESHOULD = -150;

    // Attributes of notes. The last digit links the notes of a slide, the digits before it are the direction of a flick
    // or the group.
    public const int ENUM_NOTEATTR_DEFAULT = 0;
    public const int ENUM_NOTEATTR_LINE_START1 = 1;
    public const int ENUM_NOTEATTR_LINE_END2 = 2;
    public const int ENUM_NOTEATTR_LINE_START3 = 3;
    public const int ENUM_NOTEATTR_LINE_END4 = 4;
    public const int ENUM_NOTEATTR_LINE_START5 = 5;
    public const int ENUM_NOTEATTR_LINE_END6 = 6;
    public const int ENUM_NOTEATTR_LINE_START7 = 7;
    public const int ENUM_NOTEATTR_LINE_END8 = 8;
    public const int ENUM_NOTEATTR_VIBRATO = 9;
    public const int ENUM_NOTEATTR_LINE_PAIRNUM = 9;
    public const int ENUM_NOTEATTR_DIRECTION_LEFT = 1;
    public const int ENUM_NOTEATTR_DIRECTION_LEFTSUPER1 = 2;
    public const int ENUM_NOTEATTR_DIRECTION_UP = 3;
    public const int ENUM_NOTEATTR_DIRECTION_RIGHTSUPER1 = 4;
    public const int ENUM_NOTEATTR_DIRECTION_RIGHT = 5;
    public const int ENUM_NOTEATTR_DIRECTION_LEFTSUPER2 = 6;
    public const int ENUM_NOTEATTR_DIRECTION_RIGHTSUPER2 = 7;
    public const int ENUM_NOTEATTR_GROUP_1 = 8;
    public const int ENUM_NOTEATTR_GROUP_2 = 9;

    // Attributes of events, which have no such digits.
    public const int ENUM_NOTEATTR_TUTORIAL_MAX = 100;
    public const int ENUM_NOTEATTR_CALIBRATION = 100;
    public const int ENUM_NOTEATTR_PANEL_START = 101;
    public const int ENUM_NOTEATTR_PANEL_END = 108;

    // Initial sizes of the pools of notes.
    public const int ENUM_3DNOTEPOOL_MAX_SINGLE = 30;
    public const int ENUM_3DNOTEPOOL_MAX_TWIN = 20;
    public const int ENUM_3DNOTEPOOL_MAX_FLICK = 15;
    public const int ENUM_3DNOTEPOOL_MAX_FLICK_INVERSE = 15;
    public const int ENUM_3DNOTEPOOL_MAX_FLICKTWIN = 15;
    public const int ENUM_3DNOTEPOOL_MAX_FLICKTWIN_INVERSE = 15;
    public const int ENUM_3DNOTEPOOL_MAX_SUPERFLICK = 10;
    public const int ENUM_3DNOTEPOOL_MAX_SINGLELONG = 12;
    public const int ENUM_3DNOTEPOOL_MAX_SINGLELONGTWIN = 12;
    public const int ENUM_3DNOTEPOOL_MAX_LINKHEAD = 10;
    public const int ENUM_3DNOTEPOOL_MAX_LINKHEADTWIN = 10;
    public const int ENUM_3DNOTEPOOL_MAX_LINKTAIL = 26;
    public const int ENUM_3DNOTEPOOL_MAX_LINKTAILTWIN = 26;
    public const int ENUM_3DNOTEPOOL_MAX_VIBRATO = 10;
    public const int ENUM_3DNOTEPOOL_MAX_VIBRATOTWIN = 10;

    // Sizes of the pools of hit effects.
    public const uint ENUM_COOLBOMBPOOL_BYGEARS_ONESIDE = 6;
    public const uint ENUM_COOLBOMBPOOL_SUPERFLICK2 = 1;
    public const uint ENUM_COOLBOMBPOOL_LONGNOTE = 2;

    // Rules.
    public const float CONST_ELEMENT_MATCH_FACTOR = 1.5f;
    public const float CONST_ELEMENT_NONMATCH_FACTOR = 1;
    public const float CONST_SUPERSLIDEBOOSTER_CHARGEMAX_FACTOR = 100;
    public const int CONST_SKILL_SHILED_MAX = 15;

    // Animations of the stars.
    public const int CONST_CHARACTER_PANEL_ANIMATON_START = 101;
    public const int CONST_CHARACTER_PANEL_ANIMATON_END = 2000;
    public const int CONST_CHARACTER_PANEL_ANIMATON_CUT1 = 107;
    public const int CONST_CHARACTER_PANEL_ANIMATON_CUT2 = 108;
    public const int CONST_CHARACTER_PANEL_ANIMATON_INTRO = 999;
    public const int CONST_CHARACTER_PANEL_ANIMATON_OUTRO = 1000;
    public const int CONST_CHARACTER_PANEL_ANIMATON_BLANK = 1001;

    // Calibration, which measures the latency offset of the player.
    public const int CONST_CALIBRATION_SEQUENCE_AUTOCALI_START = 101;
    public const int CONST_CALIBRATION_SEQUENCE_AUTOCALI_END = 102;
    public const int CONST_CALIBRATION_SEQUENCE_END = 103;
    public const int CONST_CALIBRATION_PLUSVALUE = 10;
    public const int CONST_CALIBRATION_MINUSVALUE = -10;
    public const float CONST_CALIBRATION_MAXVALUE = 200;
}
