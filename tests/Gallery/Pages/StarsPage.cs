using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>A list of stars in all their states.</summary>
sealed class StarsPage : Page
{
    readonly SampleWorld world = new();

    protected internal override double Seconds => 2;

    protected override void Build()
    {
        var grid = Grid(6, 22);
        (int Id, int Grade, int Level, bool Awakened, StarState State, bool IsNew, string Away)[] stars =
        [
            (1, 6, 80, true, StarState.Main, false, ""), (3, 6, 72, true, StarState.Plain, true, ""), (135, 5, 70, false, StarState.Picked, false, ""),
            (2, 5, 58, false, StarState.Locked, false, ""), (107, 5, 44, false, StarState.InDeck, false, ""), (220, 5, 41, false, StarState.Plain, false, ""),
            (5, 4, 40, false, StarState.InDeck, false, ""), (352, 4, 36, false, StarState.Locked, false, ""), (103, 4, 35, false, StarState.Plain, false, ""),
            (70, 4, 28, false, StarState.Plain, false, ""), (146, 3, 50, false, StarState.Plain, false, ""), (4, 3, 22, false, StarState.Plain, false, ""),
            (1, 3, 20, false, StarState.Plain, false, ""), (135, 3, 18, false, StarState.Plain, false, "02:14:08"), (220, 2, 12, false, StarState.Plain, false, ""),
            (902, 1, 1, false, StarState.Plain, false, ""), (905, 1, 1, false, StarState.Plain, true, ""), (0, 1, 1, false, StarState.Plain, false, ""),
        ];
        foreach (var (id, grade, level, awakened, state, isNew, away) in stars)
        {
            var card = new StarCard { State = state, IsNew = isNew, Away = away };
            card.Show(world.Star(id, grade, level, awakened));
            grid.With(card);
        }
        Object.With(new Shape(1300, 860, new SKColor(0xfff4f1fd), Theme.Cards.LargeRadius).With(grid));
    }

    protected override void Frame() => GiveLoadsTime();
    protected override void Destroyed() => world.Dispose();
}
