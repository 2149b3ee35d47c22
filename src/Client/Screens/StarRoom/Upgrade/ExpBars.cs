using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows the experience of a star within her level. A striped bar in the background shows the expected experience.
/// </summary>
sealed class ExpBars : Widget
{
    const float BarHeight = 32;

    public ExpBars(float width)
    {
        SetSize(width, BarHeight);
        Expected = CreateGauge(new Stripes());
        Current = CreateGauge(
            new Shape(0, BarHeight, new Gradient(90, (0, Theme.Rgb(0x8c7bff)), (1, Theme.Violet)), Shape.Round)
        );
        this.With(new Shape(width, BarHeight, Theme.BadgeStyles.TrackColor, Shape.Round), Expected, Current);

        Guage CreateGauge(Widget fill)
        {
            fill.Height = BarHeight;
            var bar = new Bar
            {
                Width = width,
                Height = BarHeight,
                Fill = fill,
            };
            var gauge = bar.Object.Add<Guage>();
            gauge.GuageBar = bar;
            return gauge;
        }
    }

    public Guage Current { get; }
    public Guage Expected { get; }
}
