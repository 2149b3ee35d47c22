using SkiaSharp;
using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>Draws an overview of a song for its authors: sections, notes by part, loudness and spectrum.</summary>
static class SongImage
{
    const int Width = 1800;
    const int NotesTop = 40;
    const int NotesHeight = 560;
    const int LoudnessTop = 620;
    const int LoudnessHeight = 130;
    const int SpectrumTop = 770;
    const int SpectrumHeight = 380;
    const int Left = 90;

    static readonly SKColor[] partColors =
    [
        new(0xffff7ab8),
        new(0xffffc94d),
        new(0xff6ee7f9),
        new(0xff9b7bff),
        new(0xff7dffb0),
        new(0xffff9d6e),
        new(0xffb8c4ff),
        new(0xffe0e0e0),
    ];

    /// <summary>Returns the image as a PNG file.</summary>
    public static byte[] Draw(Song song, StereoSound sound)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, SpectrumTop + SpectrumHeight + 20));
        var canvas = surface.Canvas;
        canvas.Clear(new(0xff161226));
        using var font = new SKFont(SKTypeface.Default, 15);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        double ticks = song.Bars * Song.BarTicks;
        float X(double tick) => Left + (float)(tick / ticks * (Width - Left - 10));

        foreach (var (i, section) in song.Sections.Index())
        {
            paint.Color = new SKColor(255, 255, 255, (byte)(i % 2 == 0 ? 14 : 28));
            float from = X(section.Bar * Song.BarTicks);
            float to = X((section.Bar + section.Bars) * Song.BarTicks);
            canvas.DrawRect(from, 0, to - from, SpectrumTop, paint);
            paint.Color = SKColors.White;
            canvas.DrawText(section.Name, from + 5, 24, SKTextAlign.Left, font, paint);
        }
        DrawNotes(canvas, song, X, font, paint);
        DrawLoudness(canvas, sound, font, paint);
        DrawSpectrum(canvas, sound, font, paint);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static void DrawNotes(SKCanvas canvas, Song song, Func<double, float> x, SKFont font, SKPaint paint)
    {
        var drums = song.Parts.Where(part => part.Role is PartRole.Drums or PartRole.Sweep).ToList();
        const int lowestPitch = 30;
        const int drumHeight = 14;
        int highestPitch = song.Notes.Max(note => note.Pitch) + 2;
        float melodyHeight = NotesHeight - drums.Count * drumHeight;
        float pitchHeight = melodyHeight / (highestPitch - lowestPitch);
        int nameCount = 0;
        foreach (var (i, part) in song.Parts.Index())
        {
            var color = partColors[i % partColors.Length];
            int drumIndex = drums.IndexOf(part);
            bool isDrum = drumIndex >= 0;
            float drumTop = NotesTop + melodyHeight + drumIndex * drumHeight;
            foreach (var note in song.Notes.Where(note => note.Part == part))
            {
                paint.Color = color.WithAlpha((byte)(60 + note.Strength * 190));
                float top = isDrum ? drumTop : NotesTop + (highestPitch - note.Pitch) * pitchHeight;
                float from = x(note.Start);
                canvas.DrawRect(
                    from,
                    top,
                    isDrum ? 2 : Math.Max(2, x(note.Start + note.Length) - from - 1),
                    isDrum ? 11 : Math.Max(3, pitchHeight - 1),
                    paint
                );
            }
            // Drums have their names beside their notes, and other parts in a list.
            float nameY = isDrum ? drumTop + 12 : NotesTop + 16 + 18 * nameCount;
            if (!isDrum)
                nameCount++;
            paint.Color = color;
            canvas.DrawText(part.Name, 5, nameY, SKTextAlign.Left, font, paint);
        }
    }

    static void DrawLoudness(SKCanvas canvas, StereoSound sound, SKFont font, SKPaint paint)
    {
        var levels = new Loudness(sound).Levels.ToList();
        float Y(double level) => LoudnessTop + LoudnessHeight * (float)Math.Clamp(-level / 40, 0, 1);
        foreach (int level in new[] { -10, -20, -30 })
        {
            paint.Color = new(0x40ffffff);
            canvas.DrawLine(Left, Y(level), Width, Y(level), paint);
            canvas.DrawText($"{level} LUFS", 5, Y(level) + 5, SKTextAlign.Left, font, paint);
        }
        paint.Color = new(0xff7dffb0);
        for (int i = 4; i < levels.Count; i++)
        {
            float from = Left + (i - 1f) / levels.Count * (Width - Left - 10);
            float to = Left + (float)i / levels.Count * (Width - Left - 10);
            canvas.DrawLine(from, Y(levels[(i - 4)..i].Average()), to, Y(levels[(i - 3)..(i + 1)].Average()), paint);
        }
    }

    /// <summary>
    /// Draws the frequencies over time, from 30 Hz at the bottom to 20 kHz at the top on a logarithmic scale.
    /// </summary>
    static void DrawSpectrum(SKCanvas canvas, StereoSound sound, SKFont font, SKPaint paint)
    {
        using var bitmap = new SKBitmap(Width - Left - 10, SpectrumHeight);
        Parallel.For(
            0,
            bitmap.Width,
            column =>
            {
                var levels = Spectrum.GetLevels(sound, (int)((double)column / bitmap.Width * sound.Length));
                for (int row = 0; row < bitmap.Height; row++)
                {
                    double bin =
                        30
                        * Math.Pow(20000 / 30.0, 1 - row / (double)bitmap.Height)
                        * Spectrum.Size
                        / StereoSound.FrameRate;
                    // The volume of music usually falls by 4.5 dB per octave. Compensate for that, so that a balanced
                    // mix has an even color.
                    double level =
                        levels[Math.Min((int)bin, levels.Length - 1)]
                        + 4.5 * Math.Log2(bin * StereoSound.FrameRate / Spectrum.Size / 1000 + 0.01);
                    double intensity = Math.Clamp((level + 78) / 55, 0, 1);
                    bitmap.SetPixel(
                        column,
                        row,
                        SKColor.FromHsv(
                            (float)(280 - intensity * 240),
                            85 - (float)intensity * 40,
                            (float)intensity * 100
                        )
                    );
                }
            }
        );
        canvas.DrawBitmap(bitmap, Left, SpectrumTop, SKSamplingOptions.Default);
        paint.Color = SKColors.White;
        foreach (int hertz in new[] { 50, 100, 200, 500, 1000, 2000, 5000, 10000 })
            canvas.DrawText(
                $"{hertz}",
                5,
                SpectrumTop + SpectrumHeight * (float)(1 - Math.Log(hertz / 30.0) / Math.Log(20000 / 30.0)) + 5,
                SKTextAlign.Left,
                font,
                paint
            );
    }
}
