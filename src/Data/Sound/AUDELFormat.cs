namespace Velmora.Data;

/// <summary>Format of decoded sound. The samples are signed 16-bit integers, with interleaved channels.</summary>
public readonly record struct AUDELFormat(int ChannelCount, int SampleRate)
{
    public static readonly AUDELFormat Stereo44k = new(2, 44_100);
    public static readonly AUDELFormat Mono44k = new(1, 44_100);
    public static readonly AUDELFormat Stereo48k = new(2, 48_000);
    public static readonly AUDELFormat Mono48k = new(1, 48_000);

    public int BytesPerFrame => ChannelCount * sizeof(short);
}

/// <summary>Formats of sound files.</summary>
public enum AudioFormat
{
    None,
    Invalid,
    Opus,
    Wav,
}
