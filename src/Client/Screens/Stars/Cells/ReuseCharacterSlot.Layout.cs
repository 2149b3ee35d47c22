using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ReuseCharacterSlot
{
    const float DashWidth = 6, DashLength = 18, FigureSize = 150, Sign = 64;

    static readonly SKPath dashes = DashesAround(Theme.Lists.StarWidth - DashWidth, Theme.Lists.StarHeight - DashWidth, Theme.Lists.StarRadius);

    readonly Widget touched;
    readonly StarCard card = new();
    readonly Shape remove = new(Theme.Lists.StarWidth, Theme.Lists.StarHeight, Theme.White(0x80), Theme.Lists.StarRadius),
        place = new(Theme.Lists.StarWidth, Theme.Lists.StarHeight, Theme.Box, Theme.Lists.StarRadius);
    readonly Image figure = new Image().Sized(FigureSize, FigureSize);

    public ReuseCharacterSlot()
    {
        touched = Object.Add<Widget>().Sized(Theme.Lists.StarWidth, Theme.Lists.StarHeight);
        Object.With(
            card,
            remove.With(
                new Shape { Path = dashes, Fill = Theme.Controls.CheckLine },
                Column(Theme.ListGap, new Icon("close", Sign, Theme.SoftInk), Text("CARD_REMOVE".UiLocalize(), Theme.Text.Small, Theme.SoftInk))),
            place.With(figure));

        var trigger = Object.Add<Trigger>();
        trigger.Clicked.Add(() => (GetData()?.BlackOut == true ? (Action)OnBlackOutClick : OnClick)());
        trigger.LongPressed.Add(OnLongPress);
    }

    static SKPath DashesAround(float width, float height, float radius)
    {
        using var box = new SKPathBuilder();
        box.AddRoundRect(new SKRoundRect(SKRect.Create(-width / 2, -height / 2, width, height), radius));
        using var edge = box.Detach();
        using var dash = SKPathEffect.CreateDash([DashLength, DashLength], 0);
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = DashWidth, StrokeCap = SKStrokeCap.Round, PathEffect = dash };
        return pen.GetFillPath(edge)!;
    }
}
