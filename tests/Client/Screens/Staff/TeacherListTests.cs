using System.Diagnostics;
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.Tests.AwayGame;

namespace Velmora.Tests;

/// <summary>Who can come on a day, and who can leave.</summary>
public sealed class TeacherListTests : IDisposable
{
    const int Exp = 0;
    const int Skill = 1;
    const int Type = 2;
    const int Mira = 1;
    const int Kit = 146;
    const int Poppy = 4; // full grown, dances, helps others

    readonly AwayGame game = new(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);

    public void Dispose() => game.Dispose();

    static StaffSceneConfig Screen => BootedGame.Screen<StaffSceneConfig>();
    static StaffSlot[] Slots =>
        [
            .. WidgetScreen
                .Inst.CameraTrans.AllBelow<StaffSlot>()
                .Where(static slot => slot.GetData() != null)
                .OrderBy(static slot => slot.Index),
        ];
    static string Names =>
        string.Join(
            ' ',
            Slots.Select(static slot => slot.GetData()!.StaffData.StaffBase.Name + (slot.GetData()!.Check ? "+" : ""))
        );

    static void Touch(int slot) => Slots[slot].Object.Get<Trigger>()!.Click();

    void Open(int star, int subject)
    {
        game.Go(GameDefine.ENUM_SCENE_STAFF_TRAINING, new StaffSceneParam { SelectedUserCharacterId = StarOf(star) });
        Screen.ShowListPage(StaffPopupTotalPage.DayOfWeek.Monday);
        Choose(subject);
    }

    void Choose(int subject)
    {
        Screen.ListPage.Object.Below<TabBar>()!.Chosen = subject;
        game.Settle();
    }

    [Fact]
    public void A_list_has_who_can_teach_the_star_and_is_free()
    {
        game.Go(GameDefine.ENUM_SCENE_STAFF_TRAINING);
        Screen.CharacterPage.AddStaffSlot(
            Player.StaffManager.GetStaffList().First(static teacher => teacher.StaffBase.Name == "Dorian"),
            StaffPopupTotalPage.DayOfWeek.Friday
        );
        Screen.ShowListPage(StaffPopupTotalPage.DayOfWeek.Monday);
        Player.StaffManager.StaffList.First(static teacher => teacher.StaffId == 139).CharacterInvenId = StarOf(Kit);
        Choose(Skill);
        Assert.Equal("Petra Petra", Names); // Dorian is planned; the free one comes first
        Touch(1);
        game.Settle();
        Assert.Equal("Petra Petra", Names);
        Touch(0);
        Assert.Equal("Petra+ Petra", Names);
        Choose(Type);
        Assert.Equal("Bram Odile", Names);
        Assert.Contains("Skill coach|Skill exp|+120", string.Join('|', Screen.ListPage.Words())); // still Petra's
        Choose(Skill);
        Assert.Equal("Petra+ Petra", Names);
        game.Press("Choose");
        Assert.Equal("Dorian\nPetra\n", Screen.InitData.Plan.Names);
    }

    /// <summary>START lies where "Choose" was.</summary>
    [Fact]
    public void A_hurried_choice_does_not_begin_the_week()
    {
        Open(Kit, Skill);
        Touch(0);
        var choose = Screen
            .ListPage.Object.AllBelow<VL2ButtonDirection>()
            .Single(static button => button.Text == "Choose");
        for (int i = 0; i < 2; i++)
            game.Game.Touch(choose);
        game.Settle();
        Assert.Equal((false, false), (Screen.InitData.Plan.IsEmpty, Screen.InitData.Star!.IsScheduled()));
        game.Game.Touch(choose); // there START is now
        game.Settle();
        Assert.True(Screen.InitData.Star.IsScheduled());
    }

    [Theory]
    [InlineData(Kit, Type, "Remy Juno")]
    [InlineData(Poppy, Type, "")]
    [InlineData(Kit, Exp, "Tessa Marlo Marlo")]
    public void Each_subject_has_its_teachers(int star, int subject, string names)
    {
        Open(star, subject);
        Assert.Equal(names, Names);
    }

    [Fact]
    public void Who_can_learn_no_more_gets_no_teacher()
    {
        Open(Mira, Exp);
        Touch(0);
        Assert.DoesNotContain('+', Names);
        Player.StaffManager.StaffList[0].UseCount = 1; // Marlo has given his lesson
        Choose(Skill);
        Choose(Exp);
        Assert.Equal("Tessa Marlo", Names);
    }

    [Fact]
    public void Teachers_leave_for_gold_and_leave_the_plan_as_well()
    {
        Open(Mira, Skill);
        Screen.CharacterPage.AddStaffSlot(Player.StaffManager.GetStaffList()[0], StaffPopupTotalPage.DayOfWeek.Tuesday); // Marlo
        int gold = Gold;
        game.Press("Sell");
        var popup = (StaffSellPopup)BootedGame.Popups[^1];
        foreach (int slot in (int[])[0, 2])
            popup.Object.AllBelow<StaffSlot>().Single(one => one.Index == slot).OnClick();
        game.Settle();
        Assert.Contains("2 chosen", Told);
        game.Press("Say goodbye");
        game.Press("Keep them");
        Assert.Contains("2 chosen", Told);
        game.Press("Say goodbye");
        game.Press("Say goodbye");
        Assert.Contains("0 chosen", Told);
        Assert.Equal((gold + 400, 10), (Gold, Player.StaffManager.GetStaffCount()));
        popup.Close();
        game.Settle();
        Assert.Equal(
            Player.StaffManager.GetStaffList().Any(static teacher => teacher.UserStaff!.StaffInvenId == 1),
            !Screen.InitData.Plan.IsEmpty
        );
    }

    /// <summary>What a touch on a tab does, without drawing its cells.</summary>
    [Fact]
    public void Five_hundred_teachers_are_no_burden()
    {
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
        var order = new SortStaffData().CreateComparsionOrderByStaffBaseGrade();
        order.Sort([.. rows]);
        double best = Enumerable
            .Range(0, 10)
            .Min(_ =>
            {
                var watch = Stopwatch.StartNew();
                order.Sort([.. rows]);
                return watch.Elapsed.TotalMilliseconds;
            });
        Assert.InRange(best, 0, 5);
    }
}
