using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How often the player was judged so, with a bar of what share that is.</summary>
sealed class JudgementRow : Row
{
    const float NameWidth = 206;
    const float CountWidth = 130;
    const float PercentWidth = 96;
    const float Side = 28;
    const float Between = 14;
    const float Others = NameWidth + CountWidth + PercentWidth + 2 * Side + 3 * Between;
    const float CountShare = 0.52f;
    const float RollSeconds = 0.5f;

    readonly Bar bar;
    readonly VL2NumberScrollDirection count;
    readonly Label percent;
    int finalCount;
    float share;

    public JudgementRow(string key, SKColor color, float width, float height)
    {
        Gap = Between;
        this.Padded(Side, 0).Sized(width, height).On(new(0, 0, Theme.Box, height * 0.3f));
        bar = Progress(width - Others, 0, color);
        var number = Cell("", height * CountShare, CountWidth, TextAlign.Right, Theme.Ink);
        count = number.Counting("{0:N0}");
        this.With(
            Cell(key.UiLocalize(), Theme.Text.Input, NameWidth, TextAlign.Left, color),
            bar,
            number,
            percent = Cell("", Theme.Text.Small, PercentWidth, TextAlign.Right, Theme.SoftInk)
        );
    }

    /// <param name="share">In percent.</param>
    public void Set(uint total, float share, string text)
    {
        (finalCount, this.share) = ((int)total, share / 100);
        count.Reset();
        percent.Text = $"({text})";
    }

    public void Roll()
    {
        count.SetValue(0);
        count.PlayTime = RollSeconds;
        count.Play(finalCount);
        WidgetTweenProgressBar.Begin(bar.Object, RollSeconds, share);
    }

    public void Finish()
    {
        count.SetValue(finalCount);
        WidgetTweenProgressBar.Begin(bar.Object, 0, share);
    }

    static Label Cell(string text, float size, float width, TextAlign align, SKColor color) =>
        new(text)
        {
            Size = size,
            Width = width,
            Align = align,
            Color = color,
        };
}
