using System.Runtime.CompilerServices;
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// One playing of a clip. It holds a source until the sound has ended; without one, every operation is refused with a
/// line in the log.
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

    /// <summary>Told once, when the sound has ended and its source is gone.</summary>
    public event Action? OnReleaseEvent;

    public AUDELUAudioClip? AttachedClip { get; private set; }
    public bool IsValid => source != null;
    public bool IsPlaying => source is { StillPlaying: true };
    public bool IsPaused => source is { Paused: true };
    public double PosInSeconds => source?.SecOffset ?? 0;
    public string DebugInfo => source?.DebugInfo ?? "";

    /// <summary>A fraction of the clip's length.</summary>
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

    /// <summary>Stops and lets go of the source, which then goes back to the pool by itself.</summary>
    public void Release()
    {
        if (source == null)
            return;
        source.OnReleaseEvent -= OnRelease;
        source.Stop();
        (source, AttachedClip) = (null, null);
    }

    void OnRelease()
    {
        source = null;
        OnReleaseEvent?.Invoke();
    }

    bool HasSource([CallerMemberName] string operation = "")
    {
        if (source == null)
            Debug.Log($"AUDELUAudioChannel.{operation}(): source == null");
        return source != null;
    }
}
