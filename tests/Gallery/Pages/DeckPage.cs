using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Cards of a deck: one for each type of notes, with a leader, one whose skill the stage disables, and an empty card.
/// Two small ones are as beside another deck.
/// </summary>
sealed class DeckPage : Page
{
    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build()
    {
        (PropertyType Notes, CharacterData? Star, int Bonus)[] slots =
        [
            (PropertyType.Tap, game.CreateStar(1, 6, 60, awakened: true), 120),
            (PropertyType.Long, game.CreateStar(2, 5, 45), 0),
            (PropertyType.Slide, game.CreateStar(220, 4, 36), 0),
            (PropertyType.Flick, null, 0),
        ];
        var row = Row(Theme.Gap);
        foreach (bool small in (bool[])[false, true])
        foreach (var (notes, star, bonus) in small ? slots[..2] : slots)
        {
            var card = new DeckCard(notes, small)
            {
                IsLeader = notes is PropertyType.Tap or PropertyType.Slide,
                IsLeaderSkillDisabled = notes == PropertyType.Slide,
            };
            card.Show(star, bonus);
            row.With(card);
        }
        Object.With(row);
    }

    protected override void Destroyed() => game.Dispose();
}
