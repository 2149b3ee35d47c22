using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Tests.AwayGame;

namespace Velmora.Tests;

/// <summary>Lessons as players take them, from the plan to the result.</summary>
public sealed class LessonScreenTests : IDisposable
{
    const string Refused = """{"result":{"status":false}}""";
    const int Kit = 146;

    readonly AwayGame game = new(GameDefine.ENUM_SCENE_STAFF_TRAINING);

    public void Dispose() => game.Dispose();

    static StaffSceneConfig Screen => BootedGame.Screen<StaffSceneConfig>();
    static CharacterData Star => Screen.InitData.Star!;
    static IEnumerable<string> Shown =>
        WidgetScreen.Inst.CameraTrans.AllBelow<VL2ButtonDirection>().Select(static button => button.Text);

    void Plan(params string[] teachers)
    {
        foreach (var (day, name) in teachers.Index())
            Screen.CharacterPage.AddStaffSlot(
                Player
                    .StaffManager.GetStaffList()
                    .First(teacher =>
                        teacher.StaffBase.Name == name
                        && !Screen.InitData.Plan.Numbers.Contains(teacher.UserStaff!.StaffInvenId)
                    ),
                (StaffPopupTotalPage.DayOfWeek)day
            );
    }

    [Fact]
    public void A_star_learns_when_the_time_is_up()
    {
        game.Go(GameDefine.ENUM_SCENE_STAFF_TRAINING, new StaffSceneParam { SelectedUserCharacterId = StarOf(Kit) });
        var (gold, skill, exp) = (Gold, Star.GetSkillLevel(), Star.UserCharacter.SkillExp);
        Plan("Petra", "Petra", "Remy");
        game.Press("START");
        Assert.Contains("4,750 gold", Told);
        Assert.True(game.IsJumping());
        Assert.Equal((gold - 4750, true), (Gold, Star.IsScheduled()));
        game.CloseAll();
        Assert.Contains("Finish now", Shown);

        game.Wait(181);
        Assert.Contains("Lessons finished|Kit", Told);
        Assert.Equal(
            (false, PlayerWorld.Tables.CharacterManager.AddSkillExp(skill, exp, 240)),
            (Star.IsScheduled(), (Star.GetSkillLevel(), Star.UserCharacter.SkillExp))
        );
        Assert.Equal(9, Player.StaffManager.GetStaffCount());
        game.CloseAll();
        Assert.Contains("START", Shown);
        Assert.Single(game.Line.Asked, "staffTrainingResult");
    }

    /// <summary>The page stays as it was, and the next press works.</summary>
    [Theory]
    [InlineData("staffTrainingPreview", "START")]
    [InlineData("staffTrainingCancel", "Stop", "Stop")]
    [InlineData("staffTrainingComplete", "Finish now", "Finish now")]
    public void What_the_server_refuses_can_be_tried_again(string command, params string[] presses)
    {
        Plan("Marlo");
        if (command != "staffTrainingPreview")
        {
            game.Press("START");
            game.CloseAll();
        }
        var before = (Gold, Star.IsScheduled(), string.Join(' ', Shown));
        foreach (string? answer in (string?[])[Refused, null])
        {
            game.Line.Answers[command] = answer;
            foreach (string press in presses)
                game.Press(press);
            if (answer == null)
            {
                Assert.StartsWith("Connection", Told); // the line broke: the same goes out again
                break;
            }
            if (Screen.CharacterPage.CompletionPage.IsActivated)
                game.Game.PressBack();
            Assert.Equal(
                (before, "", false),
                ((Gold, Star.IsScheduled(), string.Join(' ', Shown)), Told, InputLock.LockInputState)
            );
        }
    }

    [Fact]
    public void Gold_must_just_suffice()
    {
        Plan("Bram", "Tessa");
        int price = 6550 + 4100;
        Player.User.UseGold(Gold - price + 1);
        game.Press("START");
        Assert.Contains("Not enough gold", Told);
        game.Press("To the shop");
        game.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_SHOP && !InternalSceneTransition.IsFadeOut
        );
        game.Game.PressBack();
        game.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STAFF_TRAINING
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
        Assert.Equal(price, Screen.InitData.Plan.UseCost);
        Player.User.AddGold(1);
        game.Press("START");
        Assert.Equal((0, true), (Gold, Star.IsScheduled()));
    }

    [Fact]
    public void Leaving_a_plan_is_asked_first()
    {
        game.Go(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        game.Go(GameDefine.ENUM_SCENE_STAFF_TRAINING);
        Plan("Marlo");
        Screen.ShowListPage(StaffPopupTotalPage.DayOfWeek.Tuesday);
        game.Settle();
        game.Game.PressBack(); // only from the list
        Assert.Equal((true, 1000), (Screen.CharacterPage.IsActivated, Screen.InitData.Plan.UseCost));
        game.Game.PressBack();
        Assert.Contains("Leave the plan?", Told);
        game.Press("Leave");
        game.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
    }

    /// <summary>It is asked for once, when the player can see it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Lessons_may_end_while_nobody_looks(bool isReading)
    {
        Plan("Marlo");
        game.Press("START");
        game.CloseAll();
        if (isReading)
            game.Press("Stop");
        else
            game.Go(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        game.Wait(90);
        Assert.DoesNotContain("staffTrainingResult", game.Line.Asked);
        if (isReading)
            game.Press("Go on");
        else
        {
            Assert.Contains(
                WidgetScreen.Inst.CameraTrans.AllBelow<Label>(),
                static label => label.Text == "See the result"
            );
            SceneObject.Root.Below<TotalScheduleSlot>()!.Object.Get<Trigger>()!.Click();
            game.AwaitInView<StaffResultPopup>();
        }
        game.Settle();
        game.Game.Pass(3);
        Assert.Single(game.Line.Asked, "staffTrainingResult");
        Assert.Contains("Lessons finished", Told);
    }

    /// <summary>Its star, its teacher and its gold are there only for the lesson.</summary>
    [Fact]
    public void A_lesson_of_the_story_takes_nothing_from_the_player()
    {
        const int quest = 21;
        var story = Player.MainQuestManager;
        foreach (
            int before in story
                .GetMainQuestDataList()
                .Select(static one => one.MainQuestBase.MainQuestID)
                .TakeWhile(static id => id != quest)
        )
        {
            new WebRequest2().mainQuestResult(before).Request();
            game.Settle();
        }
        var (gold, staff, star) = (Gold, Player.StaffManager.GetStaffCount(), StarOf(1));

        game.Go(GameDefine.ENUM_SCENE_STORY_PLAYER, new StoryPlayerSceneParam { MainQuestEpisodeId = quest });
        ScenarioPlayer.Inst!.SkipUntilEnd();
        game.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STARROOM
            && SceneObject.Root.Below<DudeTutorialGuide>() != null
        );
        Touch("Schedule");
        Touch("ReuseCharacterSlot: 0x0");
        game.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STAFF_TRAINING
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
        Assert.Equal(("Kit", gold + 2750), (Star.CharacterBase!.Name, Screen.InitData.UserStatusMapper.Asset.Gold));
        Touch("StaffScheduleComponent");
        Touch("StaffSlot: 0x0");
        game.Press("Choose");
        game.Press("START");
        game.CloseAll();
        game.Wait(61);
        Assert.Contains("Lessons finished|Kit", Told);
        Assert.True(ScenarioPlayer.IsOpen);
        BootedGame.Popups.Single().CloseAndDestroy();
        game.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER && BootedGame.Popups.Length > 0
        ); // what the quest brings
        game.CloseAll();
        game.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST);
        Assert.True(story.GetMainQuestClear(quest));
        Assert.Equal(
            (gold, staff, false),
            (
                Gold,
                Player.StaffManager.GetStaffCount(),
                Player.CharacterManager.GetCharacterDataByInvenId(star)!.IsScheduled()
            )
        );
        Assert.DoesNotContain(game.Line.Asked, static command => command.StartsWith("staff"));

        void Touch(string control)
        {
            game.Settle();
            SceneObject.Root.Below<DudeTutorialGuide>()?.Object.Below<Trigger>()!.Click(); // what it explains is read first
            game.Settle();
            SceneObject.Find(control)!.AllBelow<Trigger>()[0].Click();
            game.Settle();
        }
    }

    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_STAFF_TRAINING)]
    [InlineData(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE)]
    [InlineData(GameDefine.ENUM_SCENE_AWAKE_TOUR)]
    public void An_idle_frame_allocates_nothing(int scene)
    {
        Plan("Tessa");
        game.Press("START");
        game.CloseAll();
        if (scene != GameDefine.ENUM_SCENE_STAFF_TRAINING)
            game.Go(scene);
        game.Game.Pass(5);
        long least = long.MaxValue;
        for (int round = 0; round < 5; round++) // a second may change in one of them
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 30; i++)
                game.Game.Host.Step(1.0 / 600);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.InRange(least, 0, 30 * 100);
    }
}
