using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Base class of hit effects. An effect faces the camera and hides itself at its end.</summary>
public abstract class HitEffect : Widget
{
    readonly double seconds;

    protected HitEffect(NoteColors colors, double seconds)
    {
        Colors = colors;
        this.seconds = seconds;
        Depth = PlayDepth.Hits;
        IsTouchable = false;
        Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
        Object.Active = false;
    }

    public NoteColors Colors { get; set; }

    /// <summary>Scale of the effect. 1 is the scale on a gear with six lanes.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Progress of the effect from 0 to 1.</summary>
    protected float Progress { get; private set; }

    /// <summary>Starts the effect from its beginning.</summary>
    public virtual void Play()
    {
        Progress = 0;
        Object.Active = true;
        OnProgress();
    }

    /// <summary>Called when <see cref="Progress"/> has changed.</summary>
    protected virtual void OnProgress() { }

    protected override void Frame()
    {
        Progress += (float)(Clock.DeltaTime / seconds);
        if (Progress >= 1)
            Object.Active = false;
        else
            OnProgress();
    }

    protected static void DrawStar(
        SKCanvas canvas,
        float x,
        float y,
        float size,
        float rotation,
        SKColor color,
        float alpha
    )
    {
        if (size <= 0 || alpha <= 0)
            return;
        int saved = canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(rotation);
        canvas.Scale(1, -1);
        NoteAtlas.Star.Draw(
            canvas,
            color == SKColors.White ? NotePaints.ForDrawing(alpha) : NotePaints.ForTint(color, alpha),
            size
        );
        canvas.RestoreToCount(saved);
    }
}
