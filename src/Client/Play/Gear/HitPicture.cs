using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What bursts where a note was hit. It faces the player and ends by itself.</summary>
public abstract class HitPicture : Widget
{
    readonly double seconds;

    protected HitPicture(NoteColors colors, double seconds)
    {
        (Colors, this.seconds, Depth, Touchable) = (colors, seconds, PlayDepth.Hits, false);
        Object.Angles = new(PlayField.CameraPitch, 0, 0);
        Object.Active = false;
    }

    public NoteColors Colors { get; set; }

    /// <summary>How much larger it is than on a field of six lanes.</summary>
    public float Size { get; set; } = 1;

    /// <summary>From 0 to 1 over its life.</summary>
    protected float Time { get; private set; }

    /// <summary>Starts anew.</summary>
    public virtual void Play()
    {
        Time = 0;
        Object.Active = true;
        Moved();
    }

    protected virtual void Moved() { }

    protected override void Frame()
    {
        Time += (float)(Clock.Delta / seconds);
        if (Time >= 1)
            Object.Active = false;
        else
            Moved();
    }

    protected static void DrawStar(
        SKCanvas canvas,
        float x,
        float y,
        float size,
        float turn,
        SKColor color,
        float alpha
    )
    {
        if (size <= 0 || alpha <= 0)
            return;
        int saved = canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(1, -1);
        NoteSheet.Star.Draw(
            canvas,
            color == SKColors.White ? NoteInk.Faded(alpha) : NoteInk.Tinted(color, alpha),
            size
        );
        canvas.RestoreToCount(saved);
    }
}
