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
    TextSettings? prev;

    /// <summary>Seconds before the text begins to move.</summary>
    public double startDelay { get; set; } = 2;

    /// <summary>Blanks between the end of the text and its next beginning.</summary>
    public int space { get; set; } = 6;

    /// <summary>Units a second.</summary>
    public float velocity { get; set; } = 100;

    /// <summary>All that decides how long the text is; when it changes, the text starts anew.</summary>
    readonly record struct TextSettings(
        string Text,
        bool Markup,
        Font Font,
        float Size,
        bool Bold,
        bool Italic,
        float LetterSpacing,
        Pivot Pivot
    );

    bool IsRightAligned => srcLabel!.PivotX == 1;

    protected override void Started()
    {
        srcLabel = Object.Get<Label>();
        if (srcLabel == null)
            return;
        targetPanel = new Panel
        {
            Clipping = Clipping.Hard,
            Depth = GetInnerDepth(Object.FindInParents<Panel>()),
        }.Named(Object.Name + "_pn");
        target = new Label { Overflow = Overflow.GrowHorizontally, IsTouchable = false }.Named(Object.Name + "_lb");
        this.With(targetPanel.With(target));
        srcLabel.Resized += () => prev = null;
        Frame();
    }

    protected override void Frame()
    {
        if (srcLabel is not { } label)
            return;
        CopyAppearance(label);
        var settings = new TextSettings(
            label.Text,
            label.Markup,
            label.Font,
            label.Size,
            label.Bold,
            label.Italic,
            label.LetterSpacing,
            label.Pivot
        );
        if (settings == prev)
            return;
        prev = settings;
        direction?.Stop();
        PlaceCopy(label, settings);
        label.IsEnabled = false;
        direction = Routine.Start(ScrollText());
    }

    /// <summary>That of the panel around it; the panel of a whole screen counts as 0 for what it holds.</summary>
    static int GetInnerDepth(Panel? outer) =>
        outer == null || outer.Object.Parent?.Get<Camera>() != null ? 0 : outer.Depth;

    /// <summary>A row that is chosen or locked meanwhile gives its name other colours.</summary>
    void CopyAppearance(Label label)
    {
        (target.Color, target.Gradient, target.Outline, target.OuterOutline) = (
            label.Color,
            label.Gradient,
            label.Outline,
            label.OuterOutline
        );
        (target.Shadow, target.IsStruckThrough, target.Depth) = (label.Shadow, label.IsStruckThrough, label.Depth);
    }

    /// <summary>Lays the copy over the label, cut at the label's edges.</summary>
    void PlaceCopy(Label label, in TextSettings settings)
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
        ) = settings;
        var center = new Vector3(label.PaintBounds.MidX, -label.PaintBounds.MidY, 0);
        targetPanel.Object.Position = center;
        targetPanel.RegionSize = new(label.Width, Math.Max(label.Height, target.Height)); // it may have shrunk to fit
        target.Object.Position = -center;
    }

    IEnumerator<object?> ScrollText()
    {
        float visibleWidth = targetPanel.RegionSize.X;
        if (target.TextSize.Width <= visibleWidth)
        {
            target.Text = "";
            srcLabel!.IsEnabled = true;
            yield break;
        }
        string spaces = new(' ', space);
        string paddedText = IsRightAligned ? spaces + target.Text : target.Text + spaces;
        float period = MeasurePeriod(paddedText);
        target.Text = paddedText + paddedText + paddedText;
        float start = srcLabel!.PivotX switch
        {
            0 => target.Object.X - period,
            1 => target.Object.X + 2 * period,
            _ => (target.TextSize.Width - visibleWidth) / 2,
        };
        target.Object.X = start;
        yield return Wait.Seconds(startDelay);
        while (target.IsAlive)
        {
            float x = target.Object.X - velocity * (float)Clock.DeltaTime;
            while (x < start - period)
                x += period;
            target.Object.X = x;
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>
    /// From one beginning to the next. Blanks at an end of a text may count for nothing, but not between two.
    /// </summary>
    float MeasurePeriod(string text)
    {
        target.Text = text;
        float singleWidth = target.TextSize.Width;
        target.Text = text + text;
        return target.TextSize.Width - singleWidth;
    }
}
