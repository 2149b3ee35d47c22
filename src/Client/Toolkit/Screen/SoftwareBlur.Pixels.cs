namespace Velmora;

// Works on rows of 3 bytes for each pixel.
partial class SoftwareBlur
{
    const int Channels = 3;

    /// <summary>Takes the pixel in the middle of each new one.</summary>
    public static byte[] Resize(ReadOnlySpan<byte> buffer, int width, int height, int newWidth, int newHeight)
    {
        var (stepX, startX) = Steps(width, newWidth);
        var (stepY, startY) = Steps(height, newHeight);
        var resized = new byte[newWidth * newHeight * Channels];
        int to = 0;
        for (int row = 0; row < newHeight; row++)
        {
            int line = (startY + row * stepY >> 16) * width;
            for (int column = 0; column < newWidth; column++, to += Channels)
                buffer.Slice((line + (startX + column * stepX >> 16)) * Channels, Channels).CopyTo(resized.AsSpan(to));
        }
        return resized;

        // In 65536ths of a pixel.
        static (int Step, int Start) Steps(int from, int to)
        {
            int step = (from << 16) / to + 1;
            int half = step / 2;
            return (step, step * (to - 1) + half >> 16 < from ? half : 0);
        }
    }

    /// <summary>
    /// The mean of all pixels that lie so near, first along the rows and then along the columns. The edges go on as
    /// they are.
    /// </summary>
    public static void FastBoxBlur(byte[] buffer, int width, int height, int radius)
    {
        if (radius < 1)
            return;
        var between = new byte[buffer.Length];
        Average(buffer, between, width, Channels, height, width * Channels, radius);
        Average(between, buffer, height, width * Channels, width, Channels, radius);
    }

    /// <summary>
    /// Lines of this length, whose pixels lie a step apart. A running sum costs the same for any radius.
    /// </summary>
    static void Average(byte[] from, byte[] to, int length, int step, int lines, int nextLine, int radius)
    {
        int window = 2 * radius + 1;
        int last = length - 1;
        for (int line = 0; line < lines; line++)
        for (int start = line * nextLine, end = start + Channels; start < end; start++)
        {
            int sum = 0;
            for (int at = -radius; at <= radius; at++)
                sum += from[start + Math.Clamp(at, 0, last) * step];
            for (int at = 0; at < length; at++)
            {
                to[start + at * step] = (byte)(sum / window);
                sum +=
                    from[start + Math.Min(at + radius + 1, last) * step]
                    - from[start + Math.Max(at - radius, 0) * step];
            }
        }
    }
}
