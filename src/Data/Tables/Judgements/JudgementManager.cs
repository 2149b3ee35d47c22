using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>What a play reads of one judgement. Skills may widen its window, in milliseconds to each side.</summary>
public interface IVLJudgement
{
    float Score { get; }
    int HpGauge { get; }
    float LeaderSkillGauge { get; }
    int MsTimeDelta { get; }

    void AddMsTimeDelta(int percent);
    void OverrideMsTimeDelta(int ms);
    void ResetMsTimeDelta();
}

/// <summary>The judgements that hold in a play.</summary>
public sealed partial class JudgementManager : Singleton<JudgementManager>
{
    public int JUDGMENT_BREAK => 0;
    public int JUDGMENT_GOOD => 1;
    public int JUDGMENT_PERFECT => 2;
    public int JUDGMENT_PERFECTPLUS => 3;

    /// <summary>How many judgements a note can get; the two below are none.</summary>
    public int JUDGMENT_TOTAL => 4;

    public int JUDGMENT_SKIP => 9;
    public int JUDGMENT_NONE => 10;

    public IReadOnlyDictionary<int, IVLJudgement> Judgements { get; private set; } = new Dictionary<int, IVLJudgement>();
}
