/*
 * Provides default behaviour for both driver interfaces, so that a derived class overrides just
 * what it supports, as HostAudioDriver does. Members that are not virtual are fixed for derived
 * classes too. AudioPlayer creates NullAudioDriver directly for types without a driver of their
 * own, which lets AudioManager run its loops over all players without special cases.
 */
namespace Velmora;

/// <summary>
/// An audio driver without sound. Loading, unloading and playing clips throw a <see cref="NotImplementedException"/>;
/// everything else does nothing. Also the base class of drivers that only support some operations.
/// </summary>
public class NullAudioDriver : IAudioDriver
{
    public virtual IMusicDriver CreateMusicDriver() => new NullMusicDriver();

    /// <summary>
    /// Reports success, although there is nothing to open.
    /// </summary>
    public virtual bool Initialize() => true;

    public virtual void Cleanup() { }

    public void Update() { }

    public virtual void Pause() { }

    public virtual void Resume() { }

    /// <summary>
    /// Not virtual, like Update: a derived class cannot override it to react to a reset or to do
    /// work in each frame.
    /// </summary>
    public void Reset() { }

    public void RegisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) { }

    public void UnregisterNotifyDeviceChangeHandler(Action<AudioPortType, int> handler) { }

    public void RegisterMediaServicesWereResetHandler(Action handler) { }

    public void UnregisterMediaServicesWereResetHandler(Action handler) { }

    public AudioPortType GetAudioPortType() => AudioPortType.Default;

    public int GetDeviceLatency() => 0;

    /// <summary>
    /// AudioManager does not catch this, so loading a sound effect for a silent driver fails with
    /// the exception and leaves the key free.
    /// </summary>
    public virtual AudioClipHandle LoadInternalAudio(string fileName, AudioLoadType loadType, bool isPinned) =>
        throw new NotImplementedException();

    /// <summary>
    /// Throws as soon as it is called, not when the routine is first advanced, because the method
    /// is not an iterator.
    /// </summary>
    public virtual IEnumerator<object?> LoadExternalAudioAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<AudioClipHandle> onLoadCallback,
        Action onLoadFailCallback
    ) => throw new NotImplementedException();

    public virtual bool UnloadAudio(AudioClipHandle handle) => throw new NotImplementedException();

    /// <summary>
    /// Has to stay harmless, unlike UnloadAudio, because AudioPlayer.Cleanup calls it on silent
    /// drivers too.
    /// </summary>
    public virtual void UnloadAll() { }

    /// <summary>
    /// True for any handle, so it does not tell whether Play would work.
    /// </summary>
    public virtual bool IsClipLoaded(AudioClipHandle handle) => true;

    public virtual AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop) =>
        throw new NotImplementedException();

    public virtual void PauseChannel(AudioChannelHandle handle) { }

    public virtual void ResumeChannel(AudioChannelHandle handle) { }

    public virtual void StopChannel(AudioChannelHandle handle) { }

    public virtual void StopPlayingClip(AudioClipHandle handle) { }

    public virtual void SetVolume(AudioChannelHandle handle, float volume) { }
}

/// <summary>
/// A music driver without sound. Loading music and <see cref="IsPaused"/> throw a
/// <see cref="NotImplementedException"/>; everything else does nothing. Also the base class of drivers that only
/// support some operations.
/// </summary>
public class NullMusicDriver : IMusicDriver
{
    public virtual IEnumerator<object?> LoadAsync(
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<MusicHandle> onLoadCompleteCallback,
        Action onLoadFailCallback
    ) => throw new NotImplementedException();

    public virtual MusicHandle LoadFromAudioClip(AudioClipHandle handle) => throw new NotImplementedException();

    public virtual void Unload(MusicHandle handle) { }

    public virtual bool IsPlaying(MusicHandle handle) => false;

    /// <summary>
    /// Not virtual, so drivers derived from this class cannot replace the exception by overriding
    /// it.
    /// </summary>
    public bool IsPaused(MusicHandle handle) => throw new NotImplementedException();

    public virtual void Play(MusicHandle handle, bool looping, float offset) { }

    public virtual void Stop(MusicHandle handle) { }

    public virtual void Pause(MusicHandle handle) { }

    public virtual void Resume(MusicHandle handle) { }

    public virtual void Seek(MusicHandle handle, float seek) { }

    public virtual void SetVolume(MusicHandle handle, float volume) { }

    /// <summary>
    /// A fixed position of one second, whatever was passed to Play or Seek.
    /// </summary>
    public virtual float GetCurrentPosition(MusicHandle handle) => 1;

    /// <summary>
    /// The value 1 is the end of the piece, so music without sound looks finished from the start.
    /// </summary>
    public virtual float GetNormalizedPosition(MusicHandle handle) => 1;
}
