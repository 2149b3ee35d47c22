using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class InspectionNotice
{
    /// <summary>Over everything else: it concerns whoever plays, waits or reads.</summary>
    const int Depth = 9500;
    const float Top = 28;

    readonly Label noticeText = new() { Color = SKColors.White, MaxWidth = Theme.BadgeStyles.ToastMaxWidth };
    AlphaTween fade = null!;

    protected override void Build()
    {
        const float paddingY = (Theme.BadgeStyles.ToastHeight - Theme.BadgeStyles.RoundIconSize) / 2;
        Object.Add<Panel>().Depth = Depth;
        fade = Object.Add<AlphaTween>();
        (fade.UsesUnscaledTime, fade.Value) = (true, 0);
        Object.With(
            new Row { Gap = Theme.BadgeStyles.ToastGap, Pivot = Pivot.Top }
                .Padded(Theme.BadgeStyles.ToastPaddingLeft, paddingY, Theme.BadgeStyles.ToastPaddingRight, paddingY)
                .WithBackground(
                    new(0, 0, Theme.BadgeStyles.ToastColor.WithAlpha(0xff), Theme.BadgeStyles.ToastHeight / 2)
                    {
                        IsTouchable = false,
                    }
                ) // over words and numbers
                .With(RoundIcon("clock", Theme.PrimaryGradient), noticeText)
                .At(0, Screen.Height / 2f - Top)
        );
        Object.Active = false;
    }
}
