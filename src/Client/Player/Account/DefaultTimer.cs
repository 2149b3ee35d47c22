using Orrik.Foundation;

namespace Velmora;

/// <summary>Counts down to a moment of the server's clock. Its owner updates it.</summary>
public sealed class DefaultTimer
{
    DateTime expireDate = ServerTimeHelper.GetTime();

    public string Name { get; private set; } = "";

    /// <summary>Seconds with their fraction, as they were at the last update; never below 0.</summary>
    public double RemainTime { get; private set; }

    public void Initialize(string name, double remain) =>
        Initialize(name, ServerTimeHelper.GetTime().AddSeconds(remain), remain);

    public void Initialize(string name, DateTime expire, double remain) =>
        (Name, expireDate, RemainTime) = (name, expire, remain);

    public void Update() => RemainTime = Math.Max(0, (expireDate - ServerTimeHelper.GetTime()).TotalSeconds);
}
