using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>The screen for planning lessons, with teachers on four days.</summary>
sealed class LessonPlanPage() : ScenePage(GameDefine.ENUM_SCENE_STAFF_TRAINING)
{
    bool isPlanned;

    protected override void Frame()
    {
        if (isPlanned || InternalSceneTransition.IsFadeOut)
            return;
        if (SceneManager.GetCurrentScene() is not StaffScene { IsStated: true } scene)
            return;
        isPlanned = true;
        var config = scene.GetSceneConfigComponent<StaffSceneConfig>()!;
        foreach (var (day, name) in ((string[])["Odile", "Petra", "Bram", "Dorian"]).Index())
            config.CharacterPage.AddStaffSlot(
                config.InitData.UserStaffMapper.GetStaffList().First(teacher => teacher.StaffBase.Name == name),
                (StaffPopupTotalPage.DayOfWeek)day
            );
    }
}

/// <summary>The screen for planning lessons while the star is being taught.</summary>
sealed class LessonsPage() : LessonsPageBase(GameDefine.ENUM_SCENE_STAFF_TRAINING);

/// <summary>
/// Base class of pages on which two stars have lessons. Those of one star are over. Only the game knows of them, not
/// the server.
/// </summary>
abstract class LessonsPageBase(int scene) : ScenePage(scene)
{
    protected override void Started()
    {
        var player = VL2Util.userDataManager!;
        AddLessons(player.User.Asset.RepresentiveCharacterInvenId, secondsAgo: 150, 133, 138, 139, 140);
        AddLessons(player.CharacterManager.GetCharacterList()[2].UserCharacter.CharacterInvenId, secondsAgo: 100, 131);
        base.Started();

        void AddLessons(int star, int secondsAgo, params int[] teachers)
        {
            foreach (int id in teachers)
            {
                var teacher = player.StaffManager.GetStaffList().First(candidate => candidate.StaffBase.StaffId == id);
                player.StaffManager.TrainingStart(teacher.UserStaff!.StaffInvenId, star);
            }
            var start = ServerTimeHelper.GetTime().AddSeconds(-secondsAgo);
            player.CharacterManager.SetTrainingStartDate(star, start.FormatDateTime());
            var end = start.AddSeconds(player.StaffManager.GetCompleteTimeByCharacter(star));
            player.CharacterManager.SetTrainingEndDate(star, end.FormatDateTime());
        }
    }
}

/// <summary>The list of teachers for a day.</summary>
sealed class TeachersPage()
    : ScenePage(GameDefine.ENUM_SCENE_STAFF_TRAINING, new StaffSceneParam { SelectedUserCharacterId = 26 })
{
    bool isShown;

    protected override void Frame()
    {
        if (isShown || InternalSceneTransition.IsFadeOut)
            return;
        if (SceneManager.GetCurrentScene() is not StaffScene { IsStated: true } scene)
            return;
        isShown = true;
        scene.GetSceneConfigComponent<StaffSceneConfig>()!.ShowListPage(StaffPopupTotalPage.DayOfWeek.Tuesday);
        SceneObject.Root.FindInChildren<StaffSlot>()!.OnClick();
    }
}

/// <summary>The popup in which the player sells teachers.</summary>
sealed class SellTeachersPage() : PopupPage(nameof(StaffSellPopup));

/// <summary>The lessons of all stars.</summary>
sealed class AllLessonsPage() : LessonsPageBase(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);

/// <summary>The star whose lessons have just begun.</summary>
sealed class LessonsBeginPage()
    : PopupPage(static () => StaffStartingSchedulePopup.Create(GetStar(107), 13_250, 1_284_500));

/// <summary>The result of lessons.</summary>
sealed class LessonsResultPage()
    : PopupPage(static () =>
        StaffResultPopup.Create(
            GetStar(107),
            new((38, 0), (1, 60), (1, 20)),
            new(Exp: 0, TypeExp: 980, SkillExp: 490),
            new(PrevLevel: 12, PrevExp: 508, NewLevel: 12, NewExp: 548, DeltaExp: 40, MaxExp: 1200)
        )
    )
{
    /// <summary>The button appears when all gauges are filled.</summary>
    protected internal override double SecondsBeforeScreenshot => 5.5;
}

// Messages about lessons: too little gold, canceled lessons, and the confirmation of their start.
sealed class LessonsGoldPage() : PopupPage(static () => StaffGoldPopup.Create(static () => { }, 12_500, 10_000));

sealed class LessonsCanceledPage() : PopupPage(static () => StaffCancelResultPopup.Create(2_600, "Odile\nPetra\n"));

sealed class LessonsConfirmationPage()
    : PopupPage(static () => StaffAlertStartPopup.Create(static () => { }, 2_600, "Odile\nPetra\n"));

/// <summary>A plan of lessons with one line for each day.</summary>
sealed class DailyLessonsPage : LessonWidgetsPage
{
    protected override void Build(SchedulePlan plan) =>
        Object.With(
            new NightSky(),
            Column(
                Theme.ListGap,
                [
                    .. ((string[])["Monday", "Tuesday", "Wednesday", "Thursday"]).Select(
                        (name, day) =>
                        {
                            var line = new StaffPopupScheduleDailyView(name);
                            line.ApplyDailyInfo(plan.GetTeacher((StaffPopupTotalPage.DayOfWeek)day));
                            return line;
                        }
                    ),
                ]
            )
        );
}

/// <summary>The total effect and price of lessons.</summary>
sealed class LessonTotalsPage : LessonWidgetsPage
{
    protected override void Build(SchedulePlan plan)
    {
        var page = new StaffPopupResultPage();
        Object.With(new NightSky(), page);
        page.Open(plan, isComplete: true);
    }
}

/// <summary>Base class of pages with widgets about lessons that no screen uses.</summary>
abstract class LessonWidgetsPage : Page
{
    readonly SampleGame game = new();

    protected sealed override void Build() =>
        Build(
            SchedulePlan.Of(
                VL2Util
                    .userDataManager!.StaffManager.GetStaffList()
                    .DistinctBy(static teacher => teacher.StaffBase.Type)
                    .Take(3)
            )
        );

    protected abstract void Build(SchedulePlan plan);

    protected override void Destroyed() => game.Dispose();
}
