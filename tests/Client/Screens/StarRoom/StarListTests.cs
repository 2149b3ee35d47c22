/*
 * Opens the lists of the star room and checks which stars they contain, dim, mark as ready or
 * allow to be checked. Most tests read the row data through StarRoomGame.GetSlotData and reduce it
 * to names with JoinNames, while some read the labels that the player sees. Stars are checked
 * through ToggleCheckData or the helper Check, and CheckedList and the Check flag of the rows tell
 * what was accepted. Changes to the player's stars are made before a list is opened, except where
 * a test is about a change to an open list.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The star lists of the star room: which stars they contain, and which of them can be checked.</summary>
public sealed class StarListTests : IDisposable
{
    readonly StarRoomGame room = new();

    public void Dispose() => room.Dispose();

    /// <summary>
    /// Names each star once and sorts by character code, so the result depends neither on the order
    /// of the rows nor on the number of copies. Each row needs its character data.
    /// </summary>
    static string JoinNames(IEnumerable<ReuseCharacterSlotData> rows) =>
        string.Join(
            ' ',
            rows.Select(static row => row.CharacterData!.CharacterBase!.Name).Distinct().Order(StringComparer.Ordinal)
        );

    /// <summary>Stars on which the activity has no effect are dimmed.</summary>
    [Theory]
    [InlineData(StarRoomMode.Training, "Cosmo Dahlia Ivy Kit Mira Noa Pearl Rue Suni Wren")]
    [InlineData(StarRoomMode.StatUp, "Cosmo Dahlia Ivy Kit Mira Noa Suni Wren")]
    [InlineData(StarRoomMode.SuperStatUp, "Suni")]
    [InlineData(StarRoomMode.ClassUp, "Dahlia")]
    [InlineData(StarRoomMode.Awaken, "Cosmo Dahlia Ivy Kit Mira Noa Pearl Rue Suni Wren")]
    [InlineData(StarRoomMode.Schedule, "Cosmo Dahlia Ivy Kit Mira Noa Pearl Rue Suni Wren")]
    [InlineData(StarRoomMode.Costume, "Cosmo Dahlia Fern Ivy Kit Mira Noa Pearl Poppy Rue Suni Wren")]
    public void Stars_that_a_mode_cannot_improve_are_dimmed(StarRoomMode mode, string names) =>
        Assert.Equal(
            names,
            JoinNames(StarRoomGame.GetSlotData(room.OpenList(mode)).Where(static row => !row.BlackOut))
        );

    /// <summary>The star room loads the deck, because no deck screen was opened yet.</summary>
    [Fact]
    public void Stars_of_the_deck_are_marked() =>
        Assert.Equal(
            "Cosmo Dahlia Kit Suni",
            JoinNames(
                StarRoomGame
                    .GetSlotData(room.OpenList(StarRoomMode.List))
                    .Where(static row => row.UsedStatType != StatType.MaxStatType)
            )
        );

    /// <summary>The player has enough stones for singers only. Mira is taking lessons.</summary>
    [Fact]
    public void Stars_that_can_be_awakened_now_are_marked_as_ready()
    {
        // Covers each copy of Mira. If one copy were still free, her name would appear among the
        // ready stars, because copies share a name.
        var copiesOfMira = StarRoomGame
            .Player.CharacterManager.GetCharacterList()
            .Select(static star => (UserCharacter)star.UserCharacter)
            .Where(static star => star.CharacterId == StarRoomGame.Mira);
        foreach (var mira in copiesOfMira)
            mira.StaffTrainingEndDate = "20270101000000";
        // The list is opened only now, so its cards are built with the changed lessons.
        var cards = room.OpenList(StarRoomMode.Awaken).Object.FindAllInChildren<ReuseCharacterSlot>();
        Assert.Equal("Cosmo Dahlia Ivy", JoinNames(cards.Where(IsReady).Select(static card => card.GetData()!)));

        // Looks at the labels of the card and not at the row data, so this covers what the player
        // sees.
        static bool IsReady(ReuseCharacterSlot card) =>
            card.Object.FindAllInChildren<Label>().Any(static label => label.Text == "READY");
    }

    /// <summary>
    /// Kit starts unlocked and is not the main star, so checking works once. After the lock the
    /// same row must be refused, with a different toast than the main star gets.
    /// </summary>
    [Fact]
    public void Locked_stars_and_the_main_star_cannot_be_checked()
    {
        var page = room.OpenList(StarRoomMode.List);
        var kit = StarRoomGame.GetSlotData(page).Find(static row => row.CharacterData!.CharacterBase!.Name == "Kit")!;
        var main = StarRoomGame.GetSlotData(page).Find(static row => row.Represent)!;
        Assert.StartsWith("This is your main star", ToggleStar(main));
        Assert.Equal("", ToggleStar(kit));

        // The player locks a checked star.
        bool isLocked = false;
        // The lock goes through a request as in the game, and the test waits for the reply. The
        // page stays open meanwhile, with Kit still checked.
        new WebRequest2().setCharacterLocking(kit.InvenId).Request(_ => isLocked = true);
        room.Game.Await(() => isLocked);
        page.ToggleCheckData(kit); // Unchecking is always possible.
        Assert.False(kit.Check);
        Assert.StartsWith("This star is kept safe", ToggleStar(kit));
        Assert.Empty(page.CheckedList);

        // Returns the text of the toast if the star can't be checked.
        string ToggleStar(ReuseCharacterSlotData row)
        {
            page.ToggleCheckData(row);
            room.Game.Advance(0.2);
            // An earlier toast may still be visible, so the last one found is taken. If the row is
            // checked, toasts are not looked at.
            return row.Check ? "" : GetToasts().Last();
        }

        // Toasts are recognised only by their first word, which both expected texts share.
        static IEnumerable<string> GetToasts() =>
            SceneObject
                .Root.FindAllInChildren<Label>()
                .Select(static label => label.Text)
                .Where(static text => text.StartsWith("This ", StringComparison.Ordinal));
    }

    /// <summary>After the player has unchecked one of the helpers, they can check another one.</summary>
    [Fact]
    public void At_most_ten_helpers_can_be_checked()
    {
        var page = room.OpenPage<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Mira);
        int starId = StarRoomGame.GetStar(StarRoomGame.Mira).UserCharacter.CharacterInvenId;
        // The star that practises must not be offered as her own helper.
        Assert.DoesNotContain(StarRoomGame.GetSlotData(page), row => row.InvenId == starId);
        // Asks for 12 helpers, of which the page accepts 10.
        StarRoomGame.Check(page, StarRoomGame.Pep, 12);
        Assert.Equal(10, page.CheckedList.Count);
        var first = page.CheckedList[0];
        page.ToggleCheckData(first);
        // One place is free now. The helper picks the row that was just unchecked, which is why
        // the first row ends up checked again and the count returns to 10.
        StarRoomGame.Check(page, StarRoomGame.Pep);
        Assert.Equal(10, page.CheckedList.Count);
        Assert.True(first.Check);
    }

    [Fact]
    public void Stars_that_a_filter_hides_are_unchecked()
    {
        var page = room.OpenList(StarRoomMode.List);
        StarRoomGame.Check(page, StarRoomGame.Noa);
        StarRoomGame.Check(page, StarRoomGame.Mira);
        // Of the two checked stars only Mira passes this filter. Noa leaves the list and must also
        // leave the selection, otherwise the player would use up a star that they can't see.
        page.Object.FindAllInChildren<FilterChip>()
            .First(static chip => chip.Text == "Dance")
            .Object.Get<Trigger>()!
            .Click();
        Assert.Equal("Mira", JoinNames(page.CheckedList));
        Assert.DoesNotContain("Noa", JoinNames(StarRoomGame.GetSlotData(page)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(7)]
    public void A_star_reaches_the_level_that_the_page_predicts(int helpers)
    {
        var page = room.OpenPage<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Mira);
        // Checks more helpers than needed and removes the rest, so the prediction must also go
        // down again. With 3 helpers, 5 of the 8 are unchecked.
        StarRoomGame.Check(page, StarRoomGame.Pep, 8);
        // The copy is needed because unchecking a row changes the list that is being read.
        foreach (var row in page.CheckedList.Skip(helpers).ToArray())
            page.ToggleCheckData(row);
        // Keeps the object from before the practice. The first comparison below needs it to be
        // updated in place.
        var star = StarRoomGame.GetStar(StarRoomGame.Mira);

        // The card shows the current level first, and then the new one.
        var card = page.Object.FindInChildren<GrowthCard>()!;
        // Texts that are no number become 0 and are dropped. What remains starts with the current
        // level, so index 1 is the predicted one.
        int expected = card
            .Object.FindAllInChildren<Label>()
            .Select(static label => int.TryParse(label.Text, out int level) ? level : 0)
            .Where(static level => level > 0)
            .ElementAt(1);
        page.Object.FindAllInChildren<VL2ButtonDirection>()
            .Last(static button => button.Text == "Practise")
            .OnClickTrigger();
        room.Settle();
        Assert.Equal(expected, star.GetLevel());
        // Loads the data again and fetches the star anew, so the level must also be what the
        // server side holds and not only what the open page changed.
        room.ReloadData();
        Assert.Equal(expected, StarRoomGame.GetStar(StarRoomGame.Mira).GetLevel());
    }

    /// <summary>Checking a star neither sends a request nor creates the list again.</summary>
    [Fact]
    public void A_list_of_500_stars_is_updated_within_one_frame()
    {
        // The remainder spreads the 500 stars over these seven characters. Star 3, for example,
        // gets character 103, grade 4 and level 4. Grades run from 1 to 5 and levels from 1 to 10.
        int[] starIds = [1, 2, 5, 103, 107, 901, 904];
        StarRoomGame.Player.CharacterManager.SetCharacterList([
            .. Enumerable
                .Range(1, 500)
                .Select(number => new UserCharacter
                {
                    CharacterInvenId = number,
                    CharacterId = starIds[number % starIds.Length],
                    Grade = 1 + number % 5,
                    Level = 1 + number % 10,
                    CostumeId = 1,
                }),
        ]);
        var page = room.OpenList(StarRoomMode.Training);
        Assert.Equal(500, StarRoomGame.GetSlotData(page).Count);
        page.RefreshList(); // Compiles the code before the measurement.
        // The limit is one frame at 60 frames per second, about 16.7 ms of processor time.
        Assert.InRange(ProcessorTime.Measure(page.RefreshList).TotalSeconds, 0, 1 / 60.0);

        // Forgets the requests that opening the list has sent, so that only those caused by the
        // check would be found.
        room.Connection.Reset();
        var list = page.Object.FindInChildren<UIReuseGrid>()!.m_listData;
        page.ToggleCheckData(StarRoomGame.GetSlotData(page)[3]);
        room.Game.Advance(0.2);
        // Compares the instance and not the content: a new list with equal rows would fail.
        Assert.Same(list, page.Object.FindInChildren<UIReuseGrid>()!.m_listData);
        Assert.Empty(room.Connection.SentCommands);
    }
}
