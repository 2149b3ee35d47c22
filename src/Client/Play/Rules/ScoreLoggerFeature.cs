namespace Velmora;

/// <summary>The current time of the song, for features and skills.</summary>
public interface IScorePlayerTime
{
    /// <summary>Position in the song, in seconds.</summary>
    float Time { get; }
    uint CurTick { get; }
}

/// <summary>Provides the time of a score player.</summary>
public sealed class ScorePlayerTime(VLScorePlayer scorePlayer) : IScorePlayerTime
{
    public float Time => scorePlayer.CurMsTime / 1000f;
    public uint CurTick => scorePlayer.CurTick;
}

/// <summary>Records each change of the score. The log is replayed when another player challenges this result.</summary>
public sealed class ScoreLoggerFeature(VLProgram program) : VLProgramFeatureBase(program)
{
    /// <summary>
    /// Initial capacity of the log. It is sufficient for a long song, so that the lists do not grow while it is played.
    /// </summary>
    const int InitialCapacity = 16_384;

    readonly List<int> tickList = new(InitialCapacity);
    readonly List<int> scoreList = new(InitialCapacity);
    IScorePlayerTime? timer;
    uint prevTick;
    int prevScore;

    /// <summary>The encoded log. Empty until the song has ended.</summary>
    public string Json { get; private set; } = "";

    public override void OnOpen(VLScorePlayer scorePlayer) => timer = new ScorePlayerTime(scorePlayer);

    public override void OnReset(VLScorePlayer scorePlayer)
    {
        tickList.Clear();
        scoreList.Clear();
        prevTick = 0;
        prevScore = 0;
        Json = "";
    }

    public override void OnScoreChange(int newScore)
    {
        if (newScore == prevScore || timer == null)
            return;
        tickList.Add((int)(timer.CurTick - prevTick));
        scoreList.Add(newScore - prevScore);
        prevTick = timer.CurTick;
        prevScore = newScore;
    }

    public override void OnEndSong() => Json = ScoreLogger.EncodeJson(tickList, scoreList);
}
