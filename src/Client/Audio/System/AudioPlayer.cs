namespace Velmora;

/// <summary>An effect driver with the music driver that it made.</summary>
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
        AudioDriver.UnloadAll();
        AudioDriver.Cleanup();
    }
}
