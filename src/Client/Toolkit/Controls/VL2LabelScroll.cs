using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets a text that is longer than its label glide through it, again and again without a seam. A text that fits stands
/// still.
/// </summary>
public class VL2LabelScroll : Component
{
    Label? srcLabel;
    Label target = null!;
    Panel targetPanel = null!;
    Routine? direction;
    Setting? prev;

    /// <summary>Seconds before the text begins to move.</summary>
    public double startDelay { get; set; } = 2;

    /// <summary>Blanks between the end of the text and its next beginning.</summary>
    public int space { get; set; } = 6;

    /// <summary>Units a second.</summary>
    public float velocity { get; set; } = 100;

    /// <summary>All that decides how long the text is; when it changes, the text starts anew.</summary>
    readonly record struct Setting(
        string Text,
        bool Markup,
        Font Font,
        float Size,
        bool Bold,
        bool Italic,
        float LetterSpacing,
        Pivot Pivot
    );

    bool StandsRight => srcLabel!.PivotX == 1;

    protected override void Started()
    {
        srcLabel = Object.Get<Label>();
        if (srcLabel == null)
            return;
        targetPanel = new Panel { Clipping = Clipping.Hard, Depth = DepthInside(Object.Above<Panel>()) }.Named(
            Object.Name + "_pn"
        );
        target = new Label { Overflow = Overflow.GrowSideways, Touchable = false }.Named(Object.Name + "_lb");
        this.With(targetPanel.With(target));
        srcLabel.Resized += () => prev = null;
        Frame();
    }

    protected override void Frame()
    {
        if (srcLabel is not { } label)
            return;
        CopyLook(label);
        var setting = new Setting(
            label.Text,
            label.Markup,
            label.Font,
            label.Size,
            label.Bold,
            label.Italic,
            label.LetterSpacing,
            label.Pivot
        );
        if (setting == prev)
            return;
        prev = setting;
        direction?.Stop();
        Copy(label, setting);
        label.IsEnabled = false;
        direction = Routine.Start(Slide());
    }

    /// <summary>That of the panel around it; the panel of a whole screen counts as 0 for what it holds.</summary>
    static int DepthInside(Panel? around) =>
        around == null || around.Object.Parent?.Get<Camera>() != null ? 0 : around.Depth;

    /// <summary>A row that is chosen or locked meanwhile gives its name other colours.</summary>
    void CopyLook(Label label)
    {
        (target.Color, target.Gradient, target.Outline, target.Rim) = (
            label.Color,
            label.Gradient,
            label.Outline,
            label.Rim
        );
        (target.Shadow, target.Struck, target.Depth) = (label.Shadow, label.Struck, label.Depth);
    }

    /// <summary>Lays the copy over the label, cut at the label's edges.</summary>
    void Copy(Label label, in Setting setting)
    {
        (
            target.Text,
            target.Markup,
            target.Font,
            target.Size,
            target.Bold,
            target.Italic,
            target.LetterSpacing,
            target.Pivot
        ) = setting;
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
        string blanks = new(' ', space);
        string padded = StandsRight ? blanks + target.Text : target.Text + blanks;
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
            while (x < start - period)
                x += period;
            target.Object.X = x;
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>
    /// From one beginning to the next. Blanks at an end of a text may count for nothing, but not between two.
    /// </summary>
    float MeasurePeriod(string padded)
    {
        target.Text = padded;
        float once = target.PrintedSize.Width;
        target.Text = padded + padded;
        return target.PrintedSize.Width - once;
    }
}
