namespace Velmora.Server;

/// <summary>A clock with a constant offset from the system's clock.</summary>
/// <param name="ahead">The offset, which is negative for a clock that is behind.</param>
sealed class OffsetClock(TimeSpan ahead) : TimeProvider
{
    public TimeSpan Offset => ahead;

    /// <summary>Creates a clock that currently shows a certain local time of the server.</summary>
    public static OffsetClock At(DateTime local) => new(GameServer.FromLocalTime(local) - DateTimeOffset.UtcNow);

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
}
