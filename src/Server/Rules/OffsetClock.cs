namespace Velmora.Server;

/// <summary>A clock that is ahead of the world's, or behind it.</summary>
sealed class OffsetClock(TimeSpan ahead) : TimeProvider
{
    public TimeSpan Offset => ahead;

    /// <summary>One that shows this local time of the server now, and goes on from there.</summary>
    public static OffsetClock At(DateTime local) => new(GameServer.FromLocalTime(local) - DateTimeOffset.UtcNow);

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
}
