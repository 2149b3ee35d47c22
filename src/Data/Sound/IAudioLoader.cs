namespace Velmora.Data;

/// <summary>Reads one sound file that is held in memory. One thread at a time.</summary>
public interface IAudioLoader
{
    AUDELFormat Format { get; }

    /// <summary>The file was understood.</summary>
    bool IsValid { get; }

    /// <summary>The size of the whole decoded sound.</summary>
    long LengthInBytes { get; }
    double LengthInSeconds { get; }
    bool IsLoopingStream { get; }

    /// <summary>
    /// Opens the file; the bytes stay as they are until <see cref="Close"/>. Fails with an
    /// <see cref="InvalidDataException"/> that tells what is wrong.
    /// </summary>
    void OpenBuffer(ReadOnlyMemory<byte> bytes, bool looping);
    void OpenStream(Stream stream, bool looping);
    void Close();
    void SetLooping(bool looping);

    /// <summary>False, with nothing changed, beyond the end.</summary>
    bool Seek(double seconds);
    void Rewind();

    /// <summary>
    /// Decodes into the bytes and answers how many came. A looping reader starts again at the end and always fills
    /// them.
    /// </summary>
    int Read(Span<byte> bytes);
}
