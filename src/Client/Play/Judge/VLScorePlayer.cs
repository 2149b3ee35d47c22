using Velmora.Data;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>Plays a chart with a player: takes touches, judges notes, counts the combo, and drives rules and drawing.</summary>
public sealed partial class VLScorePlayer(VLScore score, IVLConfig? config, IVLRenderer? renderer, VLProgram? program, IVLInputBase? input, IVLInputBase? inputSub)
    : ScorePlayerBase(score)
{
    public IVLConfig? m_Config => config;
    public IVLRenderer? m_Renderer { get; private set; } = renderer;
    public VLProgram? m_Program => program;

    /// <summary>The touches on the lanes, and those by which flicks and vibratos are measured.</summary>
    public IVLInputBase? m_Input => input;
    public IVLInputBase? m_InputSub => inputSub;

    /// <summary>The lanes that each side shows. The renderer copies them from the gear every frame.</summary>
    public eNoteSide m_LeftGearState { get; set; }
    public eNoteSide m_RightGearState { get; set; }
    public eNoteSide m_CenterLeftGearState { get; set; }
    public eNoteSide m_CenterRightGearState { get; set; }

    public bool Gameover { get; set; }

    /// <summary>The chart has ended.</summary>
    public bool End { get; set; }

    /// <summary>A play that hits as its player used to.</summary>
    public bool m_IsReplayMode { get; set; }
    public bool IsTutorial { get; set; }

    /// <summary>The lanes with which the chart begins: 2, 4 or 6.</summary>
    public byte StartLineNum { get; set; }

    /// <summary>The four judgements with their windows.</summary>
    public IReadOnlyDictionary<int, IVLJudgement> m_JudgementList { get; set; } = new Dictionary<int, IVLJudgement>();

    /// <summary>The notes in sight, the earliest first.</summary>
    public List<VLScoreEvent> ViewNotes { get; } = new(6000);

    public uint m_CurCombo { get; private set; }

    /// <summary>The combo at the last report to the rules, which keep it.</summary>
    public uint m_PrevCurCombo { get; set; }
    public uint m_MaxCombo { get; private set; }
    public int m_NowJudgement { get; private set; }

    // Steps of combo by judgement, multiplied as the combo is.
    public uint m_TotalHitCount { get; private set; }
    public uint m_AwesomePerfectCount { get; private set; }
    public uint m_AwesomeCount { get; private set; }
    public uint m_GoodCount { get; private set; }
    public uint m_BreakCount { get; private set; }

    // Hits by kind.
    public uint m_NormalNoteCount { get; private set; }
    public uint m_LongNoteCount { get; private set; }
    public uint m_FlickNoteCount { get; private set; }
    public uint m_SlideNoteCount { get; private set; }
    public uint m_VibratoNoteCount { get; private set; }

    /// <summary>The tick of the last note, or of the chart's end when there is none.</summary>
    public uint FinalNoteTick => Score.EndTick;

    public static uint GetPlayNoteFarTick() => VLDefine.ENUM_SCORE_PLAY_FAR_TICK;
    public static uint GetPlayNoteNearTick() => VLDefine.ENUM_SCORE_PLAY_NEAR_TICK;

    public void ReInitialize(IVLRenderer renderer) => m_Renderer = renderer;

    /// <summary>Weighs the judgements of a replay by those the player got.</summary>
    public void CalcProbability(int awesomePerfectCount, int awesomeCount, int goodCount, int breakCount) => throw new NotImplementedException();

    /// <summary>The tick of a time of the play.</summary>
    public uint Calc_TimeToTick(long ms) => throw new NotImplementedException();
}
