using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// A countdown to a moment of the server's time. The remaining time changes only when the owner calls
/// <see cref="Update"/>.
/// </summary>
public sealed class DefaultTimer
{
    DateTime expireDate = ServerTimeHelper.GetTime();

    public string Name { get; private set; } = "";

    /// <summary>Remaining seconds at the last update, with fractions. Never negative.</summary>
    public double RemainTime { get; private set; }

    /// <param name="remain">Remaining time in seconds.</param>
    public void Initialize(string name, double remain) =>
        Initialize(name, ServerTimeHelper.GetTime().AddSeconds(remain), remain);

    /// <param name="remain">Remaining seconds, which are returned until the first update.</param>
    public void Initialize(string name, DateTime expire, double remain)
    {
        Name = name;
        expireDate = expire;
        RemainTime = remain;
    }

    public void Update() => RemainTime = Math.Max(0, (expireDate - ServerTimeHelper.GetTime()).TotalSeconds);
}
