using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays a sound file by its path, independently of the game's music channels and volume settings.</summary>
public sealed class VLBGMManager : Singleton<VLBGMManager>
{
    AUDELUAudioClip? clip;
    AUDELUAudioChannel? channel;

    public void LoadBGM(string path)
    {
        Stop();
        clip?.Dispose();
        clip = new(new AUDELUAsset(AUDELAudioDriver.MakePathType(path)), AudioLoadType.Normal);
        bool loaded = clip.PrepareLoad();
        if (!loaded)
            clip = null;
        Debug.Log($"LoadAudio() - {(loaded ? "success" : "failed")}!\nPath : {path}");
    }

    /// <summary>Plays the sound once, from a position in seconds.</summary>
    public void Play(float time)
    {
        Stop();
        channel = new();
        if (channel.AttachClip(clip))
            channel.Play(loop: false, volume: 1, time, pan: 0);
    }

    public void Stop() => channel?.Release();

    public void Pause() => channel?.Pause();

    public void Resume() => channel?.Resume();

    /// <summary>Continues at a position in seconds.</summary>
    public void Seek(int time) => channel?.Seek(time);

    public bool IsBGMPlaying() => channel is { IsPlaying: true };
}
