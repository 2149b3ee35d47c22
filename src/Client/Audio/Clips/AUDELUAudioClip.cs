using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A sound that can be played: decoded whole before, or decoded while it plays. Several voices may play it at once.
/// </summary>
public sealed class AUDELUAudioClip(AUDELUAsset asset, AudioLoadType loadType) : IDisposable
{
    AUDELBuffer? audelBuffer;
    AUDELStreamer? warmupStreamer;
    AUDELFormat format;
    bool disposed;

    /// <summary>Known once the file has been opened.</summary>
    public double LengthInSeconds { get; private set; }

    public bool IsLoaded => audelBuffer != null || loadType == AudioLoadType.Streaming;

    /// <summary>Loads at once. False, with the reason in the log, when it can't be played.</summary>
    public bool PrepareLoad() =>
        TryLoad(() =>
        {
            if (loadType == AudioLoadType.Streaming)
                WarmUp();
            else if (audelBuffer == null)
                StoreSamples(Decode(OpenLoader()));
        });

    /// <summary>
    /// A routine that decodes beside the frames. It answers once, unless the clip is disposed of meanwhile.
    /// </summary>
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
            yield return null; // always later, however short the sound: callers rely on one order
            yield return decoding;
            succeeded = !disposed && TryLoad(() => StoreSamples(decoding.Result));
        }
        if (!disposed)
            onCompleted(succeeded);
    }

    /// <summary>Gives the source what it needs to play this clip.</summary>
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
        (audelBuffer, warmupStreamer) = (null, null);
    }

    /// <summary>Begins to decode, so that the first play starts at once.</summary>
    void WarmUp()
    {
        warmupStreamer?.Dispose();
        warmupStreamer = null;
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
        (LengthInSeconds, format) = (loader.LengthInSeconds, loader.Format);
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
