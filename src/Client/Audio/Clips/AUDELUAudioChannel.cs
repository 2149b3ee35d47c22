using System.Runtime.CompilerServices;
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Plays a clip. The channel owns a source of the sound output until the sound has ended. Without a source, its methods
/// do nothing except write a message to the log.
/// </summary>
public sealed class AUDELUAudioChannel
{
    AUDELSource? source;

    public AUDELUAudioChannel()
    {
        source = AUDEL.Instance.AllocSource();
        if (source != null)
            source.OnReleaseEvent += OnRelease;
    }

    /// <summary>Raised once, when the sound has ended and the channel has lost its source.</summary>
    public event Action? OnReleaseEvent;

    public AUDELUAudioClip? AttachedClip { get; private set; }
    public bool IsValid => source != null;
    public bool IsPlaying => source is { StillPlaying: true };
    public bool IsPaused => source is { Paused: true };

    /// <summary>The playback position in seconds.</summary>
    public double PosInSeconds => source?.SecOffset ?? 0;
    public string DebugInfo => source?.DebugInfo ?? "";

    /// <summary>The playback position as a fraction of the clip's length, from 0 to 1.</summary>
    public double NormalizedPos
    {
        get
        {
            if (AttachedClip is not { LengthInSeconds: var length })
                return 0;
            double position = PosInSeconds;
            if (position > length && length > 0)
                position %= length;
            return Math.Min(1, position / Math.Max(0.00001, length));
        }
    }

    /// <summary>Selects the clip to play. Returns false if there is no source or the clip can't be loaded.</summary>
    public bool AttachClip(AUDELUAudioClip? clip)
    {
        if (!HasSource())
            return false;
        AttachedClip = clip;
        return clip?.PrepareSource(source!) ?? false;
    }

    public bool Play(bool loop, float volume, float secOffset, float pan) =>
        HasSource() && AttachedClip is { IsLoaded: true } && source!.Play(loop, volume, secOffset, pan);

    public bool Stop() => HasSource() && source!.Stop();

    public bool Seek(float seconds) => HasSource() && source!.Seek(seconds);

    public void SetVolume(float volume)
    {
        if (HasSource())
            source!.Volume = volume;
    }

    public void Pause()
    {
        if (HasSource())
            source!.Pause(global: false);
    }

    public void Resume()
    {
        if (HasSource())
            source!.Resume(global: false);
    }

    /// <summary>
    /// Stops the sound and gives up the source, which returns to the pool with the next update. Does not raise
    /// <see cref="OnReleaseEvent"/>.
    /// </summary>
    public void Release()
    {
        if (source == null)
            return;
        source.OnReleaseEvent -= OnRelease;
        source.Stop();
        source = null;
        AttachedClip = null;
    }

    void OnRelease()
    {
        source = null;
        OnReleaseEvent?.Invoke();
    }

    /// <summary>Returns whether the channel has a source. If not, logs the name of the calling method.</summary>
    bool HasSource([CallerMemberName] string operation = "")
    {
        if (source == null)
            Debug.Log($"AUDELUAudioChannel.{operation}(): source == null");
        return source != null;
    }
}
