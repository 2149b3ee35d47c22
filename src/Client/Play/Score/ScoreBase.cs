using Velmora.Data.Charts;

namespace Velmora;

/// <summary>An opened chart: its events in the order in which they come, and its sounds.</summary>
public abstract class ScoreBase
{
    public string Name { get; private set; } = "";
    public string PatternPath { get; private set; } = "";
    public string AudioFolderPath { get; private set; } = "";

    /// <summary>All events, by tick, track and place in the file.</summary>
    public IReadOnlyList<ScoreEventBase> Events { get; } = new List<ScoreEventBase>(ScoreDefine.EVENT_MAX_NUM);

    /// <summary>By number of the instrument; null for one without a sound.</summary>
    public IReadOnlyList<ScoreSoundBase?> Sounds { get; } = new ScoreSoundBase?[ScoreDefine.SOUND_MAX_NUM];

    /// <summary>Beats per minute, now.</summary>
    public float Tempo { get; private set; } = 120;

    /// <summary>Ticks of a second, of a measure and of a beat.</summary>
    public float TPS { get; private set; } = 96;
    public uint TPM { get; private set; } = ScoreDefine.TPM_DEF_NUM;
    public uint TPB { get; private set; } = ScoreDefine.TPB_DEF_NUM;

    public uint EndTick { get; private set; }
    public float PlayTimeSec { get; private set; }

    protected abstract void OnOpen(ScoreLoadData loadData);
    protected abstract void OnReset();
    protected abstract void OnClose();
    protected abstract void OnUpdate(long currentTimeMs);
    protected abstract ScoreEventBase OnAllocNoteEvent();
    protected abstract ScoreEventBase OnAllocEtcEvent();
    protected abstract ScoreSoundBase OnAllocSound();

    /// <summary>Whether all that the chart loads on its own has arrived.</summary>
    public virtual bool OnLoading() => true;
}
