namespace Velmora;

// Operations on images with 3 bytes per pixel.
partial class SoftwareBlur
{
    const int Channels = 3;

    /// <summary>Scales an image. Each new pixel gets the color at its center, without interpolation.</summary>
    public static byte[] Resize(ReadOnlySpan<byte> buffer, int width, int height, int newWidth, int newHeight)
    {
        var (stepX, startX) = GetSteps(width, newWidth);
        var (stepY, startY) = GetSteps(height, newHeight);
        var resized = new byte[newWidth * newHeight * Channels];
        int targetIndex = 0;
        for (int row = 0; row < newHeight; row++)
        {
            int line = ((startY + row * stepY) >> 16) * width;
            for (int column = 0; column < newWidth; column++)
            {
                int sourceIndex = (line + ((startX + column * stepX) >> 16)) * Channels;
                buffer.Slice(sourceIndex, Channels).CopyTo(resized.AsSpan(targetIndex));
                targetIndex += Channels;
            }
        }
        return resized;

        // Returns fixed-point numbers with 16 fractional bits. The start is half a step, so that each new pixel gets
        // the color at its center. Steps are rounded up: if the last one would end outside of the image, the start is
        // 0.
        static (int Step, int Start) GetSteps(int length, int newLength)
        {
            int step = (length << 16) / newLength + 1;
            int half = step / 2;
            bool isLastInside = (step * (newLength - 1) + half) >> 16 < length;
            return (step, isLastInside ? half : 0);
        }
    }

    /// <summary>
    /// Replaces each pixel by the mean of its neighbors within the radius, first along the rows and then along the
    /// columns. Outside of the image, the pixels at its edges are repeated.
    /// </summary>
    public static void FastBoxBlur(byte[] buffer, int width, int height, int radius)
    {
        if (radius < 1)
            return;
        var intermediate = new byte[buffer.Length];
        Average(buffer, intermediate, length: width, step: Channels, lines: height, lineStep: width * Channels, radius);
        Average(intermediate, buffer, length: height, step: width * Channels, lines: width, lineStep: Channels, radius);
    }

    /// <summary>
    /// Averages the neighbors of each pixel along one direction. A running sum makes the cost independent of the
    /// radius.
    /// </summary>
    /// <param name="length">Pixels in a line.</param>
    /// <param name="step">Bytes from one pixel of a line to the next.</param>
    /// <param name="lines">Number of lines.</param>
    /// <param name="lineStep">Bytes from one line to the next.</param>
    static void Average(byte[] source, byte[] target, int length, int step, int lines, int lineStep, int radius)
    {
        int window = 2 * radius + 1;
        int last = length - 1;
        for (int line = 0; line < lines; line++)
        for (int start = line * lineStep, end = start + Channels; start < end; start++)
        {
            int sum = 0;
            for (int position = -radius; position <= radius; position++)
                sum += source[start + Math.Clamp(position, 0, last) * step];
            for (int position = 0; position < length; position++)
            {
                target[start + position * step] = (byte)(sum / window);
                sum +=
                    source[start + Math.Min(position + radius + 1, last) * step]
                    - source[start + Math.Max(position - radius, 0) * step];
            }
        }
    }
}
