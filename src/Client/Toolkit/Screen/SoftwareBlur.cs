using System.Diagnostics;
using Orrik.Host;
using Debug = Orrik.Foundation.Debug;

namespace Velmora;

/// <summary>
/// Makes small blurred pictures of the screen, or of other pictures, right after a frame was drawn. All that wait for
/// one get it in the same frame.
/// </summary>
public sealed partial class SoftwareBlur : Component
{
    const float UsualHeight = 720;
    const int MostIterations = 3;

    readonly List<RequestContext> requests = [];
    Picture? emptyTex;

    /// <summary>What shall be blurred, how far, and who wants it.</summary>
    public sealed record RequestContext
    {
        /// <summary>How many times smaller the picture is. Who names the same number gets the same picture.</summary>
        public int DownsamplingFactor { get; init; } = 8;

        /// <summary>In pixels of the source; of a screen it grows with its height.</summary>
        public int BlurRadius { get; init; } = 64;
        public int IterationCount { get; init; } = 2;

        /// <summary>Blurred in place of the screen.</summary>
        public Picture? OriginalTexture { get; init; }
        public bool UseScreenshot => OriginalTexture == null;

        /// <summary>Left out of the picture: what will stand before it, and what goes when it is there.</summary>
        public IReadOnlyList<SceneObject> Without { get; init; } = [];
        public required Action<Picture> OnCompleteHandler { get; init; }
    }

    /// <summary>The latest one; null where none lives.</summary>
    public static SoftwareBlur? Instance
    {
        get => field is { Alive: true } ? field : null;
        private set;
    }

    public bool requested => requests.Count > 0;

    public void RequestBlurTexture(RequestContext request)
    {
        requests.Add(request);
        if (requests.Count == 1)
            Routine.Start(ServeAll());
    }

    /// <summary>Gives a plain dark picture to all who wait.</summary>
    public void Fallback() => Answer(Take(), emptyTex ??= Picture.FromPixels([0, 0, 0, 192], 1, 1, "No blur"));

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        Fallback();
        emptyTex?.Dispose();
    }

    IEnumerator<object?> ServeAll()
    {
        yield return Wait.EndOfFrame;
        try
        {
            Serve();
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            Fallback(); // whoever waits has locked the input
        }
    }

    void Serve()
    {
        if (!requested)
            return;
        Debug.Log("Blur-Phase0-Start");
        var watch = Stopwatch.StartNew();
        var screen = TakeScreen();
        Debug.Log($"Blur-Phase1-SS: {watch.ElapsedMilliseconds} ms");
        var pictures = requests
            .GroupBy(static request => request.DownsamplingFactor)
            .Select(group => (Requests: group.ToArray(), Picture: Blur(group.First(), screen)))
            .ToArray();
        Take();
        Debug.Log($"Blur-Phase4-Blur: {watch.ElapsedMilliseconds} ms");
        foreach (var (waiting, picture) in pictures)
            Answer(waiting, picture);
    }

    RequestContext[] Take()
    {
        RequestContext[] taken = [.. requests];
        requests.Clear();
        return taken;
    }

    static void Answer(RequestContext[] waiting, Picture picture)
    {
        foreach (var request in waiting)
            Log.Guard(() => request.OnCompleteHandler(picture), "a blurred picture");
    }

    /// <summary>
    /// One picture for all, drawn no larger than the largest wish: the canvas shrinks better and faster than we.
    /// </summary>
    Pixels TakeScreen()
    {
        var wishes = requests.Where(static request => request.UseScreenshot).ToArray();
        if (wishes.Length == 0)
            return default;
        var (width, height) = Shrunk(
            Screen.DrawWidth,
            Screen.DrawHeight,
            wishes.Min(static request => request.DownsamplingFactor)
        );
        SceneObject[] unseen = [.. wishes.SelectMany(static wish => wish.Without)];
        foreach (var thing in unseen)
            thing.Unseen = true;
        try
        {
            using var image =
                GameHost.Current?.Snapshot(width, height)
                ?? throw new InvalidOperationException("Nothing was drawn yet.");
            return new(Picture.ToPixels(image, alpha: false), width, height);
        }
        finally
        {
            foreach (var thing in unseen)
                thing.Unseen = false;
        }
    }

    static Picture Blur(RequestContext request, Pixels screen)
    {
        var (source, width, height, ratio) = request.OriginalTexture is { } texture
            ? (
                new Pixels(texture.ToPixels(alpha: false), texture.Width, texture.Height),
                texture.Width,
                texture.Height,
                1
            )
            : (screen, Screen.DrawWidth, Screen.DrawHeight, Screen.DrawHeight / UsualHeight);
        int factor = Math.Max(1, request.DownsamplingFactor);
        var (outWidth, outHeight) = Shrunk(width, height, factor);
        var pixels = Resize(source.Bytes, source.Width, source.Height, outWidth, outHeight);
        int radius = Math.Max(1, (int)(ratio * Math.Max(request.DownsamplingFactor, request.BlurRadius) / factor));
        for (int i = Math.Clamp(request.IterationCount, 1, MostIterations); i > 0; i--)
            FastBoxBlur(pixels, outWidth, outHeight, radius);
        return Picture.FromPixels(pixels, outWidth, outHeight, "Blur");
    }

    /// <summary>So many times smaller, in even numbers.</summary>
    static (int Width, int Height) Shrunk(int width, int height, int factor)
    {
        factor = Math.Max(1, factor);
        return (Even(width / factor), Even(height / factor));

        static int Even(int length) => Math.Max(2, length + length % 2);
    }

    readonly record struct Pixels(byte[] Bytes, int Width, int Height);
}
