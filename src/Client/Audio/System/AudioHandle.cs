namespace Velmora;

/// <summary>Identifies something that an audio driver or a music driver has created.</summary>
public abstract class AudioHandle(int key)
{
    protected const int InvalidKey = -1;

    public int Key { get; } = key;

    public override bool Equals(object? other) => other is AudioHandle handle && handle.Key == Key;

    public override int GetHashCode() => Key;
}

/// <summary>Identifies a clip that an audio driver has loaded.</summary>
public sealed class AudioClipHandle(int key) : AudioHandle(key)
{
    public static AudioClipHandle Invalid { get; } = new(InvalidKey);
}

/// <summary>Identifies a channel on which an audio driver plays a clip.</summary>
public sealed class AudioChannelHandle(int key) : AudioHandle(key)
{
    public static AudioChannelHandle Invalid { get; } = new(InvalidKey);
}

/// <summary>Identifies music that a music driver has loaded.</summary>
public sealed class MusicHandle(int key) : AudioHandle(key)
{
    public static MusicHandle Invalid { get; } = new(InvalidKey);
}
