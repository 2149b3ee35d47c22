using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>A deck: a star for each kind of notes, her leader, and an empty place.</summary>
sealed class DeckPage : Page
{
    const int Highest = 3000;

    readonly SampleWorld world = new();

    protected internal override double Seconds => 2;

    protected override void Build()
    {
        (PropertyType Notes, CharacterData? Star, int Match)[] places =
        [
            (PropertyType.Tap, world.Star(1, 6, 60, awakened: true), 10), (PropertyType.Long, world.Star(2, 5, 45), 0), (PropertyType.Slide, world.Star(220, 4, 36), 10),
            (PropertyType.Flick, world.Star(135, 5, 50), 0), (PropertyType.Tap, null, 0),
        ];
        var row = Row(Theme.Gap);
        foreach (var (notes, star, match) in places)
        {
            var card = new DeckCard(notes) { IsLeader = match > 0 && notes == PropertyType.Tap };
            card.Show(star, Highest, match);
            row.With(card);
        }
        Object.With(row);
    }

    protected override void Frame() => GiveLoadsTime();
    protected override void Destroyed() => world.Dispose();
}
