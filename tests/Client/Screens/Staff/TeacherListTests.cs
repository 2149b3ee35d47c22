/*
 * Opens the list of teachers for a day in the real game and checks who is offered, who can be
 * chosen and what happens to the plan. OpenList selects a star and a tab, Touch clicks a row, and
 * Names turns the visible rows into one string to compare. Some tests change the teachers of the
 * player directly, and the list has to be opened or its tab changed afterwards to show it. The
 * last test needs no list and measures the sorting alone.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Tests.SharedClockGame;

namespace Velmora.Tests;

/// <summary>Tests the list of teachers for a day, and the popup for selling teachers.</summary>
public sealed class TeacherListTests : IDisposable
{
    // Indexes of the tabs.
    const int Exp = 0;
    /// <summary>
    /// These values are assigned to TabBar.SelectedIndex, so they have to follow the order of the
    /// tabs.
    /// </summary>
    const int Skill = 1;
    const int Type = 2;

    // Character IDs.
    const int Mira = 1;
    const int Kit = 146;
    const int Poppy = 4; // There are no teachers for her element.

    readonly SharedClockGame game = new(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);

    public void Dispose() => game.Dispose();

    static StaffSceneConfig Config => BootedGame.GetConfig<StaffSceneConfig>();
    /// <summary>
    /// Cells without data are left out, and the others are sorted by index, because their order in
    /// the scene needn't be that of the rows. Touch relies on this order.
    /// </summary>
    static StaffSlot[] Slots =>
        [
            .. WidgetScreen
                .Inst.CameraTrans.FindAllInChildren<StaffSlot>()
                .Where(static slot => slot.GetData() != null)
                .OrderBy(static slot => slot.Index),
        ];
    /// <summary>
    /// A "+" after a name marks a checked row, as in "Petra+ Petra".
    /// </summary>
    static string Names =>
        string.Join(
            ' ',
            Slots.Select(static slot => slot.GetData()!.StaffData.StaffBase.Name + (slot.GetData()!.Check ? "+" : ""))
        );

    static void Touch(int index) => Slots[index].Object.Get<Trigger>()!.Click();

    /// <summary>
    /// Takes a character ID and one of the tab indexes. The scene has to be open before Config is
    /// read.
    /// </summary>
    void OpenList(int star, int subject)
    {
        game.OpenScene(
            GameDefine.ENUM_SCENE_STAFF_TRAINING,
            new StaffSceneParam { SelectedUserCharacterId = GetStarId(star) }
        );
        Config.ShowListPage(StaffPopupTotalPage.DayOfWeek.Monday);
        SelectSubject(subject);
    }

    void SelectSubject(int subject)
    {
        Config.ListPage.Object.FindInChildren<TabBar>()!.SelectedIndex = subject;
        game.Settle();
    }

    [Fact]
    public void The_list_contains_only_available_teachers_of_the_subject()
    {
        game.OpenScene(GameDefine.ENUM_SCENE_STAFF_TRAINING);
        Config.CharacterPage.AddStaffSlot(
            Player.StaffManager.GetStaffList().First(static teacher => teacher.StaffBase.Name == "Dorian"),
            StaffPopupTotalPage.DayOfWeek.Friday
        );
        Config.ShowListPage(StaffPopupTotalPage.DayOfWeek.Monday);
        // Makes this Petra a teacher of Kit, so she is busy but still listed.
        Player.StaffManager.StaffList.First(static teacher => teacher.StaffId == 139).CharacterInvenId = GetStarId(Kit);
        SelectSubject(Skill);
        Assert.Equal("Petra Petra", Names); // Dorian is planned already. The Petra who isn't teaching comes first.
        // The second row is the busy Petra, so the click must not check her.
        Touch(1);
        game.Settle();
        Assert.Equal("Petra Petra", Names);
        Touch(0);
        Assert.Equal("Petra+ Petra", Names);
        SelectSubject(Type);
        Assert.Equal("Bram Odile", Names);
        // Petra is still selected.
        Assert.Contains("Skill coach|Skill exp|+120", string.Join('|', Config.ListPage.GetTexts()));
        SelectSubject(Skill);
        Assert.Equal("Petra+ Petra", Names);
        game.Press("Choose");
        // Dorian comes first although his day is later, so the names follow the order of adding
        // and not the week.
        Assert.Equal("Dorian\nPetra\n", Config.InitData.Plan.TeacherNames);
    }

    /// <summary>The button "START" appears in the position of "Choose", so a double click would hit both.</summary>
    [Fact]
    public void Double_clicking_the_choose_button_does_not_start_the_lessons()
    {
        OpenList(Kit, Skill);
        Touch(0);
        var choose = Config
            .ListPage.Object.FindAllInChildren<VL2ButtonDirection>()
            .Single(static button => button.Text == "Choose");
        // The game doesn't settle between the clicks, so the second one comes while the page is
        // still changing.
        for (int i = 0; i < 2; i++)
            game.Game.Touch(choose);
        game.Settle();
        Assert.Equal((false, false), (Config.InitData.Plan.IsEmpty, Config.InitData.Star!.IsScheduled()));
        // This click proves that the position really hits "START", and so that the second click
        // above was ignored for being too early.
        game.Game.Touch(choose); // "START" is in this position now.
        game.Settle();
        Assert.True(Config.InitData.Star.IsScheduled());
    }

    /// <summary>
    /// Kit gets Remy and Juno for Type, while the star selected by default gets Bram and Odile in
    /// the test above, so this tab depends on the star.
    /// </summary>
    [Theory]
    [InlineData(Kit, Type, "Remy Juno")]
    [InlineData(Poppy, Type, "")]
    [InlineData(Kit, Exp, "Tessa Marlo Marlo")]
    public void Each_subject_has_its_teachers(int star, int subject, string names)
    {
        OpenList(star, subject);
        Assert.Equal(names, Names);
    }

    [Fact]
    public void The_list_opens_with_the_first_subject_that_has_teachers()
    {
        game.OpenScene(GameDefine.ENUM_SCENE_STAFF_TRAINING);
        foreach (var teacher in Player.StaffManager.GetStaffList())
            if (teacher.StaffBase.Type == StaffExpType.EXP)
                teacher.UserStaff!.UseCount = 1; // No lessons are left.
        // The first tab with teachers is selected when the list opens, so the teachers have to be
        // changed before this call.
        Config.ShowListPage(StaffPopupTotalPage.DayOfWeek.Monday);
        game.Settle();
        Assert.Equal(Skill, Config.ListPage.Object.FindInChildren<TabBar>()!.SelectedIndex);
        Assert.Equal("Dorian Petra Petra", Names);
    }

    [Fact]
    public void Stars_at_the_maximum_level_get_no_teacher()
    {
        // Mira's level can't rise any further, so the click on a teacher for experience must not
        // check the row.
        OpenList(Mira, Exp);
        Touch(0);
        Assert.DoesNotContain('+', Names);
        Player.StaffManager.StaffList[0].UseCount = 1; // Marlo has no lessons left.
        // Leaving the tab and returning makes the list read the teachers again. One of the two
        // Marlos is missing then.
        SelectSubject(Skill);
        SelectSubject(Exp);
        Assert.Equal("Tessa Marlo", Names);
    }

    [Fact]
    public void Sold_teachers_are_removed_from_the_plan()
    {
        OpenList(Mira, Skill);
        // The first teacher is Marlo.
        Config.CharacterPage.AddStaffSlot(Player.StaffManager.GetStaffList()[0], StaffPopupTotalPage.DayOfWeek.Tuesday);
        int gold = Gold;
        game.Press("Let go");
        // Kept in a variable, because the question whether to sell opens as another popup above
        // it.
        var popup = (StaffSellPopup)BootedGame.Popups[^1];
        // There are two teachers with the name Marlo.
        StaffSlot[] marlos =
        [
            .. popup
                .Object.FindAllInChildren<StaffSlot>()
                .Where(static slot => slot.GetData()?.StaffData.StaffBase.Name == "Marlo"),
        ];
        // Both are chosen, so the planned one is among them whichever row it has.
        foreach (var slot in marlos)
            slot.OnClick();
        game.Settle();
        Assert.Contains("2 chosen", PopupText);
        // The first press asks for confirmation. "Keep them" returns to the popup with the choice
        // unchanged, and the second attempt confirms with a button of the same text.
        game.Press("Let them go");
        game.Press("Keep them");
        Assert.Contains("2 chosen", PopupText);
        game.Press("Let them go");
        game.Press("Let them go");
        Assert.Contains("0 chosen", PopupText);
        // Both together bring 400 gold, and ten of twelve teachers are left.
        Assert.Equal((gold + 400, 10), (Gold, Player.StaffManager.GetStaffCount()));
        popup.Close();
        game.Settle();
        Assert.True(Config.InitData.Plan.IsEmpty);
    }

    /// <summary>Measures the work after a click on a tab, except for drawing the cells.</summary>
    [Fact]
    public void Five_hundred_teachers_are_sorted_within_milliseconds()
    {
        // The fixed seed gives the same rows in each run. Grades and times have five values each,
        // so 500 rows share 25 combinations and many comparisons end in a tie on both.
        var random = new Random(3);
        List<StaffSlotData> rows =
        [
            .. Enumerable
                .Range(0, 500)
                .Select(i => new StaffSlotData
                {
                    StaffData = new()
                    {
                        StaffBase = new()
                        {
                            StaffId = i,
                            Grade = random.Next(5),
                            CompleteTime = random.Next(5),
                        },
                        UserStaff = new(),
                    },
                }),
        ];
        var comparisons = new SortStaffData().CreateComparsionOrderByStaffBaseGrade();
        // The first run isn't measured, since it includes compiling the code. Each run sorts a new
        // copy, as a list that is already sorted would be a different task.
        comparisons.Sort([.. rows]);
        Assert.InRange(ProcessorTime.Measure(() => comparisons.Sort([.. rows])).TotalMilliseconds, 0, 5);
    }
}
