using Orrik.Host;

namespace Velmora;

// What players feel.
partial class VL2Util
{
    /// <summary>Once, if the player wants to feel this.</summary>
    public static void Vibrate(VibrateReason reason)
    {
        var settings = GameSettingManager.Instance;
        if (reason == VibrateReason.LiveEnd ? settings.FinaleAlarm : settings.Vibrate)
            Platform.Device.Vibrate();
    }
}
