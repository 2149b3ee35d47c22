using Velmora.Data;

namespace Velmora;

/// <summary>A part of the rules, told of all that happens in a play.</summary>
public interface IVLProgramFeature
{
    void AttachUIFeature(IVLUIFeature uiFeature);
    void OnOpen(VLScorePlayer scorePlayer);
    void OnClose(VLScorePlayer scorePlayer);
    void OnPause(VLScorePlayer scorePlayer);
    void OnResume(VLScorePlayer scorePlayer);
    void OnStop(VLScorePlayer scorePlayer);
    void OnRun(VLScorePlayer scorePlayer);
    void OnReset(VLScorePlayer scorePlayer);
    void OnStartSong();
    void OnEndSong();
    void OnFinalNoteJudged(bool allCombo);
    void OnJudgement(VLScorePlayer scorePlayer, VLScoreEvent scoreEvent);
    void OnComboChange(VLScorePlayer scorePlayer, IVLJudgement judgementInfo, uint newCombo);
    void OnScoreChange(int newScore);
    void OnGradeChange(ClassType grade);
    void OnRechargeHP();
    void OnShieldBreak(bool enableShield);
}

/// <summary>A part of the rules that overrides what it wants to hear of.</summary>
public abstract class VLProgramFeatureBase(VLProgram program) : IVLProgramFeature
{
    protected VLProgram program { get; } = program;

    /// <summary>Its partner, who shows what it does; null until one is attached.</summary>
    protected IVLUIFeature? uiFeature { get; private set; }

    public virtual void AttachUIFeature(IVLUIFeature uiFeature) => this.uiFeature = uiFeature;

    public virtual void OnOpen(VLScorePlayer scorePlayer) { }

    public virtual void OnClose(VLScorePlayer scorePlayer) { }

    public virtual void OnPause(VLScorePlayer scorePlayer) { }

    public virtual void OnResume(VLScorePlayer scorePlayer) { }

    public virtual void OnStop(VLScorePlayer scorePlayer) { }

    public virtual void OnRun(VLScorePlayer scorePlayer) { }

    public virtual void OnReset(VLScorePlayer scorePlayer) { }

    public virtual void OnStartSong() { }

    public virtual void OnEndSong() { }

    public virtual void OnFinalNoteJudged(bool allCombo) { }

    public virtual void OnJudgement(VLScorePlayer scorePlayer, VLScoreEvent scoreEvent) { }

    public virtual void OnComboChange(VLScorePlayer scorePlayer, IVLJudgement judgementInfo, uint newCombo) { }

    public virtual void OnScoreChange(int newScore) { }

    public virtual void OnGradeChange(ClassType grade) { }

    public virtual void OnRechargeHP() { }

    public virtual void OnShieldBreak(bool enableShield) { }

    protected T? GetFeature<T>()
        where T : class, IVLProgramFeature => program.GetFeature<T>();
}
