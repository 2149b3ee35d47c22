using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// All that the game lets players hear: effects by key, music by channel, both at the player's own volumes.
/// </summary>
public static partial class VL2AudioPlayer
{
    const AudioDriverType Driver = AudioDriverType.AUDEL;
    const double ResetDelaySeconds = 2;

    /// <summary>
    /// The mixing group of each music channel. The first carries the lobby's music alone: it gives way to voices.
    /// </summary>
    static readonly int[] mixingGroups = [0, 0, 1, 1, 2];

    static bool resetting;

    static AudioManager Manager => AudioManager.Instance;

    public static void Init()
    {
        Cleanup(); // a game that starts again in the same process
        ResetMusic();
        Manager.SetMusicChannelCount(mixingGroups.Length);
        for (int channel = 0; channel < mixingGroups.Length; channel++)
        {
            Manager.SetMusicChannelDriver(channel, Driver);
            Manager.SetChannelMixingGroup(channel, mixingGroups[channel]);
        }
        Manager.Initialize();
        RegisterDeviceResetHandler(OnDeviceReset);
        AUDELUAsset.FileSystemProvider = new VL2AudioFileSystemProvider();
        ApplySettings();
        PreloadSound();
    }

    /// <summary>Once a frame.</summary>
    public static void Update() => Manager.Update();

    public static void Cleanup()
    {
        UnregisterDeviceResetHandler(OnDeviceReset);
        Manager.Cleanup();
    }

    /// <summary>The program goes to the background.</summary>
    public static void PausePlayer() => Manager.Pause();

    public static void ResumePlayer() => Manager.Resume();

    /// <summary>Builds the output anew, loads all effects again and lets the lobby's music go on.</summary>
    public static void Reset()
    {
        if (resetting)
            return;
        Manager.Reset();
        PreloadSound();
        RestartLobbyMusic();
    }

    /// <summary>The handler gets the new way out and its latency in milliseconds.</summary>
    public static void RegisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) =>
        Manager.RegisterNotifyDeviceChangeHandler(Driver, handler);

    public static void UnregisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) =>
        Manager.UnregisterNotifyDeviceChangeHandler(Driver, handler);

    public static void RegisterDeviceResetHandler(Action handler) =>
        Manager.RegisterMediaServicesWereResetHandler(Driver, handler);

    public static void UnregisterDeviceResetHandler(Action handler) =>
        Manager.UnregisterMediaServicesWereResetHandler(Driver, handler);

    public static AudioPortType GetAudioPortType() => Manager.GetAudioPortType(Driver);

    /// <summary>In milliseconds.</summary>
    public static int GetDeviceLatency() => Manager.GetDeviceLatency(Driver);

    /// <summary>
    /// The platform needs a moment until it takes sound again. Notices that come meanwhile are the same reset.
    /// </summary>
    static void OnDeviceReset()
    {
        if (resetting)
            return;
        resetting = true;
        RoutineTaskManager.RunDeferred(
            Wait.RealSeconds(ResetDelaySeconds),
            static () =>
            {
                resetting = false;
                Debug.Log("- Resetting audio device");
                Reset();
            }
        );
    }
}
