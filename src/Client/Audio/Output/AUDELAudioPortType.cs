namespace Velmora;

/// <summary>The kinds of ways by which sound leaves a machine.</summary>
public enum AUDELAudioPortType
{
    Unknown,
    BuiltInSpeaker,
    Headphones,
    BluetoothA2DP,
    BluetoothLE,
    HDMI,
    AirPlay,
    LineOut,
    BluetoothHFP,
    USBAudio,
    CarAudio,
}
