using Orrik.Host;

namespace Velmora;

partial class VL2Util
{
    /// <summary>Vibrates the device once, unless the player has disabled vibration for this event.</summary>
    public static void Vibrate(VibrateReason reason)
    {
        var settings = GameSettingManager.Instance;
        if (reason == VibrateReason.LiveEnd ? settings.FinaleAlarm : settings.Vibrate)
            Platform.Device.Vibrate();
    }
}
