using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Lets a text that is longer than its label glide through it, again and again without a seam. A text that fits stands still.</summary>
public class VL2LabelScroll : Component
{
    Label? srcLabel;
    Label target = null!;
    Panel targetPanel = null!;
    Routine? direction;
    string? prevText = "";

    /// <summary>Seconds before the text begins to move.</summary>
    public double startDelay { get; set; } = 2;

    /// <summary>Blanks between the end of the text and its next beginning.</summary>
    public int space { get; set; } = 6;

    /// <summary>Units a second.</summary>
    public float velocity { get; set; } = 100;

    bool StandsRight => srcLabel!.PivotX == 1;

    protected override void Started()
    {
        srcLabel = Object.Get<Label>();
        if (srcLabel == null) return;
        targetPanel = new Panel { Clipping = Clipping.Hard, Depth = DepthInside(Object.Above<Panel>()) }.Named(Object.Name + "_pn");
        target = new Label { Overflow = Overflow.GrowSideways, Touchable = false }.Named(Object.Name + "_lb");
        this.With(targetPanel.With(target));
        srcLabel.Resized += () => prevText = null;
        Frame();
    }

    protected override void Frame()
    {
        if (srcLabel == null || srcLabel.Text == prevText) return;
        prevText = srcLabel.Text;
        direction?.Stop();
        Copy(srcLabel);
        srcLabel.IsEnabled = false;
        direction = Routine.Start(Slide());
    }

    /// <summary>That of the panel around it; the panel of a whole screen counts as 0 for what it holds.</summary>
    static int DepthInside(Panel? around) => around == null || around.Object.Parent?.Get<Camera>() != null ? 0 : around.Depth;

    /// <summary>Lays the copy over the label, cut at the label's edges.</summary>
    void Copy(Label label)
    {
        (target.Size, target.Bold, target.Italic, target.Font, target.LetterSpacing) = (label.Size, label.Bold, label.Italic, label.Font, label.LetterSpacing);
        (target.Color, target.Gradient, target.Outline, target.Rim, target.Shadow) = (label.Color, label.Gradient, label.Outline, label.Rim, label.Shadow);
        (target.Depth, target.Pivot, target.Markup, target.Text) = (label.Depth, label.Pivot, label.Markup, label.Text);
        var middle = new Vector3(label.Box.MidX, -label.Box.MidY, 0);
        targetPanel.Object.Position = middle;
        targetPanel.RegionSize = new(label.Width, Math.Max(label.Height, target.Height)); // it may have shrunk to fit
        target.Object.Position = -middle;
    }

    IEnumerator<object?> Slide()
    {
        float clip = targetPanel.RegionSize.X;
        if (target.PrintedSize.Width <= clip)
        {
            target.Text = "";
            srcLabel!.IsEnabled = true;
            yield break;
        }
        string blanks = new(' ', space), padded = StandsRight ? blanks + target.Text : target.Text + blanks;
        float period = MeasurePeriod(padded);
        target.Text = padded + padded + padded;
        float start = srcLabel!.PivotX switch
        {
            0 => target.Object.X - period,
            1 => target.Object.X + 2 * period,
            _ => (target.PrintedSize.Width - clip) / 2,
        };
        target.Object.X = start;
        yield return Wait.Seconds(startDelay);
        while (target.Alive)
        {
            float x = target.Object.X - velocity * (float)Clock.Delta;
            while (x < start - period) x += period;
            target.Object.X = x;
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>From one beginning to the next. Blanks at an end of a text may count for nothing, but not between two.</summary>
    float MeasurePeriod(string padded)
    {
        target.Text = padded;
        float once = target.PrintedSize.Width;
        target.Text = padded + padded;
        return target.PrintedSize.Width - once;
    }
}
