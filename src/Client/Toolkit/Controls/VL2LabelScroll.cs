using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Scrolls a text that is wider than its label, in an endless loop. A text that fits doesn't move.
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

    /// <summary>Number of spaces between the end of the text and its next repetition.</summary>
    public int space { get; set; } = 6;

    /// <summary>Speed in units per second.</summary>
    public float velocity { get; set; } = 100;

    /// <summary>Everything that affects the width of the text. If it changes, the scrolling starts again.</summary>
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

    /// <summary>
    /// Returns the depth for a panel inside another one: the same, or 0 if the other one is the panel of a whole
    /// screen.
    /// </summary>
    static int GetInnerDepth(Panel? outer) =>
        outer == null || outer.Object.Parent?.Get<Camera>() != null ? 0 : outer.Depth;

    /// <summary>
    /// Copies the colors and effects of the label. Called in every frame, because they may change at any time, for
    /// example when the label's row is selected.
    /// </summary>
    void CopyAppearance(Label label)
    {
        target.Color = label.Color;
        target.Gradient = label.Gradient;
        target.Outline = label.Outline;
        target.OuterOutline = label.OuterOutline;
        target.Shadow = label.Shadow;
        target.IsStruckThrough = label.IsStruckThrough;
        target.Depth = label.Depth;
    }

    /// <summary>Places the copy that will scroll over the original label, clipped to the label's bounds.</summary>
    void PlaceCopy(Label label, in TextSettings settings)
    {
        target.Text = settings.Text;
        target.Markup = settings.Markup;
        target.Font = settings.Font;
        target.Size = settings.Size;
        target.Bold = settings.Bold;
        target.Italic = settings.Italic;
        target.LetterSpacing = settings.LetterSpacing;
        target.Pivot = settings.Pivot;
        var center = new Vector3(label.PaintBounds.MidX, -label.PaintBounds.MidY, 0);
        targetPanel.Object.Position = center;
        // The copy is higher than the label if the label has reduced the text size to fit.
        targetPanel.RegionSize = new(label.Width, Math.Max(label.Height, target.Height));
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
        // Three repetitions fill the label at any time. The text starts at the left edge of the label, or ends at the
        // right edge if it is right-aligned.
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
    /// Returns the distance between two repetitions of the text. A single text is not enough to measure it, because
    /// spaces at its start or end may not count.
    /// </summary>
    float MeasurePeriod(string text)
    {
        target.Text = text;
        float singleWidth = target.TextSize.Width;
        target.Text = text + text;
        return target.TextSize.Width - singleWidth;
    }
}
