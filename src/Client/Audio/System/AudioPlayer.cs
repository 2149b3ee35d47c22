/*
 * Creates the driver for a type, with NullAudioDriver for every type that the switch does not
 * list, and takes the music driver from that same instance, so the two belong together.
 */
namespace Velmora;

/// <summary>An audio driver, with the music driver that plays through it.</summary>
public sealed class AudioPlayer
{
    public AudioPlayer(AudioDriverType type)
    {
        AudioDriver = type switch
        {
            AudioDriverType.AUDEL => new AUDELAudioDriver(),
            AudioDriverType.HostAudio => new HostAudioDriver(),
            AudioDriverType.AndroidLowLatency => new ANAAudioDriver(new DesktopANAPlugin()),
            _ => new NullAudioDriver(),
        };
        MusicDriver = AudioDriver.CreateMusicDriver();
    }

    public IAudioDriver AudioDriver { get; }
    public IMusicDriver MusicDriver { get; }

    public void Cleanup()
    {
        // Clips are unloaded first, while the driver is still open.
        AudioDriver.UnloadAll();
        AudioDriver.Cleanup();
    }
}
