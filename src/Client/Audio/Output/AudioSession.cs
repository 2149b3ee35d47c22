using Orrik.Foundation;
using static Velmora.AUDELAudioPortType;

namespace Velmora;

/// <summary>
/// Detects the kind of output through which the sound is played, and restarts the device when that changes.
/// </summary>
public sealed class AudioSession : Singleton<AudioSession>
{
    /// <summary>Parts of output names, with the kinds of outputs that they indicate. The first match counts.</summary>
    static readonly (string Keyword, AUDELAudioPortType Port)[] ports =
    [
        ("HDMI", HDMI),
        ("DisplayPort", HDMI),
        ("AirPlay", AirPlay),
        ("Hands-Free", BluetoothHFP),
        ("HFP", BluetoothHFP),
        ("Bluetooth LE", BluetoothLE),
        ("Bluetooth", BluetoothA2DP),
        ("Car ", CarAudio),
        ("USB", USBAudio),
        ("Line", LineOut),
        ("Speaker", BuiltInSpeaker),
    ];

    AUDELAudioPortType audioPortType = Unknown;

    public AUDELAudioPortType GetCurrentPortType() => audioPortType;

    /// <summary>
    /// Returns the latency in milliseconds that is typical for the current kind of output. Nothing is synchronized with
    /// this value, because players calibrate the latency themselves.
    /// </summary>
    public int GetEstimatedLatency() =>
        audioPortType switch
        {
            BluetoothA2DP or BluetoothLE or BluetoothHFP => 150,
            HDMI or AirPlay => 180,
            _ => 0,
        };

    /// <summary>Detects the kind of output from its name.</summary>
    /// <param name="name">
    /// The name that the system gives the output. Names that indicate nothing are treated as headphones.
    /// </param>
    public void SetOutput(string name)
    {
        foreach (var (keyword, port) in ports)
        {
            if (!name.Contains(keyword, StringComparison.OrdinalIgnoreCase))
                continue;
            SetCurrentPortType(port);
            return;
        }
        SetCurrentPortType(Headphones);
    }

    public void SetCurrentPortType(AUDELAudioPortType type)
    {
        if (type == audioPortType)
            return;
        audioPortType = type;
        OnAudioSessionInterrupted();
        OnAudioSessionResumed();
        AUDEL.Instance.OnAudioPortChange(type);
    }

    public void OnAudioSessionInterrupted()
    {
        Debug.Log("AudioSession: OnAudioSessionInterrupted()");
        AUDEL.Instance.PauseDevice();
    }

    /// <summary>Resumes the device. If that fails, starts the sound output again.</summary>
    public void OnAudioSessionResumed()
    {
        Debug.Log("AudioSession: OnAudioSessionResumed()");
        if (AUDEL.Instance.ResumeDevice())
            return;
        Debug.Log("AudioSession: ResumeDevice() Fail");
        AUDEL.Instance.Reset();
    }
}
