using Orrik.Foundation;
using static Velmora.AUDELAudioPortType;

namespace Velmora;

/// <summary>Knows by which way the sound leaves the machine, and starts the output anew when that changes.</summary>
public sealed class AudioSession : Singleton<AudioSession>
{
    /// <summary>Words by which the names of outputs tell their kind. The first one counts.</summary>
    static readonly (string Word, AUDELAudioPortType Port)[] ports =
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
    /// What such a way usually adds, in milliseconds. Players measure it themselves: nothing is moved by this.
    /// </summary>
    public int GetEstimatedLatency() =>
        audioPortType switch
        {
            BluetoothA2DP or BluetoothLE or BluetoothHFP => 150,
            HDMI or AirPlay => 180,
            _ => 0,
        };

    /// <param name="name">As the system calls the output. One that says nothing stands for headphones.</param>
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

    /// <summary>An output that doesn't come back is built anew.</summary>
    public void OnAudioSessionResumed()
    {
        Debug.Log("AudioSession: OnAudioSessionResumed()");
        if (AUDEL.Instance.ResumeDevice())
            return;
        Debug.Log("AudioSession: ResumeDevice() Fail");
        AUDEL.Instance.Reset();
    }
}
