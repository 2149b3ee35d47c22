using Velmora.Data;

namespace Velmora;

/// <summary>A part of the gameplay rules. <see cref="VLProgram"/> notifies it of all events of the song.</summary>
public interface IVLProgramFeature
{
    /// <summary>Connects the feature with the one that displays its state.</summary>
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

/// <summary>Base class of features that only handle some of the events.</summary>
public abstract class VLProgramFeatureBase(VLProgram program) : IVLProgramFeature
{
    protected VLProgram program { get; } = program;

    /// <summary>The feature that displays the state of this one, or null if none is attached.</summary>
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
