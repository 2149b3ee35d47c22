namespace Velmora;

/// <summary>What screens ask about the lucky box.</summary>
public interface IUserRouletteMapper
{
    IUserRouletteFreeStatus GetRouletteStatus();
    void RequestPerformRoulette(Action<string>? reply = null, Action? failed = null);
}

/// <summary>The free draws. Times are seconds.</summary>
public interface IUserRouletteFreeStatus
{
    int Count { get; }

    /// <summary>Until more come; 0 when there are all.</summary>
    int RemainingTime { get; }

    /// <summary>Until the next one may be used.</summary>
    int Cooltime { get; }

    void UpdateTimer();
}
