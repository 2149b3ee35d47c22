using Orrik.Host;

namespace Velmora;

/// <summary>Shows the remaining time or the size of a boost. The label is optional.</summary>
public sealed class BoostInfoComponent : Component
{
    /// <summary>Name of the package that contains the boost, which the top bar shows on a click.</summary>
    public string PackageName { get; set; } = "";
    public Label? TimeLabel { get; set; }

    /// <summary>Shows the remaining time in its largest unit only: days, hours or minutes.</summary>
    public void UpdateUI_DHM(int days) => TimeLabel?.Text = TimeSpan.FromDays(days).TimeSpanToDHMString();

    public void UpdateUI_HMS(int seconds) => TimeLabel?.Text = TimeExtension.SecondsToTotalHMSString(seconds);

    /// <summary>Shows the boost in percent, or hides the object if there is none.</summary>
    public void UpdateUI_Percent(int percent)
    {
        Object.Active = percent > 0;
        TimeLabel?.Text = $"+{percent:N0}%";
    }
}
