using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A sound that is either decoded completely before it plays, or streamed: decoded while it plays. Several channels can
/// play it at the same time.
/// </summary>
public sealed class AUDELUAudioClip(AUDELUAsset asset, AudioLoadType loadType) : IDisposable
{
    AUDELBuffer? audelBuffer;
    AUDELStreamer? warmupStreamer;
    AUDELFormat format;
    bool disposed;

    /// <summary>The length of the sound, or 0 until the file has been opened.</summary>
    public double LengthInSeconds { get; private set; }

    /// <summary>
    /// Whether the clip can be played. Streamed clips are opened when needed, so this is always true for them.
    /// </summary>
    public bool IsLoaded => audelBuffer != null || loadType == AudioLoadType.Streaming;

    /// <summary>Loads the clip immediately. Returns false and logs the reason if it can't be played.</summary>
    public bool PrepareLoad() =>
        TryLoad(() =>
        {
            if (loadType == AudioLoadType.Streaming)
                WarmUp();
            else if (audelBuffer == null)
                StoreSamples(Decode(OpenLoader()));
        });

    /// <summary>Returns a routine that decodes the clip on another thread.</summary>
    /// <param name="onCompleted">
    /// Called once with whether the clip can be played, unless the clip is disposed of before that.
    /// </param>
    public IEnumerator<object?> PrepareLoadAsync(Action<bool> onCompleted)
    {
        Background<short[]>? decoding = null;
        bool succeeded =
            loadType == AudioLoadType.Streaming || audelBuffer != null
                ? PrepareLoad()
                : TryLoad(() =>
                {
                    var loader = OpenLoader();
                    decoding = Background.Run(() => Decode(loader));
                });
        if (decoding != null)
        {
            // Even a short sound is ready only in a later frame, because callers rely on that order.
            yield return null;
            yield return decoding;
            succeeded = !disposed && TryLoad(() => StoreSamples(decoding.Result));
        }
        if (!disposed)
            onCompleted(succeeded);
    }

    /// <summary>
    /// Attaches the decoded samples or a new streamer to the source. Returns false if the clip can't be loaded.
    /// </summary>
    public bool PrepareSource(AUDELSource source)
    {
        if (loadType == AudioLoadType.Normal)
        {
            source.AttachStreamer(null);
            source.AttachBuffer(audelBuffer);
            return audelBuffer != null;
        }
        if (warmupStreamer == null && !PrepareLoad())
            return false;
        source.AttachBuffer(null);
        source.AttachStreamer(warmupStreamer);
        warmupStreamer = null;
        return true;
    }

    public void Dispose()
    {
        disposed = true;
        audelBuffer?.Dispose();
        warmupStreamer?.Dispose();
        audelBuffer = null;
        warmupStreamer = null;
    }

    /// <summary>Starts to decode the stream in advance, so that its next playback starts without delay.</summary>
    void WarmUp()
    {
        warmupStreamer?.Dispose();
        warmupStreamer = null; // In case opening the file fails.
        warmupStreamer = AUDEL.Instance.CreateStreamer(OpenLoader());
    }

    void StoreSamples(short[] samples)
    {
        audelBuffer = AUDEL.Instance.AllocBuffer();
        audelBuffer.Buffer.LoadAudioData(format, samples);
    }

    IAudioLoader OpenLoader()
    {
        var loader = asset.CreateAudioLoader();
        LengthInSeconds = loader.LengthInSeconds;
        format = loader.Format;
        return loader;
    }

    static short[] Decode(IAudioLoader loader)
    {
        try
        {
            return AUDELBuffer.Decode(loader);
        }
        finally
        {
            loader.Close();
        }
    }

    bool TryLoad(Action load)
    {
        try
        {
            load();
            return true;
        }
        catch (Exception error)
        {
            Debug.LogWarning($"The sound '{asset.Path}' can't be played: {error.Message}");
            return false;
        }
    }
}
