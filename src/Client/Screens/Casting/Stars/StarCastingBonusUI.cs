using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Gauge for the bonus points that the player collects by casting. When it is full, its icon hops, and the player can
/// click it to exchange the points for a casting. The page that contains the gauge handles the click.
/// </summary>
public sealed class StarCastingBonusUI : Widget
{
    const float GiftSize = 76;
    const float HopHeight = 16;
    const double HopSeconds = 0.5;

    readonly Shape gift;
    readonly Label countAndCost = Text("", Theme.FontSizes.Tab);
    readonly Bar bar;
    bool isFull;

    public StarCastingBonusUI(GachaBonusType bonusType, float width, float height)
    {
        bool isSuper = bonusType == GachaBonusType.SUPER;
        var color = isSuper ? Theme.Castings.Super : Theme.Castings.Normal;
        string name = (isSuper ? "CASTING_NAME_SUPER_BONUS" : "CASTING_NAME_NORMAL_BONUS").UiLocalize();
        SetSize(width, height);
        gift = RoundIcon("gift", color, GiftSize);
        float inner = width - GiftSize - Theme.Gap - 2 * Theme.Cards.Padding;
        bar = ProgressBar(inner, 0, color);
        this.With(
            new Shape(width, height, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] },
            Row(
                Theme.Gap,
                gift,
                Column(Theme.ListGap, Row(0, Text(name, Theme.FontSizes.Input), countAndCost).Spread(inner), bar)
            )
        );
    }

    /// <summary>Shows the points. The gauge can only be clicked when they suffice.</summary>
    /// <param name="count">Points that the player has.</param>
    /// <param name="cost">Points that a casting costs.</param>
    public void UpdateUI(int count, int cost)
    {
        isFull = cost > 0 && count >= cost;
        countAndCost.Text = $"{count}/{cost}";
        bar.ApplyAmount(count, cost);
        IsTouchable = isFull;
    }

    protected override void Frame() =>
        gift.Object.Y = isFull ? HopHeight * (float)Math.Abs(Math.Sin(Clock.Time * Math.PI / HopSeconds)) : 0;
}
