/*
 * Shows a grid of star cards that the player sorts with a drop-down list and a button that
 * reverses the direction. Build creates the comparisons, then a star and a card for each sample,
 * and keeps both together as an Entry in stars. Sort reorders that list and passes the new
 * positions on to the cards. The current criterion is in order and the direction in sorter.order,
 * so ReverseOrder changes the direction and sorts by the same criterion again.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora.Gallery;

/// <summary>
/// Cards of stars in all their states. The player can sort them by several criteria, in both directions.
/// </summary>
sealed class StarsPage : Page
{
    readonly SampleGame game = new();
    readonly Grid grid = Grid(8, 22);
    readonly List<Entry> stars = [];
    /// <summary>
    /// Most keys come from the star, but the last three come from her card. Its State and Overlay
    /// must therefore be set before sorting.
    /// </summary>
    readonly SortCharacterData<Entry> sorter = new()
    {
        GetGrade = static entry => entry.Star.UserCharacter.Grade,
        GetLevel = static entry => entry.Star.GetLevel(),
        GetElement = static entry => (int)entry.Star.GetElement(),
        GetCharacterId = static entry => entry.Star.UserCharacter.CharacterId,
        GetInvenId = static entry => entry.Star.UserCharacter.CharacterInvenId,
        GetProperty = static entry => (int)entry.Star.CharacterBase!.Property,
        GetBlackOut = static entry => entry.Card.Overlay != CardOverlay.None,
        GetLocked = static entry => entry.Card.State == StarState.Locked,
        GetRepresent = static entry => entry.Card.State == StarState.Main,
    };
    /// <summary>
    /// The criterion used last. Build sets it to the first choice, so the direction can be reversed
    /// before the player has chosen anything.
    /// </summary>
    ComparisonList<Entry> order = null!;

    sealed record Entry(StarCard Card, CharacterData Star);

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build()
    {
        (string Name, ComparisonList<Entry> Order)[] orders =
        [
            ("Grade", sorter.CreateComparisonOrderByCharacterDataGrade()),
            ("Level", sorter.CreateComparisonOrderByCharacterDataLevel()),
            ("Color", sorter.CreateComparisonOrderByCharacterDataElement()),
            ("Notes", sorter.CreateComparisonOrderByCharacterDataProperty()),
            ("Newest", sorter.CreateComparisonOrderByCharacterDataInvenId()),
            ("To use up", sorter.CreateComparisonOrderByCombination()),
        ];
        // Nothing is sorted yet. The sample below is already written in descending order of grade
        // and level, which fits the first choice.
        order = orders[0].Order;
        var choice = DropDownList(300, [.. orders.Select(static entry => entry.Name)]);
        // The names in the list and the entries of orders share their indexes, so the chosen index
        // leads straight to the comparison.
        choice.Changed.Add(() => Sort(orders[choice.Index].Order));

        (int Id, int Grade, int Level, StarState State, int Away)[] sample =
        [
            (1, 6, 60, StarState.Main, 0),
            (3, 6, 52, StarState.Normal, 0),
            (135, 5, 50, StarState.Selected, 0),
            (2, 5, 48, StarState.Locked, 0),
            (107, 5, 44, StarState.InDeck, 0),
            (220, 5, 41, StarState.Normal, 0),
            (5, 4, 40, StarState.InDeck, 0),
            (352, 4, 36, StarState.Locked, 0),
            (103, 4, 35, StarState.Normal, 0),
            (70, 4, 28, StarState.Normal, 0),
            (146, 3, 30, StarState.Normal, 0),
            (4, 3, 22, StarState.Normal, 0),
            (1, 3, 20, StarState.Normal, 0),
            (135, 3, 18, StarState.Normal, 8048),
            (220, 2, 12, StarState.Normal, 0),
            (2, 2, 9, StarState.Normal, 2331),
            (3, 2, 4, StarState.Normal, 0),
            (5, 1, 1, StarState.Normal, 0),
            (902, 1, 1, StarState.Normal, 0),
            (905, 1, 1, StarState.Normal, 0),
            (107, 1, 1, StarState.Normal, 0),
            (352, 1, 1, StarState.Normal, 0),
            (103, 1, 1, StarState.Normal, 0),
            (70, 1, 1, StarState.Normal, 0),
        ];
        foreach (var (id, grade, level, state, away) in sample)
        {
            // The count before adding gives inventory IDs from 1 to 24 in the order of the sample.
            // They stay unique where character IDs repeat: ID 1 appears as the 1st and the 13th
            // star. Stars of grade 6 are the awakened ones.
            var star = game.CreateStar(id, grade, level, awakened: grade == 6, invenId: stars.Count + 1);
            bool isNew = stars.Count == 1; // Only the second card shows the badge.
            var card = new StarCard { State = state, IsNew = isNew };
            card.Show(star);
            // Zero means that the star is here. Otherwise the overlay dims her card and also makes
            // the sorter treat her as blacked out.
            if (away > 0)
            {
                card.Overlay = CardOverlay.Away;
                card.ShowRemainingTime(away, 0.3f);
            }
            stars.Add(new(card, star));
            grid.With(card);
        }
        Object.With(
            new Shape(1760, 990, new SKColor(0xfff4f1fd), Theme.Cards.LargeRadius).With(
                Row(Theme.ListGap, choice, RoundButton("down").OnClick(ReverseOrder)).At(0, 410),
                grid.At(0, -60)
            )
        );
    }

    protected override void Destroyed() => game.Dispose();

    /// <summary>The selected star has an outline, and the star who is away is dimmed.</summary>
    protected internal override void Check(Pixels pixels)
    {
        // The selected star is third in the sample, so her card is in the third of eight columns,
        // centered at -303. Half a card and 4 more to the left is her outline. The star who is
        // away is 14th, in the sixth column of the second row, at 303. Changes to the sample or
        // the grid move both points.
        Assert.Equal(Theme.Pink, pixels[-303 - Theme.Lists.StarWidth / 2 - 4, 198]);
        Assert.True(pixels[303, -140].Red < 150, "The star who is away isn't dimmed.");
    }

    void ReverseOrder()
    {
        // The comparisons were created in Build and aren't created again, so reversing relies on
        // them reading sorter.order when they run.
        sorter.order = sorter.order == SortOrder.OrderType.DESC ? SortOrder.OrderType.ASC : SortOrder.OrderType.DESC;
        Sort(order);
    }

    void Sort(ComparisonList<Entry> by)
    {
        order = by;
        order.Sort(stars);
        // The list and the grid keep separate orders. Without this loop, the entries would be
        // sorted but the cards would stay where they are.
        for (int i = 0; i < stars.Count; i++)
            stars[i].Card.Object.Index = i;
    }
}
