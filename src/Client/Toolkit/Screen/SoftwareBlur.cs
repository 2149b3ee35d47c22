using System.Diagnostics;
using Orrik.Host;
using Debug = Orrik.Foundation.Debug;

namespace Velmora;

/// <summary>
/// Creates small blurred images of the screen or of other textures, right after a frame was drawn. All waiting
/// requests are answered in the same frame.
/// </summary>
public sealed partial class SoftwareBlur : Component
{
    const float ReferenceHeight = 720;
    const int MaxIterations = 3;

    readonly List<RequestContext> requests = [];
    Texture? emptyTex;

    /// <summary>A request for a blurred image.</summary>
    public sealed record RequestContext
    {
        /// <summary>
        /// How many times smaller than its source the image is. All waiting requests with the same factor get the
        /// image of the first one, even if they differ otherwise.
        /// </summary>
        public int DownsamplingFactor { get; init; } = 8;

        /// <summary>
        /// Radius in pixels of the source. For the screen, it is given for a height of 720 pixels and scales with the
        /// actual height.
        /// </summary>
        public int BlurRadius { get; init; } = 64;
        public int IterationCount { get; init; } = 2;

        /// <summary>Texture to blur instead of the screen.</summary>
        public Texture? OriginalTexture { get; init; }
        public bool UseScreenshot => OriginalTexture == null;

        /// <summary>Objects to leave out when the screen is captured.</summary>
        public IReadOnlyList<SceneObject> ExcludedObjects { get; init; } = [];
        public required Action<Texture> OnCompleteHandler { get; init; }
    }

    /// <summary>The instance that was created last, or null if it has been destroyed.</summary>
    public static SoftwareBlur? Instance
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    public bool requested => requests.Count > 0;

    public void RequestBlurTexture(RequestContext request)
    {
        requests.Add(request);
        if (requests.Count == 1)
            Routine.Start(ProcessAtEndOfFrame());
    }

    /// <summary>Answers all waiting requests with a plain dark texture.</summary>
    public void Fallback() =>
        Complete(TakeRequests(), emptyTex ??= Texture.FromPixels([0, 0, 0, 192], 1, 1, "No blur"));

    protected override void Created() => Instance = this;

    /// <summary>
    /// Answers all waiting requests with the plain dark texture. It is not disposed of, because callers may still show
    /// it.
    /// </summary>
    protected override void Destroyed()
    {
        if (requested)
            Fallback();
    }

    IEnumerator<object?> ProcessAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        try
        {
            ProcessRequests();
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            // Callers lock the input until they receive an image, so send them a plain one.
            Fallback();
        }
    }

    void ProcessRequests()
    {
        if (!requested)
            return;
        Debug.Log("Blur-Phase0-Start");
        var stopwatch = Stopwatch.StartNew();
        var screen = CaptureScreen();
        Debug.Log($"Blur-Phase1-SS: {stopwatch.ElapsedMilliseconds} ms");
        var images = requests
            .GroupBy(static request => request.DownsamplingFactor)
            .Select(group => (Requests: group.ToArray(), Image: Blur(group.First(), screen)))
            .ToArray();
        TakeRequests();
        Debug.Log($"Blur-Phase4-Blur: {stopwatch.ElapsedMilliseconds} ms");
        foreach (var (waiting, texture) in images)
            Complete(waiting, texture);
    }

    RequestContext[] TakeRequests()
    {
        RequestContext[] takenRequests = [.. requests];
        requests.Clear();
        return takenRequests;
    }

    static void Complete(RequestContext[] completedRequests, Texture texture)
    {
        foreach (var request in completedRequests)
            Log.TryRun(() => request.OnCompleteHandler(texture), "handler of a blurred image");
    }

    /// <summary>
    /// Captures the screen once for all requests, in the largest requested size. Scaling while drawing is faster
    /// and looks better than <see cref="Resize"/>.
    /// </summary>
    Pixels CaptureScreen()
    {
        var screenRequests = requests.Where(static request => request.UseScreenshot).ToArray();
        if (screenRequests.Length == 0)
            return default;
        var (width, height) = Downsample(
            Screen.RenderWidth,
            Screen.RenderHeight,
            screenRequests.Min(static request => request.DownsamplingFactor)
        );
        SceneObject[] hiddenObjects = [.. screenRequests.SelectMany(static request => request.ExcludedObjects)];
        foreach (var hiddenObject in hiddenObjects)
            hiddenObject.IsHidden = true;
        try
        {
            using var image =
                GameHost.Current?.Snapshot(width, height)
                ?? throw new InvalidOperationException(
                    "There is no image to blur, because no frame has been drawn yet."
                );
            return new(Texture.ToPixels(image, alpha: false), width, height);
        }
        finally
        {
            foreach (var hiddenObject in hiddenObjects)
                hiddenObject.IsHidden = false;
        }
    }

    static Texture Blur(RequestContext request, Pixels screen)
    {
        // The screen may have been captured in a reduced size, but the factor and the radius refer to its full size.
        var source = screen;
        int width = Screen.RenderWidth;
        int height = Screen.RenderHeight;
        float radiusScale = Screen.RenderHeight / ReferenceHeight;
        if (request.OriginalTexture is { } texture)
        {
            source = new Pixels(texture.ToPixels(alpha: false), texture.Width, texture.Height);
            width = texture.Width;
            height = texture.Height;
            radiusScale = 1;
        }

        int factor = Math.Max(1, request.DownsamplingFactor);
        var (outWidth, outHeight) = Downsample(width, height, factor);
        var pixels = Resize(source.Bytes, source.Width, source.Height, outWidth, outHeight);
        int sourceRadius = Math.Max(request.DownsamplingFactor, request.BlurRadius);
        int radius = Math.Max(1, (int)(radiusScale * sourceRadius / factor));
        int iterations = Math.Clamp(request.IterationCount, 1, MaxIterations);
        for (int i = 0; i < iterations; i++)
            FastBoxBlur(pixels, outWidth, outHeight, radius);
        return Texture.FromPixels(pixels, outWidth, outHeight, "Blur");
    }

    /// <summary>Divides a size by the factor, and rounds it up to even numbers.</summary>
    static (int Width, int Height) Downsample(int width, int height, int factor)
    {
        factor = Math.Max(1, factor);
        return (Even(width / factor), Even(height / factor));

        static int Even(int length) => Math.Max(2, length + length % 2);
    }

    readonly record struct Pixels(byte[] Bytes, int Width, int Height);
}
