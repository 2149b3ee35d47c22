using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// A banner above all screens that announces that the server will close for maintenance. It disappears by itself.
/// </summary>
public sealed partial class InspectionNotice : Component
{
    const double FadeSeconds = 0.5;
    const double ShownSeconds = 10.5;
    const string OtherCountries = "GLB";
    const string KeyPrefix = "_";

    /// <summary>
    /// Minutes until the maintenance, by schedule ID. Notices with a higher ID say that it starts soon.
    /// </summary>
    static readonly int[] minutes = [10, 5, 3, 2];

    static InspectionNotice? instance;

    Routine? hideRoutine;

    /// <summary>The only instance, which is created on first use.</summary>
    public static InspectionNotice Instance
    {
        get
        {
            if (instance is not { IsAlive: true })
                instance = Template.Create<InspectionNotice>(WidgetScreen.Inst.CameraTrans);
            return instance;
        }
    }

    /// <summary>Shows the announcement. Without a text for the player's country, nothing changes.</summary>
    /// <param name="scheduleId">Number of the notice in the countdown to the maintenance, starting with 0.</param>
    /// <param name="textDict">
    /// Texts by country code, with "GLB" for all other countries. A text that starts with "_" is a key of the string
    /// tables.
    /// </param>
    /// <param name="isNotice">
    /// Whether to show the remaining time instead of the text. Keys of the string tables take precedence.
    /// </param>
    public void Show(int scheduleId, IReadOnlyDictionary<string, string>? textDict, bool isNotice)
    {
        string text =
            textDict?.GetValueOrDefault(ClientAuthInfo.Instance.RegNation)
            ?? textDict?.GetValueOrDefault(OtherCountries)
            ?? "";
        if (text.StartsWith(KeyPrefix, StringComparison.Ordinal))
            text = text[KeyPrefix.Length..].UiLocalize();
        else if (isNotice)
            text = GetCountdownText(scheduleId);
        if (text == "")
            return;

        Object.Active = true;
        noticeText.Text = text.Replace(@"\n", "\n");
        fade.PlayTo(1, (1 - fade.Value) * FadeSeconds);
        RestartHideRoutine(CR_HideLater());
    }

    public void Hide()
    {
        if (Object.Active)
            RestartHideRoutine(CR_Hide());
    }

    /// <summary>Resets the banner, regardless of what has hidden it.</summary>
    protected override void Disabled()
    {
        fade.Value = 0;
        noticeText.Text = "";
    }

    static string GetCountdownText(int scheduleId) =>
        scheduleId < minutes.Length
            ? "INSPECTION_NOTICE_REMAINING_TIME".UiLocalize(minutes[scheduleId].ToString(CultureInfo.InvariantCulture))
            : "INSPECTION_NOTICE_DUE_SOON".UiLocalize();

    void RestartHideRoutine(IEnumerator<object?> steps)
    {
        hideRoutine?.Stop();
        hideRoutine = Run(steps);
    }

    /// <summary>Waits in real time, because the clock of the game may be paused.</summary>
    IEnumerator<object?> CR_HideLater()
    {
        yield return Wait.RealSeconds(ShownSeconds);
        yield return CR_Hide();
    }

    IEnumerator<object?> CR_Hide()
    {
        yield return fade.PlayTo(0, fade.Value * FadeSeconds);
        Object.Active = false;
    }
}
