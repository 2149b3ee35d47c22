/*
 * Checks the sort orders of the lists against a simple model, and a few edge cases of the sorters
 * and of ActiveStateFollower. The table orders links each comparison list with a short text of its
 * keys. The main test sorts random rows with the list, sorts them again with LINQ by that text and
 * expects the same sequence in every direction. The sorters are static and shared between entries,
 * and their order property is changed during the test.
 */
using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>All sort orders that the lists offer, in both directions.</summary>
public sealed class SorterTests
{
    /// <summary>
    /// A row with a random value for every key. There are only three values, so that many rows differ only in the last
    /// keys of an order.
    /// </summary>
    sealed class Row(Random random)
    {
        readonly Dictionary<string, int> values = [];

        /// <summary>
        /// A value is drawn when its key is first read and then kept, so that sorter and model see
        /// the same number, 0, 1 or 2, however often they ask.
        /// </summary>
        public int this[string key] => values.TryGetValue(key, out int value) ? value : values[key] = random.Next(3);

        /// <summary>
        /// Only the value 2 counts as true, so about a third of the rows have a given flag.
        /// </summary>
        public bool Is(string key) => this[key] > 1;

        /// <summary>
        /// The texts are in alphabetical order, so comparing the numbers gives the same result as
        /// comparing the texts. The capital in "Bolt" would break this in an ordinal comparison,
        /// which puts capitals first.
        /// </summary>
        public string GetText(string key) => ((string[])["amber", "Bolt", "comet"])[this[key]];

        public DateTime GetDate(string key) => new(2026, 1, 1 + this[key]);
    }

    /// <summary>
    /// Static fields are initialized in textual order. The table orders calls methods of these
    /// sorters, so they have to stay above it. The key names given here are the ones its texts use.
    /// </summary>
    static readonly SortDeckData<Row> stars = new()
    {
        GetGrade = static row => row["grade"],
        GetElement = static row => row["element"],
        GetCharacterId = static row => row["id"],
        GetProperty = static row => row["property"],
        GetTourPerformance = static row => row["tour"],
        GetInvenId = static row => row["copy"],
        GetLevel = static row => row["level"],
        GetStatLevel = static row => row["step"],
        GetSuperStatLevel = static row => row["super"],
        GetBlackOut = static row => row.Is("dark"),
        GetLocked = static row => row.Is("locked"),
        GetRepresent = static row => row.Is("main"),
        GetNote = static row => row["note"],
    };

    static readonly SortCostumeAllListData<Row> costumes = new()
    {
        GetHas = static row => row.Is("has"),
        GetId = static row => row["id"],
    };
    static readonly SortThemeListData<Row> themes = new()
    {
        GetExpired = static row => row.Is("over"),
        GetId = static row => row["id"],
    };

    static readonly SortFriendData<Row> friends = new()
    {
        GetIsOnline = static row => row.Is("online"),
        GetRegDate = static row => row.GetDate("since"),
        GetLastLogin = static row => row.GetDate("seen"),
        CanReceiveGift = static row => row.Is("receive"),
        CanSendGift = static row => row.Is("send"),
    };

    static readonly SortMusicShop<Row> shop = new()
    {
        GetMusicIsNew = static row => row.Is("new"),
        GetMusicIsPurchased = static row => row.Is("bought"),
        GetShopSequence = static row => row["place"],
        GetSongSequence = static row => row["song"],
    };

    static readonly SortQuest<Row> missions = new()
    {
        GetQuestComplete = static row => row.Is("done"),
        GetQuestCanReceive = static row => row.Is("gift"),
        GetQuestSequence = static row => row["place"],
    };

    /// <summary>
    /// The rate becomes 0, 0.5 or 1, which keeps the order of the whole numbers that the model
    /// compares.
    /// </summary>
    static readonly SortQuickPlay<Row> songs = new()
    {
        GetSongSequence = static row => row["song"],
        GetSongArtist = static row => row.GetText("artist"),
        GetSongName = static row => row.GetText("name"),
        GetSongMissionClearRate = static row => row["rate"] / 2f,
        GetSongHistorySeq = static row => row["history"],
        GetSongElement = static row => row["element"],
    };

    static readonly SortStaffBase<Row> staff = new()
    {
        GetUsing = static row => row.Is("busy"),
        GetGrade = static row => row["grade"],
        GetTime = static row => row["time"],
        GetStaffId = static row => row["id"],
    };

    // csharpier-ignore
    /// <summary>
    /// The keys of each order from the most to the least important. In descending order, "-" puts the largest value
    /// first and "+" the smallest. Ascending order reverses this, except for keys with "!".
    /// </summary>
    static readonly Dictionary<string, (SortOrder Sorter, ComparisonList<Row> List, string Keys)> orders = new()
    {
        ["stars to scout, grade"] = (stars, stars.CreateComparisonOrderByCharacterBaseGrade(), "-grade +element -id"),
        ["stars to scout, element"] = (stars, stars.CreateComparisonOrderByCharacterBaseElement(), "+element -grade -id"),
        ["stars"] = (stars, stars.CreateComparisonOrderByAll(), "+!dark -grade -level -super -step +element -id -copy"),
        ["stars, grade"] = (stars, stars.CreateComparisonOrderByCharacterDataGrade(), "+!dark -grade -level -super -step +element -id -copy"),
        ["stars, steps"] = (stars, stars.CreateComparisonOrderByCharacterDataStatLevel(), "+!dark -super -step -grade -level +element -id -copy"),
        ["stars, newest"] = (stars, stars.CreateComparisonOrderByCharacterDataInvenId(), "+!dark -copy -grade -level +element -id -super -step"),
        ["stars, level"] = (stars, stars.CreateComparisonOrderByCharacterDataLevel(), "+!dark -level -grade +element -id -super -step -copy"),
        ["stars, element"] = (stars, stars.CreateComparisonOrderByCharacterDataElement(), "+!dark +element -grade -level -id -super -step -copy"),
        ["stars, notes"] = (stars, stars.CreateComparisonOrderByCharacterDataProperty(), "+!dark -property -grade -level +element -id -super -step -copy"),
        ["stars, tours"] = (stars, stars.CreateComparisonOrderByCharacterDataTourPerformance(), "+!dark -tour -grade -level +element -id -super -step -copy"),
        ["material stars"] = (stars, stars.CreateComparisonOrderByCombination(), "+!dark +!locked +!main -grade -level -super -step +element -id -copy"),
        ["deck, notes"] = (stars, stars.CreateComparisonOrderByDeckDataNote(), "-note -grade +element -level -id"),
        ["deck, level"] = (stars, stars.CreateComparisonOrderByDeckDataLevel(), "-level -note -grade +element -id"),
        ["deck, element"] = (stars, stars.CreateComparisonOrderByDeckDataElement(), "+element -note -grade -level -id"),
        ["deck, health"] = (stars, stars.CreateComparisonOrderByDeckDataHp(), "-grade +element -level -id"),
        ["staff, grade"] = (staff, staff.CreateComparsionOrderByStaffBaseGrade(), "+busy -grade -time -id"),
        ["staff, time"] = (staff, staff.CreateComparsionOrderByStaffBaseTime(), "+busy -time -grade -id"),
        ["costumes"] = (costumes, costumes.CreateComparisonOrderByHas(), "-has +id"),
        ["themes"] = (themes, themes.CreateComparisonOrderByExpired(), "+over -id"),
        ["friends"] = (friends, friends.CreateComparisonMyFriendDefaultOrder(), "-receive -send -online -seen"),
        ["friends, online"] = (friends, friends.CreateComparisonOrderByIsOnline(), "-online -seen -since"),
        ["friends, newest"] = (friends, friends.CreateComparisonOrderByRegDate(), "-since"),
        ["music shop"] = (shop, shop.CreateComparisonOrderBySongSequence(), "+!bought +new +place +song"),
        ["missions"] = (missions, missions.CreateComparisonDefaultOrder(), "+!done -!gift +!place"),
        ["songs"] = (songs, songs.CreateComparisonOrderBySongSequence(), "+song"),
        ["songs, artist"] = (songs, songs.CreateComparisonOrderBySongArtist(), "-artist +song"),
        ["songs, name"] = (songs, songs.CreateComparisonOrderBySongName(), "-name +song"),
        ["songs, missions"] = (songs, songs.CreateComparisonOrderBySongMissionClearRate(), "-rate +song"),
        ["songs, recent"] = (songs, songs.CreateComparisonOrderByHistorySeq(), "+!history +song"),
        ["songs, element"] = (songs, songs.CreateComparisonOrderBySongElement(), "-element +song"),
    };

    /// <summary>
    /// These keys reach the sorters as booleans, for which 0 and 1 are the same. The model must
    /// treat them alike: a flag missing here would separate rows that the sorter considers equal. A
    /// new boolean key has to be added to this list.
    /// </summary>
    static readonly string[] flags =
    [
        "dark",
        "locked",
        "main",
        "has",
        "over",
        "online",
        "receive",
        "send",
        "new",
        "bought",
        "done",
        "gift",
        "busy",
    ];

    /// <summary>
    /// Only the names are handed to xUnit; the test looks up the sorter, the list and the keys
    /// itself.
    /// </summary>
    public static TheoryData<string> Orders => [.. orders.Keys];

    [Theory, MemberData(nameof(Orders))]
    public void Rows_are_sorted_by_the_selected_order(string name)
    {
        var (sorter, list, keys) = orders[name];
        // The fixed seed gives the same sequence of random numbers in each run, so a failure can
        // be repeated.
        var random = new Random(7);
        Row[] shuffled = [.. Enumerable.Range(0, 300).Select(_ => new Row(random))];
        foreach (var order in Enum.GetValues<SortOrder.OrderType>())
        {
            IEnumerable<Row> expected = shuffled;
            // The LINQ sorts are deferred until the comparison at the end. This works because
            // field is declared inside the loop, so each pass keeps its own key.
            foreach (var key in keys.Split(' ').Reverse()) // The last sort counts most, because sorting is stable.
            {
                string field = key.TrimStart('+', '-', '!');
                // Ascending order turns a key around unless "!" follows the sign. The sign must
                // therefore come first and the "!" second.
                bool isReversed = order == SortOrder.OrderType.ASC && key[1] != '!';
                // This reads as (key[0] == '+') != isReversed. For "-grade", descending gives
                // false != false, so the largest comes first, and ascending gives false != true,
                // so the smallest does. "+!dark" is never reversed and puts false first both ways.
                bool smallestFirst = key[0] == '+' != isReversed;
                expected = smallestFirst ? expected.OrderBy(GetValue) : expected.OrderByDescending(GetValue);

                int GetValue(Row row)
                {
                    if (!flags.Contains(field))
                        return row[field];
                    return row.Is(field) ? 1 : 0;
                }
            }
            // The list was created long before this assignment, so its comparisons have to read
            // the order while sorting, not when they are made.
            sorter.order = order;
            List<Row> sorted = [.. shuffled];
            list.Sort(sorted);
            // Rows are compared by reference, so rows with equal keys must also keep their
            // shuffled order. With "+song" alone, about 100 rows share each value; an unstable
            // sort in ComparisonList would fail here.
            Assert.Equal(expected, sorted);
        }
        // Several entries share a sorter, so it is left in descending order for the next one.
        sorter.order = SortOrder.OrderType.DESC;
    }

    [Fact]
    public void Missing_sort_keys_are_ignored()
    {
        // Only two of the keys that the order can use are set. The tens decide, 3 before 1, and
        // rows with the same tens keep their input order: 12, 15, 11 are not sorted any further,
        // although GetStatLevel would tell them apart.
        var sorter = new SortCharacterData<int> { GetStatLevel = static row => row, GetGrade = static row => row / 10 };
        List<int> rows = [12, 31, 15, 39, 11];
        sorter.CreateComparisonOrderByCombination().Sort(rows);
        Assert.Equal([31, 39, 12, 15, 11], rows);
    }

    [Fact]
    public void Names_are_sorted_alphabetically_and_invalid_numbers_come_last()
    {
        var culture = CultureInfo.CurrentCulture;
        // The comparison of names depends on the current culture, so the test uses the game's
        // culture and restores the previous one even if an assertion fails.
        CultureInfo.CurrentCulture = LanguageDefine.Culture;
        try
        {
            var names = new SortQuickPlay<string>
            {
                GetSongName = static name => name,
                order = SortOrder.OrderType.ASC,
            };
            List<string> texts = ["comet", "Bolt", "amber", null!];
            names.CreateComparisonOrderBySongName().Sort(texts);
            // A missing name comes first in ascending order and must not cause an exception.
            Assert.Equal([null!, "amber", "Bolt", "comet"], texts);
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
        // The direction is not set here; the expected result has the largest rate first and NaN
        // behind 0.
        var rates = new SortQuickPlay<float> { GetSongMissionClearRate = static rate => rate };
        List<float> numbers = [0.5f, float.NaN, 1, 0];
        rates.CreateComparisonOrderBySongMissionClearRate().Sort(numbers);
        Assert.Equal([1, 0.5f, 0, float.NaN], numbers);
    }

    [Fact]
    public void An_exception_takes_precedence_over_the_selected_order()
    {
        var info = new SortHelper.SortInfoBase { SortType = SortHelper.SortType.Level };
        var sorter = new SortHelper.SortImpt<int>();
        // Without sort information all values count as equal.
        Assert.Equal(0, sorter.ExecuteSort(1, 2));
        sorter.SetSortInfo(info);
        // Two comparisons are added for the same type. The first one sees only the tens and cannot
        // separate 24 from 21, so the expected order depends on the second.
        sorter.AddSortDictionary(SortHelper.SortType.Level, static (l, r) => SortHelper.Sort(l / 10, r / 10));
        sorter.AddSortDictionary(SortHelper.SortType.Level, SortHelper.Sort);
        sorter.AddExcSortDictionary(
            SortHelper.ExceptionSortType.SelectClass,
            static (_, l, r) => SortHelper.Sort(33, l, r)
        );
        List<int> rows = [21, 33, 48, 24];
        rows.Sort(sorter.ExecuteSort);
        Assert.Equal([48, 33, 24, 21], rows);
        // The information is changed after it was handed over, and the sorter must notice. The
        // exception pulls 33 to the front; the others stay in the order of the level, 48, 24, 21.
        info.ExceptionSortType = SortHelper.ExceptionSortType.SelectClass;
        rows.Sort(sorter.ExecuteSort);
        Assert.Equal([33, 48, 24, 21], rows);
    }

    [Theory]
    [
        InlineData(true, false, true),
        InlineData(false, false, false),
        InlineData(true, true, false),
        InlineData(false, true, true)
    ]
    public void An_object_follows_the_visibility_of_another_one(bool leaderIsActive, bool reverse, bool expected)
    {
        using var host = GameHost.CreateForTests();
        SceneObject leader = new("leader");
        SceneObject target = new("target");
        var follower = new ActiveStateFollower
        {
            refObject = leader,
            targetObject = target,
            reverse = reverse,
        };
        // The leader gets its state before the follower joins the scene, because that is when the
        // state is first copied. The target is active if exactly one of leader and reverse is
        // true: an active leader with reverse hides it.
        leader.Active = leaderIsActive;
        host.UiRoot.With(follower);
        Assert.Equal(expected, target.Active);
        leader.Active = !leaderIsActive;
        host.Step();
        Assert.Equal(expected, target.Active); // By default, the state is only copied once.
        // The leader has been switched in the meantime, so the next step must give the opposite of
        // the first result.
        follower.onUpdate = follower.IsEnabled = true;
        host.Step();
        Assert.Equal(!expected, target.Active);
    }
}
