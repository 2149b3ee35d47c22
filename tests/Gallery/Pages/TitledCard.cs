using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>A white card with a title, which holds one example of a page.</summary>
sealed class TitledCard : Shape
{
    public TitledCard(string title, float width, float height)
        : base(width, height, SKColors.White, Theme.Cards.LargeRadius)
    {
        Shadows = [Theme.Cards.Shadow];
        this.With(
            new Label(title) { Size = Theme.FontSizes.Small, Color = Theme.SecondaryTextColor }.At(0, height / 2 - 44)
        );
    }
}
