namespace Velmora.Server;

/// <summary>A clock that is ahead of the world's, or behind it.</summary>
sealed class MovedClock(TimeSpan ahead) : TimeProvider
{
    public TimeSpan Ahead => ahead;

    /// <summary>One that shows this local time of the server now, and goes on from there.</summary>
    public static MovedClock At(DateTime local) => new(GameServer.WorldTime(local) - DateTimeOffset.UtcNow);

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
}
