namespace Velmora;

/// <summary>The types of audio drivers.</summary>
public enum AudioDriverType
{
    Null,
    AUDEL,
    HostAudio,
    AndroidLowLatency,
    MaxType,
}

/// <summary>The kinds of outputs for which players calibrate the latency separately.</summary>
public enum AudioPortType
{
    Default,
    Bluetooth,
    Streaming,
}

/// <summary>Whether a sound is decoded completely before it plays (normal) or while it plays (streaming).</summary>
public enum AudioLoadType
{
    Normal,
    Streaming,
}
