/*
 * Paints a whole song onto one surface from back to front: bar lines with their labels, then the
 * shaded lanes, then the notes, so that the notes lie on top. GetPosition converts a step and a
 * key to pixels for all three, which keeps them aligned. They also share one SKPaint, so each
 * helper sets the color before it draws instead of relying on what the last one left.
 */
using SkiaSharp;
using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Draws an overview of a chart for its authors. Time runs upwards in columns of eight bars, as the lanes of the game
/// do.
/// </summary>
static class ChartImage
{
    const int ColumnBars = 8;
    const int BarHeight = 150;
    const float StepHeight = BarHeight / (float)Chart.BarSteps;
    const int LaneWidth = 24;
    /// <summary>
    /// Six lanes take 144 pixels and the gap between the hands 8. The other 58 of the 210 separate
    /// the columns and hold the bar labels, which start 38 pixels left of the lanes.
    /// </summary>
    const int ColumnWidth = 6 * LaneWidth + 66;
    const int Top = 30;
    const int Left = 42;

    static readonly SKColor tapColor = new(0xff6ee7f9);
    static readonly SKColor holdColor = new(0xff7dffb0);
    static readonly SKColor slideColor = new(0xffffc94d);
    static readonly SKColor flickColor = new(0xffff7ab8);
    static readonly SKColor swingColor = new(0xffffe86e);
    static readonly SKColor vibratoColor = new(0xff9b7bff);

    /// <summary>Returns the image as a PNG file.</summary>
    public static byte[] Draw(Chart chart, Song song)
    {
        // Rounds up, so that an incomplete last column still gets space: 17 bars give (17 + 7) / 8
        // = 3 columns.
        int columns = (song.Bars + ColumnBars - 1) / ColumnBars;
        using var surface = SKSurface.Create(
            new SKImageInfo(columns * ColumnWidth + 20, Top + ColumnBars * BarHeight + 20)
        );
        var canvas = surface.Canvas;
        canvas.Clear(new(0xff161226));
        using var font = new SKFont(SKTypeface.Default, 13);
        using var paint = new SKPaint { IsAntialias = true };
        for (int bar = 0; bar < song.Bars; bar++)
            DrawBar(canvas, song, bar, font, paint);
        DrawLanes(canvas, chart, song, paint);
        foreach (var note in chart.Notes)
            DrawNote(canvas, note, font, paint);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>
    /// Returns the center of the lane and the lower edge of the step, so shapes extend upwards from
    /// it. Step 0 is at y = 30 + 1200 = 1230, and y shrinks as steps advance until the next column
    /// starts at the bottom again. Keys 3 to 5 are moved 8 pixels to the right to separate the
    /// hands.
    /// </summary>
    static SKPoint GetPosition(int step, int key)
    {
        int column = step / (ColumnBars * Chart.BarSteps);
        int columnStep = step - column * ColumnBars * Chart.BarSteps;
        return new(
            Left + column * ColumnWidth + key * LaneWidth + (key > 2 ? 8 : 0) + LaneWidth / 2f,
            Top + (ColumnBars * Chart.BarSteps - columnStep) * BarHeight / (float)Chart.BarSteps
        );
    }

    static void DrawBar(SKCanvas canvas, Song song, int bar, SKFont font, SKPaint paint)
    {
        // Finds the section that is current in this bar, which needs sections sorted by bar. Last
        // throws if none has begun yet, so the first one must start at bar 0.
        var section = song.Sections.Last(candidate => candidate.Bar <= bar);
        for (int beat = 0; beat < 4; beat++)
        {
            var from = GetPosition(bar * Chart.BarSteps + beat * Chart.BeatSteps, 0);
            paint.Color = new(255, 255, 255, (byte)(beat == 0 ? 120 : 36));
            canvas.DrawLine(from.X - LaneWidth / 2f, from.Y, from.X + 6 * LaneWidth - 4, from.Y, paint);
            if (beat == 0)
                canvas.DrawText(
                    bar == section.Bar ? $"{bar + 1} {section.Name}" : $"{bar + 1}",
                    from.X - LaneWidth / 2f - 38,
                    from.Y - 3,
                    SKTextAlign.Left,
                    font,
                    paint
                );
        }
    }

    /// <summary>Shades the lanes that are visible at each moment. Swings change them.</summary>
    static void DrawLanes(SKCanvas canvas, Chart chart, Song song, SKPaint paint)
    {
        // Index 0 is the left side and 1 the right. Each entry is a total for both sides, of which
        // only the side's own half is shown, and changes independently of the other.
        int[] laneCounts = [chart.LaneCount, chart.LaneCount];
        var swings = chart.Notes.Where(static note => note.IsSwing).ToLookup(static note => note.Step);
        paint.Color = new(255, 255, 255, 26);
        for (int step = 0; step < song.Bars * Chart.BarSteps; step++)
        {
            // Swings apply before their own step is shaded, so the new lanes show from that step
            // on.
            foreach (var swing in swings[step])
            {
                int side = swing.IsLeft ? 0 : 1;
                laneCounts[side] = GetLaneCountAfterSwing(swing, laneCounts[side]);
            }
            for (int key = 0; key < Chart.Keys.Length; key++)
            {
                if (!IsVisible(key, laneCounts[key / 3]))
                    continue;
                var position = GetPosition(step, key);
                canvas.DrawRect(position.X - 9, position.Y - StepHeight, 18, StepHeight, paint);
            }
        }
    }

    /// <summary>
    /// Returns which lanes a side shows after a swing: those of 2, 4 or 6 lanes in total. It can't change directly
    /// between four and six.
    /// </summary>
    static int GetLaneCountAfterSwing(ChartNote swing, int laneCount)
    {
        if (laneCount != 2)
            return 2;
        // Outwards means that the left hand swings left or the right hand swings right. From 2
        // lanes, SwingLeft leads to 6 for the left hand but to 4 for the right hand.
        bool isOutwards = swing.IsLeft == (swing.Kind == ChartNoteKind.SwingLeft);
        return isOutwards ? 6 : 4;
    }

    static bool IsVisible(int key, int laneCount) =>
        laneCount switch
        {
            2 => key is 1 or 4,
            4 => key is > 0 and < 5,
            _ => true,
        };

    static void DrawNote(SKCanvas canvas, ChartNote note, SKFont font, SKPaint paint)
    {
        // The order matters: a note that is both a swing and a flick must match the swing first to
        // get its color.
        paint.Color = note switch
        {
            { IsSwing: true } => swingColor,
            { IsFlick: true } => flickColor,
            { Kind: ChartNoteKind.Hold } => holdColor,
            { Kind: ChartNoteKind.Slide } => slideColor,
            { Kind: ChartNoteKind.Vibrato } => vibratoColor,
            _ => tapColor,
        };
        int step = note.Step;
        var color = paint.Color;
        foreach (var segment in note.Segments)
        {
            // Draw each sixteenth separately, as a long note may continue in the next column.
            for (int i = 0; i < segment.Steps; i++)
            {
                var position = GetPosition(step + i, segment.Key);
                paint.Color = color.WithAlpha(130);
                canvas.DrawRect(position.X - 6, position.Y - StepHeight, 12, StepHeight, paint);
            }
            // The head marks the start of the segment, as step only advances afterwards. Segments
            // of 4 and 2 steps in a note at step 8 have their heads at 8 and 12.
            var head = GetPosition(step, segment.Key);
            paint.Color = color;
            canvas.DrawRoundRect(head.X - 10, head.Y - 4, 20, 8, 3, 3, paint);
            step += segment.Steps;
        }
        if (!note.IsFlick)
            return;
        string arrow = note.Kind switch
        {
            ChartNoteKind.FlickLeft => "<",
            ChartNoteKind.FlickRight => ">",
            ChartNoteKind.FlickUp => "^",
            ChartNoteKind.SwingLeft => "<<",
            _ => ">>",
        };
        var at = GetPosition(note.Step, note.Segments[0].Key);
        paint.Color = SKColors.White;
        canvas.DrawText(arrow, at.X, at.Y + 4, SKTextAlign.Center, font, paint);
    }
}
