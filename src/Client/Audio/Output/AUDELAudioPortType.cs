namespace Velmora;

/// <summary>The kinds of outputs through which a system can play sound.</summary>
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
