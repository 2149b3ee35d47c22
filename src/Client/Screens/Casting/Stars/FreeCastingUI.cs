using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Button for the free casting. While it isn't available, the button shows the remaining time.</summary>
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
        (CurrentGachaData, shownSeconds) = (data, -1);
        Object.Active = data?.UserGachaFreeStatus != null;
        UpdateCountdown();
    }

    protected override void Frame() => UpdateCountdown();

    /// <summary>Updates the button if the remaining seconds have changed.</summary>
    void UpdateCountdown()
    {
        if (CurrentGachaData is not { UserGachaFreeStatus: { } free } casting)
            return;
        int seconds =
            casting.IsForFree ? 0
            : free.Count < 1 ? free.RemainTime
            : free.CoolTime;
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        if (EnabledFlag != (seconds == 0))
            SetEnabled(seconds == 0);
        Text =
            seconds == 0
                ? "CASTING_FREE".UiLocalize()
                : "STARCASTRING_REMAINTIME".UiLocalize(TimeExtension.SecondsToTotalHMSString(seconds));
    }
}
