namespace Velmora.Server;

/// <summary>A clock that begins at another moment and goes on from there.</summary>
sealed class MovedClock(DateTimeOffset start) : TimeProvider
{
    readonly TimeSpan ahead = start - DateTimeOffset.UtcNow;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
}
