using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Button for the free casting, with its name. While it isn't available, the button shows the remaining time.
/// </summary>
public sealed class FreeCastingUI : VL2ButtonDirection
{
    int shownSeconds = -1;

    public FreeCastingUI(float width, float height)
        : base("", Theme.Buttons.Free, width, height, "gift", Theme.Buttons.RoundIconSize)
    {
        Label.Size = Theme.FontSizes.Message;
        this.WithSound(eSoundList.SFX_Com_Ok);
    }

    public GachaData? CurrentGachaData { get; private set; }

    public void InitUI(GachaData? data)
    {
        CurrentGachaData = data;
        shownSeconds = -1;
        Object.Active = data?.UserGachaFreeStatus != null;
        UpdateCountdown();
    }

    protected override void Frame() => UpdateCountdown();

    /// <summary>Updates the button if the remaining seconds have changed.</summary>
    void UpdateCountdown()
    {
        if (CurrentGachaData is not { UserGachaFreeStatus: { } free } casting)
            return;
        int seconds = GetRemainingSeconds(casting, free);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        bool isReady = seconds == 0;
        if (EnabledFlag != isReady)
            SetEnabled(isReady);
        Text = isReady
            ? "CASTING_FREE".UiLocalize(casting.GachaUI.Name.UiLocalize())
            : "STARCASTRING_REMAINTIME".UiLocalize(TimeExtension.SecondsToTotalHMSString(seconds));
    }

    /// <summary>
    /// Returns the seconds until the next free casting. If none are left, that is when all of them are available again.
    /// </summary>
    static int GetRemainingSeconds(GachaData casting, IUserGachaFreeStatus status)
    {
        if (casting.IsForFree)
            return 0;
        return status.Count < 1 ? status.RemainTime : status.CoolTime;
    }
}
