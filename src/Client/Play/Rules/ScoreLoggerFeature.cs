namespace Velmora;

/// <summary>The time of a play, as rules and skills count it.</summary>
public interface IScorePlayerTime
{
    /// <summary>In seconds.</summary>
    float Time { get; }
    uint CurTick { get; }
}

/// <summary>Reads it off the player of the chart.</summary>
public sealed class ScorePlayerTime(VLScorePlayer scorePlayer) : IScorePlayerTime
{
    public float Time => scorePlayer.CurMsTime / 1000f;
    public uint CurTick => scorePlayer.CurTick;
}

/// <summary>Keeps how the score grew, for the rivals who play against it later.</summary>
public sealed class ScoreLoggerFeature(VLProgram program) : VLProgramFeatureBase(program)
{
    /// <summary>Room for the steps of a long song, so that nothing has to grow while it plays.</summary>
    const int InitialCapacity = 16_384;

    readonly List<int> tickList = new(InitialCapacity);
    readonly List<int> scoreList = new(InitialCapacity);
    IScorePlayerTime? timer;
    uint prevTick;
    int prevScore;

    /// <summary>The log as text, once the song has ended.</summary>
    public string Json { get; private set; } = "";

    public override void OnOpen(VLScorePlayer scorePlayer) => timer = new ScorePlayerTime(scorePlayer);

    /// <summary>Each try has a log of its own.</summary>
    public override void OnReset(VLScorePlayer scorePlayer)
    {
        tickList.Clear();
        scoreList.Clear();
        (prevTick, prevScore, Json) = (0, 0, "");
    }

    public override void OnScoreChange(int newScore)
    {
        if (newScore == prevScore || timer == null)
            return;
        tickList.Add((int)(timer.CurTick - prevTick));
        scoreList.Add(newScore - prevScore);
        (prevTick, prevScore) = (timer.CurTick, newScore);
    }

    public override void OnEndSong() => Json = ScoreLogger.EncodeJson(tickList, scoreList);
}
