using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class InspectionNotice
{
    /// <summary>Drawn above everything else, including toasts and the loading indicator.</summary>
    const int Depth = 9500;
    const float Top = 28;

    readonly Label noticeText = new() { Color = SKColors.White, MaxWidth = Theme.BadgeStyles.ToastMaxWidth };
    AlphaTween fade = null!;

    protected override void Build()
    {
        const float paddingY = (Theme.BadgeStyles.ToastHeight - Theme.BadgeStyles.RoundIconSize) / 2;
        Object.Add<Panel>().Depth = Depth;
        fade = Object.Add<AlphaTween>();
        fade.UsesUnscaledTime = true;
        fade.Value = 0;
        Object.With(
            new Row { Gap = Theme.BadgeStyles.ToastGap, Pivot = Pivot.Top }
                .Padded(Theme.BadgeStyles.ToastPaddingLeft, paddingY, Theme.BadgeStyles.ToastPaddingRight, paddingY)
                // Opaque, because the notice may cover other texts.
                .WithBackground(
                    new(0, 0, Theme.BadgeStyles.ToastColor.WithAlpha(0xff), Theme.BadgeStyles.ToastHeight / 2)
                    {
                        IsTouchable = false,
                    }
                )
                .With(RoundIcon("clock", Theme.PrimaryGradient), noticeText)
                .At(0, Screen.Height / 2f - Top)
        );
        Object.Active = false;
    }
}
