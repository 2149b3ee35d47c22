namespace Velmora;

/// <summary>Gives screens access to the lucky box.</summary>
public interface IUserRouletteMapper
{
    IUserRouletteFreeStatus GetRouletteStatus();
    void RequestPerformRoulette(Action<string>? reply = null, Action? failed = null);
}

/// <summary>The free draws from the lucky box that are left now. Times are in seconds.</summary>
public interface IUserRouletteFreeStatus
{
    int Count { get; }

    /// <summary>Time until more draws are available, or 0 if all of them are.</summary>
    int RemainingTime { get; }

    /// <summary>Time until the next draw may be used.</summary>
    int Cooltime { get; }

    void UpdateTimer();
}
