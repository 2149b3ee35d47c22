using Orrik.Host;

namespace Velmora;

/// <summary>Shows the remaining time in hours, minutes and seconds. The text only changes once per second.</summary>
public sealed class Countdown(Func<int> secondsLeft) : Label
{
    int shownSeconds = -1;

    protected override void Frame()
    {
        base.Frame();
        int left = Math.Max(0, secondsLeft());
        if (left == shownSeconds)
            return;
        shownSeconds = left;
        Text = TimeExtension.SecondsToTotalHMSString(left);
    }
}
