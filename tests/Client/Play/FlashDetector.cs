using SkiaSharp;

namespace Velmora.Tests;

/// <summary>
/// Finds flashes of large areas in a series of frames. More than three of them per second can cause seizures.
/// </summary>
/// <remarks>
/// In a flash, a quarter of a field lights up and becomes dark again. Things that move through the field don't count,
/// because they cover an area of the same size all the time.
/// </remarks>
/// <param name="minChange">Smallest change of the light that counts.</param>
/// <param name="getLight">Returns the light of a pixel.</param>
sealed class FlashDetector(float minChange, Func<SKColor, float> getLight)
{
    public const int Width = 96;
    public const int Height = 54;

    // A field is a third of the screen in each direction: ten degrees of the field of view at a usual distance.
    const int FieldWidth = Width / 3;
    const int FieldHeight = Height / 3;
    const int MinFieldChange = FieldWidth * FieldHeight / 4;
    const int FieldStep = 6;

    readonly Level[] pixels = new Level[Width * Height];
    readonly Dictionary<(int Left, int Top), Level> fields = [];
    readonly Dictionary<(int Left, int Top), Queue<double>> flashes = [];

    /// <summary>
    /// The shortest time in seconds from one flash to the third one after it, in the same field. Infinite if no field
    /// has flashed four times.
    /// </summary>
    public double ShortestSeries { get; private set; } = double.PositiveInfinity;

    /// <summary>Detects the relative luminance. In bright areas, flashes are harmless.</summary>
    public static FlashDetector ForLuminance() => new(0.1f, static color => Math.Min(0.9f, Luminance.Get(color)));

    /// <summary>Detects saturated red, which is harmful even if it is dark.</summary>
    public static FlashDetector ForRed() =>
        new(
            20 / 320f,
            static color =>
            {
                float red = Luminance.ToLinear(color.Red);
                float others = Luminance.ToLinear(color.Green) + Luminance.ToLinear(color.Blue);
                return red >= 4 * others ? red - others : 0;
            }
        );

    /// <param name="frame">The pixels of a frame, in rows.</param>
    /// <param name="seconds">Time of the frame.</param>
    public void Add(SKColor[] frame, double seconds)
    {
        for (int i = 0; i < pixels.Length; i++)
            pixels[i].Update(getLight(frame[i]), minChange);
        for (int top = 0; top <= Height - FieldHeight; top += FieldStep)
        for (int left = 0; left <= Width - FieldWidth; left += FieldStep)
        {
            var field = fields.GetValueOrDefault((left, top));
            bool wasHigh = field.IsHigh;
            field.Update(CountBrightPixels(left, top), MinFieldChange);
            fields[(left, top)] = field;
            if (field.IsHigh && !wasHigh)
                AddFlash(left, top, seconds);
        }
    }

    int CountBrightPixels(int left, int top)
    {
        int count = 0;
        for (int y = top; y < top + FieldHeight; y++)
        for (int x = left; x < left + FieldWidth; x++)
            if (pixels[y * Width + x].IsHigh)
                count++;
        return count;
    }

    void AddFlash(int left, int top, double seconds)
    {
        if (!flashes.TryGetValue((left, top), out var times))
            flashes[(left, top)] = times = [];
        times.Enqueue(seconds);
        if (times.Count == 4)
            ShortestSeries = Math.Min(ShortestSeries, seconds - times.Dequeue());
    }

    /// <summary>Whether a value is high or low. It changes when the value rises or falls far enough.</summary>
    struct Level
    {
        float? extreme;

        public bool IsHigh { get; private set; }

        public void Update(float value, float minChange)
        {
            extreme ??= value;
            if (IsHigh ? value > extreme : value < extreme)
                extreme = value;
            else if (Math.Abs(value - extreme.Value) >= minChange)
            {
                IsHigh = !IsHigh;
                extreme = value;
            }
        }
    }
}
