using Orrik.Host;

namespace Velmora;

/// <summary>A badge that tells how long a boost lasts, or how much it adds. It may do without its label.</summary>
public sealed class BoostInfoComponent : Component
{
    /// <summary>The package that brings it, for whoever shows several.</summary>
    public string PackageName { get; set; } = "";
    public Label? TimeLabel { get; set; }

    /// <summary>Whole days; below that hours, then minutes.</summary>
    public void UpdateUI_DHM(int days) => TimeLabel?.Text = TimeSpan.FromDays(days).TimeSpanToDHMString();

    public void UpdateUI_HMS(int seconds) => TimeLabel?.Text = TimeExtension.SecondsToTotalHMSString(seconds);

    /// <summary>Nothing to add is nothing to show.</summary>
    public void UpdateUI_Percent(int percent)
    {
        Object.Active = percent > 0;
        TimeLabel?.Text = $"+{percent:N0}%";
    }
}
