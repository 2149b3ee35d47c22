namespace Velmora;

/// <summary>The number by which a driver knows one of its things.</summary>
public abstract class AudioHandle(int key)
{
    protected const int InvalidKey = -1;

    public int Key { get; } = key;

    public override bool Equals(object? other) => other is AudioHandle handle && handle.Key == Key;

    public override int GetHashCode() => Key;
}

/// <summary>A clip that an effect driver has loaded.</summary>
public sealed class AudioClipHandle(int key) : AudioHandle(key)
{
    public static AudioClipHandle Invalid { get; } = new(InvalidKey);
}

/// <summary>One playing voice of an effect driver.</summary>
public sealed class AudioChannelHandle(int key) : AudioHandle(key)
{
    public static AudioChannelHandle Invalid { get; } = new(InvalidKey);
}

/// <summary>One music that a music driver has loaded.</summary>
public sealed class MusicHandle(int key) : AudioHandle(key)
{
    public static MusicHandle Invalid { get; } = new(InvalidKey);
}
