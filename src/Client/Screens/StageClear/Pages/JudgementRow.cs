using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Row for a judgement, with the number of notes that got it and a bar for their percentage.</summary>
sealed class JudgementRow : Row
{
    const float NameWidth = 206;
    const float CountWidth = 130;
    const float PercentWidth = 96;
    const float SidePadding = 28;
    const float CellGap = 14;
    const float OtherCellsWidth = NameWidth + CountWidth + PercentWidth + 2 * SidePadding + 3 * CellGap;
    const float CountTextScale = 0.52f;
    const float RollSeconds = 0.5f;

    readonly Bar bar;
    readonly VL2NumberScrollDirection count;
    readonly Label percent;
    int finalCount;
    float fraction;

    /// <param name="color">Color of the bar.</param>
    /// <param name="textColor">Color of the name.</param>
    public JudgementRow(string key, SKColor color, SKColor textColor, float width, float height)
    {
        Gap = CellGap;
        this.Padded(SidePadding, 0).Sized(width, height).WithBackground(new(0, 0, Theme.BoxColor, height * 0.3f));
        bar = ProgressBar(width - OtherCellsWidth, 0, color);
        var countLabel = CreateCell("", height * CountTextScale, CountWidth, TextAlign.Right, Theme.TextColor);
        count = countLabel.Counting("{0:N0}");
        percent = CreateCell("", Theme.FontSizes.Small, PercentWidth, TextAlign.Right, Theme.SecondaryTextColor);
        this.With(
            CreateCell(key.UiLocalize(), Theme.FontSizes.Input, NameWidth, TextAlign.Left, textColor),
            bar,
            countLabel,
            percent
        );
    }

    /// <summary>Sets the result. The number and the bar stay empty until it is shown.</summary>
    /// <param name="percentage">The length of the bar in percent.</param>
    /// <param name="text">The formatted percentage.</param>
    public void Set(uint total, float percentage, string text)
    {
        finalCount = (int)total;
        fraction = percentage / 100;
        count.Reset();
        percent.Text = $"({text})";
    }

    /// <summary>Shows the result with an animation.</summary>
    public void Roll()
    {
        count.SetValue(0);
        count.PlayTime = RollSeconds;
        count.Play(finalCount);
        WidgetTweenProgressBar.Begin(bar.Object, RollSeconds, fraction);
    }

    /// <summary>Shows the result immediately.</summary>
    public void Finish()
    {
        count.SetValue(finalCount);
        WidgetTweenProgressBar.Begin(bar.Object, 0, fraction);
    }

    static Label CreateCell(string text, float size, float width, TextAlign align, SKColor color) =>
        new(text)
        {
            Size = size,
            Width = width,
            Align = align,
            Color = color,
        };
}
