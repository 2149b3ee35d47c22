using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Plays all sounds of the game with the volumes that the player has set: sound effects by key, and music by channel.
/// </summary>
public static partial class VL2AudioPlayer
{
    const AudioDriverType Driver = AudioDriverType.AUDEL;

    /// <summary>The time between a reset of the sound device and the reset of the sound output, in seconds.</summary>
    const double ResetDelaySeconds = 2;

    /// <summary>
    /// The mixing group of each music channel. The first group only contains the lobby music, which becomes quieter
    /// while a voice speaks.
    /// </summary>
    static readonly int[] mixingGroups = [0, 0, 1, 1, 2];

    static bool resetting;

    static AudioManager Manager => AudioManager.Instance;

    public static void Init()
    {
        // The game may already have run in the same process.
        Cleanup();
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

    /// <summary>Updates the sound output. Called once per frame.</summary>
    public static void Update() => Manager.Update();

    public static void Cleanup()
    {
        UnregisterDeviceResetHandler(OnDeviceReset);
        Manager.Cleanup();
    }

    /// <summary>Pauses all sounds while the program is in the background.</summary>
    public static void PausePlayer() => Manager.Pause();

    public static void ResumePlayer() => Manager.Resume();

    /// <summary>Starts the sound output again, reloads all effects and restarts the lobby music.</summary>
    public static void Reset()
    {
        if (resetting)
            return;
        Manager.Reset();
        PreloadSound();
        RestartLobbyMusic();
    }

    /// <summary>
    /// Registers a handler for changes of the output. It is called with the new kind of output and the latency in
    /// milliseconds.
    /// </summary>
    public static void RegisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) =>
        Manager.RegisterNotifyDeviceChangeHandler(Driver, handler);

    public static void UnregisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) =>
        Manager.UnregisterNotifyDeviceChangeHandler(Driver, handler);

    /// <summary>Registers a handler that is called when the platform has reset its sound services.</summary>
    public static void RegisterDeviceResetHandler(Action handler) =>
        Manager.RegisterMediaServicesWereResetHandler(Driver, handler);

    public static void UnregisterDeviceResetHandler(Action handler) =>
        Manager.UnregisterMediaServicesWereResetHandler(Driver, handler);

    public static AudioPortType GetAudioPortType() => Manager.GetAudioPortType(Driver);

    /// <summary>Returns the latency of the sound device in milliseconds.</summary>
    public static int GetDeviceLatency() => Manager.GetDeviceLatency(Driver);

    /// <summary>
    /// Resets the sound output after a delay, because the platform can't play sound immediately. Further notifications
    /// during the delay belong to the same reset.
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
