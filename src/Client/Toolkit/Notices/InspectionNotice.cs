using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Tells over every screen that the server will close for a while. It goes by itself.</summary>
public sealed partial class InspectionNotice : Component
{
    const double FadeSeconds = 0.5;
    const double ShownSeconds = 10.5;
    const string OtherCountries = "GLB";
    const string KeyPrefix = "_";

    /// <summary>How many are left at each of the first notices; those after them say "soon".</summary>
    static readonly int[] minutes = [10, 5, 3, 2];

    static InspectionNotice? instance;

    Routine? hideRoutine;

    /// <summary>Made when it is first asked for.</summary>
    public static InspectionNotice Instance =>
        instance is { IsAlive: true }
            ? instance
            : instance = Template.Create<InspectionNotice>(WidgetScreen.Inst.CameraTrans);

    /// <summary>Without a text for this player it changes nothing.</summary>
    /// <param name="scheduleId">How near the closing is, counted from 0.</param>
    /// <param name="textDict">Texts by nation. One that begins with "_" names a text of the game.</param>
    /// <param name="isNotice">Tells the time that is left, in place of a text that names none of the game's.</param>
    public void Show(int scheduleId, IReadOnlyDictionary<string, string>? textDict, bool isNotice)
    {
        string text =
            textDict?.GetValueOrDefault(ClientAuthInfo.Instance.RegNation)
            ?? textDict?.GetValueOrDefault(OtherCountries)
            ?? "";
        if (text.StartsWith(KeyPrefix))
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

    /// <summary>Switched off by whomever, it is gone.</summary>
    protected override void Disabled() => (fade.Value, noticeText.Text) = (0, "");

    static string GetCountdownText(int scheduleId) =>
        scheduleId < minutes.Length
            ? "INSPECTION_NOTICE_REMAINING_TIME".UiLocalize(minutes[scheduleId].ToString(CultureInfo.InvariantCulture))
            : "INSPECTION_NOTICE_DUE_SOON".UiLocalize();

    void RestartHideRoutine(IEnumerator<object?> steps)
    {
        hideRoutine?.Stop();
        hideRoutine = Run(steps);
    }

    /// <summary>Real seconds: the game's time may stand still.</summary>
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
