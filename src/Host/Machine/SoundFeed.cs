namespace Orrik.Host;

/// <summary>
/// Reads samples from the source of a sound device. If the source throws an exception, it is removed and the sound
/// stays silent, because an unhandled exception on the device's thread would end the program.
/// </summary>
sealed class SoundFeed
{
    public SoundSource? Source { get; set; }

    public void Fill(Span<short> block)
    {
        block.Clear();
        try
        {
            Source?.Invoke(block);
        }
        catch (Exception error)
        {
            Source = null;
            block.Clear();
            Log.Error(error, "the sound source, which stays silent after this error");
        }
    }
}
