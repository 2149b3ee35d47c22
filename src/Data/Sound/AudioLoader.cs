namespace Velmora.Data;

/// <summary>
/// Base class of the readers of sound files. It loads the whole file into memory and implements looping.
/// </summary>
public abstract class AudioLoader : IAudioLoader
{
    public AUDELFormat Format { get; private set; }
    public bool IsValid { get; private set; }
    public bool IsLoopingStream { get; private set; }
    public long LengthInBytes => LengthInFrames * Format.BytesPerFrame;
    public double LengthInSeconds => IsValid ? LengthInFrames / (double)Format.SampleRate : 0;

    protected long LengthInFrames { get; private set; }

    public static AudioFormat DetermineAudioFormatFromPath(string path)
    {
        if (path.EndsWith(".wav", StringComparison.OrdinalIgnoreCase))
            return AudioFormat.Wav;
        return path.EndsWith(".opus", StringComparison.OrdinalIgnoreCase) ? AudioFormat.Opus : AudioFormat.Invalid;
    }

    public static IAudioLoader? MakeAudioLoaderFromAudioFormat(AudioFormat format) =>
        format switch
        {
            AudioFormat.Opus => new QOPUS(),
            AudioFormat.Wav => new WAV(),
            _ => null,
        };

    public void OpenBuffer(ReadOnlyMemory<byte> bytes, bool looping)
    {
        Close();
        (Format, LengthInFrames) = Open(bytes);
        IsValid = true;
        IsLoopingStream = looping;
    }

    public void OpenStream(Stream stream, bool looping)
    {
        var bytes = new byte[stream.Length - stream.Position];
        stream.ReadExactly(bytes);
        OpenBuffer(bytes, looping);
    }

    public void Close()
    {
        IsValid = false;
        LengthInFrames = 0;
        Release();
    }

    public void SetLooping(bool looping) => IsLoopingStream = looping;

    public bool Seek(double seconds)
    {
        var frame = (long)(seconds * Format.SampleRate);
        return IsValid && frame >= 0 && frame <= LengthInFrames && SeekFrame(frame);
    }

    public void Rewind()
    {
        if (IsValid)
            SeekFrame(0);
    }

    public int Read(Span<byte> bytes)
    {
        if (!IsValid)
            return 0;
        int count = Decode(bytes);
        if (!IsLoopingStream || count == bytes.Length)
            return count;
        Rewind();
        count += Decode(bytes[count..]);
        bytes[count..].Clear();
        return bytes.Length;
    }

    /// <summary>
    /// Reads the header of a file and returns the format and the length in frames. A frame has one sample for each
    /// channel.
    /// </summary>
    protected abstract (AUDELFormat Format, long Frames) Open(ReadOnlyMemory<byte> file);

    /// <summary>Releases the file.</summary>
    protected abstract void Release();
    protected abstract bool SeekFrame(long frame);

    /// <summary>
    /// Decodes complete frames until the buffer is full or the sound ends. Returns the number of bytes written.
    /// </summary>
    protected abstract int Decode(Span<byte> bytes);
}
