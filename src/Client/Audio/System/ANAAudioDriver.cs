using Orrik.Foundation;

namespace Velmora;

/// <summary>Stands for phones' own quick sound, which no desktop has: every load fails.</summary>
public sealed class ANAAudioDriver : NullAudioDriver
{
    public override IMusicDriver CreateMusicDriver() => new ANAMusicDriver();
    public override AudioClipHandle LoadInternalAudio(string fileName, AudioLoadType loadType, bool isPinned) => AudioClipHandle.Invalid;
    public override bool UnloadAudio(AudioClipHandle handle) => false;
    public override bool IsClipLoaded(AudioClipHandle handle) => false;
    public override AudioChannelHandle Play(AudioClipHandle handle, float volume, float pan, float seek, bool loop) => AudioChannelHandle.Invalid;

    public override IEnumerator<object?> LoadExternalAudioAsync(string bundlePath, string audioName, AudioLoadType loadType, Action<AudioClipHandle> onLoadCallback, Action onLoadFailCallback)
    {
        Debug.LogError($"ANAADLEAA Load failed {bundlePath}");
        onLoadFailCallback();
        yield break;
    }
}

/// <summary>The same for music.</summary>
public sealed class ANAMusicDriver : NullMusicDriver
{
    public override float GetCurrentPosition(MusicHandle handle) => 0;
    public override float GetNormalizedPosition(MusicHandle handle) => 0;

    public override IEnumerator<object?> LoadAsync(string bundlePath, string audioName, AudioLoadType loadType, Action<MusicHandle> onLoadCompleteCallback, Action onLoadFailCallback)
    {
        Debug.LogError($"ANAMDLA Load failed {bundlePath}");
        onLoadFailCallback();
        yield break;
    }
}
