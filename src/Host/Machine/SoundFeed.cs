namespace Orrik.Host;

/// <summary>
/// The source of a sound device. One that fails is silent from then on: an error that left the device's thread would
/// end the program.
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
            Log.Error(error, "the sound source, which is silent from now on");
        }
    }
}
