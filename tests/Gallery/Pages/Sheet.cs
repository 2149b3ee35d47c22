using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>A white card with a title, for one kind of thing on a page.</summary>
sealed class Sheet : Shape
{
    public Sheet(string title, float width, float height)
        : base(width, height, SKColors.White, Theme.Cards.LargeRadius)
    {
        Shadows = [Theme.Cards.Shadow];
        this.With(new Label(title) { Size = Theme.Text.Small, Color = Theme.SoftInk }.At(0, height / 2 - 44));
    }
}
