using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ReuseCharacterSlot
{
    const float FigureSize = 150;
    const float Sign = 64;

    static readonly SKPath dashes = Dashes.Around(
        Theme.Lists.StarWidth,
        Theme.Lists.StarHeight,
        Theme.Lists.StarRadius
    );

    /// <summary>Of somebody whom the player has never met there is only this.</summary>
    static readonly SKColor Outline = SKColors.Black.WithAlpha(0x30);

    readonly Widget touched;
    readonly StarCard card = new();
    readonly Shape remove = new(
        Theme.Lists.StarWidth,
        Theme.Lists.StarHeight,
        Theme.White(0x80),
        Theme.Lists.StarRadius
    );
    readonly Shape place = new(Theme.Lists.StarWidth, Theme.Lists.StarHeight, Theme.Box, Theme.Lists.StarRadius);
    readonly Image figure = new Image().Sized(FigureSize, FigureSize);

    public ReuseCharacterSlot()
    {
        touched = Object.Add<Widget>().Sized(Theme.Lists.StarWidth, Theme.Lists.StarHeight);
        Object.With(
            card,
            remove.With(
                new Shape { Path = dashes, Fill = Theme.Controls.CheckLine },
                Column(
                    Theme.ListGap,
                    new Icon("close", Sign, Theme.SoftInk),
                    Text("CARD_REMOVE".UiLocalize(), Theme.Text.Small, Theme.SoftInk)
                )
            ),
            place.With(figure)
        );

        var trigger = Object.Add<Trigger>();
        trigger.Clicked.Add(() => (GetData()?.BlackOut == true ? (Action)OnBlackOutClick : OnClick)());
        trigger.LongPressed.Add(OnLongPress);
    }
}
