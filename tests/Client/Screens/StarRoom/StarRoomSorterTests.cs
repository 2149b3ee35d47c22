/*
 * Checks how StarRoomSorter ranks stars that could be used up, for three kinds of improvement. One
 * test fills the character list of a PlayerFixture, wraps each star in a row, sorts the rows in
 * place and compares the joined names with a literal. No server takes part.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The order of the helpers, the stars that are used up to improve another one.</summary>
public sealed class StarRoomSorterTests : IDisposable
{
    readonly PlayerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// Grade and level decide only among free stars: Cosmo has grade 3, and Noa at level 10
    /// precedes Mira at level 12. Ivy and Wren have a lower grade than Mira but come last, because
    /// one is locked and the other is the main star.
    /// </summary>
    [Theory]
    [InlineData(SortingType.StarTraining, "Pep Cosmo Noa Mira Ivy(locked) Wren(main)")]
    [InlineData(SortingType.StarStatUp, "Plum Cosmo Noa Mira Ivy(locked) Wren(main)")]
    [InlineData(SortingType.StarClassUp, "Crest Cosmo Noa Mira Ivy(locked) Wren(main)")]
    public void The_least_valuable_helpers_come_first(SortingType order, string expected)
    {
        // Wren, Ivy, Mira, Noa, Cosmo and a helper.
        (int Id, int Grade, int Level, string Mark)[] stars =
        [
            (107, 4, 1, "(main)"),
            (220, 4, 1, "(locked)"),
            (1, 5, 12, ""),
            (2, 5, 10, ""),
            (103, 3, 1, ""),
            order switch
            {
                SortingType.StarTraining => (901, 1, 1, ""),
                SortingType.StarStatUp => (904, 1, 1, ""),
                _ => (907, 3, 1, ""),
            },
        ];
        var player = fixture.Player;
        // Inventory IDs equal character IDs here, so the mark of a sorted row can be looked up by
        // its InvenId.
        player.CharacterManager.SetCharacterList([
            .. stars.Select(static star => new UserCharacter
            {
                CharacterInvenId = star.Id,
                CharacterId = star.Id,
                Grade = star.Grade,
                Level = star.Level,
                CostumeId = 1,
                IsLocked = star.Mark == "(locked)",
            }),
        ]);
        player.User.SetRepresentativeCharacterInvenId(107);
        var rows = stars
            .Select(star => new ReuseCharacterSlotData
            {
                UserStatusMapper = player.User,
                CharacterData = player.CharacterManager.GetCharacterDataByInvenId(star.Id),
            })
            .ToList();
        // Mira is the star to improve.
        new StarRoomSorter(rows[2].CharacterData)
            .FindOrder(order)!
            .Sort(rows);
        var names = rows.Select(row =>
            row.CharacterData!.CharacterBase!.Name + stars.First(star => star.Id == row.InvenId).Mark
        );
        Assert.Equal(expected, string.Join(' ', names));
    }
}
