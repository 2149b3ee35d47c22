namespace Velmora.Data;

/// <summary>Decodes a sound file that is held in memory. Not thread-safe.</summary>
public interface IAudioLoader
{
    AUDELFormat Format { get; }

    /// <summary>Whether a file is open.</summary>
    bool IsValid { get; }

    /// <summary>Size of the complete decoded sound.</summary>
    long LengthInBytes { get; }
    double LengthInSeconds { get; }
    bool IsLoopingStream { get; }

    /// <summary>Opens a file. The buffer must not change until <see cref="Close"/>.</summary>
    /// <exception cref="InvalidDataException">The file is damaged or has an unsupported format.</exception>
    void OpenBuffer(ReadOnlyMemory<byte> bytes, bool looping);
    void OpenStream(Stream stream, bool looping);
    void Close();
    void SetLooping(bool looping);

    /// <summary>Moves to a position. If it is beyond the end, returns false and changes nothing.</summary>
    bool Seek(double seconds);
    void Rewind();

    /// <summary>
    /// Decodes into the buffer and returns the number of bytes written. A looping reader continues at the start of the
    /// sound and always fills the buffer.
    /// </summary>
    int Read(Span<byte> bytes);
}
