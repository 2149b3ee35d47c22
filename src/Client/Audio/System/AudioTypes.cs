namespace Velmora;

/// <summary>The pairs of drivers that can play a sound.</summary>
public enum AudioDriverType
{
    Null,
    AUDEL,
    HostAudio,
    AndroidLowLatency,
    MaxType,
}

/// <summary>The way by which the sound leaves the machine.</summary>
public enum AudioPortType
{
    Default,
    Bluetooth,
    Streaming,
}

/// <summary>Decoded whole before it plays, or while it plays.</summary>
public enum AudioLoadType
{
    Normal,
    Streaming,
}
