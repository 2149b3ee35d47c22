using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The lists of the star room: who stands in them, in which order, and who can be ticked.</summary>
public sealed class StarListTests : IDisposable
{
    readonly StarRoomGame room = new();

    public void Dispose() => room.Dispose();

    static string Names(IEnumerable<ReuseCharacterSlotData> rows) =>
        string.Join(
            ' ',
            rows.Select(static row => row.CharacterData!.CharacterBase!.Name).Distinct().Order(StringComparer.Ordinal)
        );

    /// <summary>Whoever the mode can do nothing for lies in the shade.</summary>
    [Theory]
    [InlineData(StarRoomMode.Training, "Cosmo Dahlia Ivy Kit Mira Noa Pearl Rue Suni Wren")]
    [InlineData(StarRoomMode.StatUp, "Cosmo Dahlia Ivy Kit Mira Noa Suni Wren")]
    [InlineData(StarRoomMode.SuperStatUp, "Suni")]
    [InlineData(StarRoomMode.ClassUp, "Dahlia")]
    [InlineData(StarRoomMode.Awaken, "Cosmo Dahlia Ivy Kit Mira Noa Pearl Rue Suni Wren")]
    [InlineData(StarRoomMode.Schedule, "Cosmo Dahlia Ivy Kit Mira Noa Pearl Rue Suni Wren")]
    [InlineData(StarRoomMode.Costume, "Cosmo Dahlia Fern Ivy Kit Mira Noa Pearl Poppy Rue Suni Wren")]
    public void A_list_shows_who_can(StarRoomMode mode, string names) =>
        Assert.Equal(names, Names(StarRoomGame.Rows(room.List(mode)).Where(static row => !row.BlackOut)));

    /// <summary>The toast says the first reason.</summary>
    [Fact]
    public void Whoever_is_needed_stays()
    {
        var page = room.List(StarRoomMode.List);
        string Tick(ReuseCharacterSlotData row)
        {
            page.ToggleCheckData(row);
            room.Game.Pass(0.2);
            return row.Check ? "" : Toasts().Last();
        }
        var kit = StarRoomGame.Rows(page).Find(static row => row.CharacterData!.CharacterBase!.Name == "Kit")!;
        var main = StarRoomGame.Rows(page).Find(static row => row.Represent)!;
        Assert.StartsWith("This is your main star", Tick(main));
        Assert.Equal("", Tick(kit));

        // She is ticked, and the player locks her on her own page.
        bool isLocked = false;
        new WebRequest2().setCharacterLocking(kit.InvenId).Request(_ => isLocked = true);
        room.Game.Await(() => isLocked);
        page.ToggleCheckData(kit); // can always be taken back
        Assert.False(kit.Check);
        Assert.StartsWith("This star is kept safe", Tick(kit));
        Assert.Empty(page.CheckedList);

        static IEnumerable<string> Toasts() =>
            SceneObject
                .Root.AllBelow<Label>()
                .Select(static label => label.Text)
                .Where(static text => text.StartsWith("This ", StringComparison.Ordinal));
    }

    /// <summary>Ten may help at once; one of them can still change her mind.</summary>
    [Fact]
    public void Only_so_many_can_help()
    {
        var page = room.Choose<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Mira);
        Assert.DoesNotContain(
            StarRoomGame.Rows(page),
            static row => row.InvenId == StarRoomGame.Star(StarRoomGame.Mira).UserCharacter.CharacterInvenId
        );
        StarRoomGame.Tick(page, StarRoomGame.Pep, 12);
        Assert.Equal(10, page.CheckedList.Count);
        var first = page.CheckedList[0];
        page.ToggleCheckData(first);
        StarRoomGame.Tick(page, StarRoomGame.Pep);
        Assert.Equal((10, true), (page.CheckedList.Count, first.Check));
    }

    [Fact]
    public void Who_goes_out_of_sight_is_no_longer_ticked()
    {
        var page = room.List(StarRoomMode.List);
        StarRoomGame.Tick(page, StarRoomGame.Noa);
        StarRoomGame.Tick(page, StarRoomGame.Mira);
        page.Object.AllBelow<FilterChip>().First(static chip => chip.Text == "Dance").Object.Get<Trigger>()!.Click();
        Assert.Equal("Mira", Names(page.CheckedList));
        Assert.DoesNotContain("Noa", Names(StarRoomGame.Rows(page)));
    }

    /// <summary>What is shown before is what the server gives, to the last point.</summary>
    [Theory]
    [InlineData(1), InlineData(3), InlineData(7)]
    public void She_gets_where_the_page_says(int helpers)
    {
        var page = room.Choose<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Mira);
        StarRoomGame.Tick(page, StarRoomGame.Pep, 8);
        foreach (var row in page.CheckedList.Skip(helpers).ToArray())
            page.ToggleCheckData(row); // too many
        var star = StarRoomGame.Star(StarRoomGame.Mira);
        int expected = page
            .Object.Below<GrowthCard>()!
            .Object.AllBelow<Label>()
            .Select(static label => int.TryParse(label.Text, out int level) ? level : 0)
            .Where(static level => level > 0)
            .ElementAt(1);
        page.Object.AllBelow<VL2ButtonDirection>().Last(static button => button.Text == "Practise").OnClickTrigger();
        room.Settle();
        Assert.Equal(expected, star.GetLevel());
        room.Learn();
        Assert.Equal(expected, StarRoomGame.Star(StarRoomGame.Mira).GetLevel());
    }

    /// <summary>A tick asks nobody and keeps the list; the list of a full room comes within a frame.</summary>
    [Fact]
    public void Five_hundred_stars_are_quick()
    {
        StarRoomGame.Player.CharacterManager.SetCharacterList([
            .. Enumerable
                .Range(1, 500)
                .Select(static number => new UserCharacter
                {
                    CharacterInvenId = number,
                    CharacterId = (int[])[1, 2, 5, 103, 107, 901, 904] is var ids ? ids[number % ids.Length] : 0,
                    Grade = 1 + number % 5,
                    Level = 1 + number % 10,
                    CostumeId = 1,
                }),
        ]);
        var page = room.List(StarRoomMode.Training);
        Assert.Equal(500, StarRoomGame.Rows(page).Count);
        page.RefreshList(); // everything is compiled from here on
        var best = TimeSpan.MaxValue;
        for (int i = 0; i < 20; i++)
        {
            var watch = System.Diagnostics.Stopwatch.StartNew();
            page.RefreshList();
            if (watch.Elapsed < best)
                best = watch.Elapsed;
        }
        Assert.True(best.TotalSeconds < 1 / 60.0, $"{best.TotalMilliseconds:0.0} ms");

        room.Line.Reset();
        var list = page.Object.Below<UIReuseGrid>()!.m_listData;
        page.ToggleCheckData(StarRoomGame.Rows(page)[3]);
        room.Game.Pass(0.2);
        Assert.Same(list, page.Object.Below<UIReuseGrid>()!.m_listData);
        Assert.Empty(room.Line.Asked);
    }
}
