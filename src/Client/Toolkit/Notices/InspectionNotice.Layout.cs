using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class InspectionNotice
{
    /// <summary>Over everything else: it concerns whoever plays, waits or reads.</summary>
    const int Depth = 9500;
    const float Top = 28;

    readonly Label noticeText = new() { Color = SKColors.White, MaxWidth = Theme.Marks.ToastMaxWidth };
    AlphaTween fade = null!;

    protected override void Build()
    {
        const float ends = (Theme.Marks.ToastHeight - Theme.Marks.Dot) / 2;
        Object.Add<Panel>().Depth = Depth;
        fade = Object.Add<AlphaTween>();
        (fade.Unscaled, fade.Value) = (true, 0);
        Object.With(
            new Row { Gap = Theme.Marks.ToastGap, Pivot = Pivot.Top }
                .Padded(Theme.Marks.ToastPaddingLeft, ends, Theme.Marks.ToastPaddingRight, ends)
                .On(new(0, 0, Theme.Marks.Toast.WithAlpha(0xff), Theme.Marks.ToastHeight / 2) { Touchable = false }) // over words and numbers
                .With(Dot("clock", Theme.Go), noticeText)
                .At(0, Screen.Height / 2f - Top)
        );
        Object.Active = false;
    }
}
