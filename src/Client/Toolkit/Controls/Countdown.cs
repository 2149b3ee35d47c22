using Orrik.Host;

namespace Velmora;

/// <summary>
/// The time that is left, in hours, minutes and seconds. It writes only when another second has begun.
/// </summary>
public sealed class Countdown(Func<int> secondsLeft) : Label
{
    int shown = -1;

    protected override void Frame()
    {
        base.Frame();
        int left = Math.Max(0, secondsLeft());
        if (left == shown)
            return;
        shown = left;
        Text = TimeExtension.SecondsToTotalHMSString(left);
    }
}
