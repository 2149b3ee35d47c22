/*
 * Plays lessons through the user interface and checks what the player sees, what the player owns
 * and which commands were sent. A typical test fills the plan with AddToPlan, presses "START",
 * closes the popups and moves the shared clock past the end of the lessons. AddToPlan, Config and
 * Star need the lesson scene, which the game opens at the start. Press acts on the topmost popup
 * if there is one, so popups have to be closed before a button of the screen can be pressed.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Tests.SharedClockGame;

namespace Velmora.Tests;

/// <summary>Tests the lesson screen with the real server, from the plan to the result.</summary>
public sealed class LessonScreenTests : IDisposable
{
    const string RejectedReply = """{"result":{"status":false}}""";
    /// <summary>
    /// A character ID. GetStarId turns it into the inventory ID that the scene expects.
    /// </summary>
    const int Kit = 146;

    readonly SharedClockGame game = new(GameDefine.ENUM_SCENE_STAFF_TRAINING);

    public void Dispose() => game.Dispose();

    static StaffSceneConfig Config => BootedGame.GetConfig<StaffSceneConfig>();
    static CharacterData Star => Config.InitData.Star!;
    /// <summary>
    /// The query runs again whenever it is enumerated, so it shows the buttons of that moment. Join
    /// the texts to keep them for a later comparison.
    /// </summary>
    static IEnumerable<string> ButtonTexts =>
        WidgetScreen.Inst.CameraTrans.FindAllInChildren<VL2ButtonDirection>().Select(static button => button.Text);

    /// <summary>
    /// The position of a name is its day, so the first teacher gets day 0. Teachers who are already
    /// planned are skipped, which lets "Petra", "Petra" pick two different ones. A name without an
    /// unplanned teacher makes First throw.
    /// </summary>
    void AddToPlan(params string[] teachers)
    {
        foreach (var (day, name) in teachers.Index())
            Config.CharacterPage.AddStaffSlot(
                Player
                    .StaffManager.GetStaffList()
                    .First(teacher =>
                        teacher.StaffBase.Name == name
                        && !Config.InitData.Plan.TeacherIds.Contains(teacher.UserStaff!.StaffInvenId)
                    ),
                (StaffPopupTotalPage.DayOfWeek)day
            );
    }

    [Fact]
    public void Stars_gain_experience_when_their_lessons_end()
    {
        game.OpenScene(
            GameDefine.ENUM_SCENE_STAFF_TRAINING,
            new StaffSceneParam { SelectedUserCharacterId = GetStarId(Kit) }
        );
        // These values have to be read before the lessons start, as the expected results are
        // calculated from them.
        int gold = Gold;
        int skillLevel = Star.GetSkillLevel();
        int skillExp = Star.UserCharacter.SkillExp;
        AddToPlan("Petra", "Petra", "Remy");
        game.Press("START");
        Assert.Contains("4,750 gold", PopupText);
        Assert.True(game.IsJumping());
        Assert.Equal((gold - 4750, true), (Gold, Star.IsScheduled()));
        game.CloseAll();
        Assert.Contains("Finish now", ButtonTexts);

        // Long enough for all three lessons together, which run one after another.
        game.Wait(181);
        Assert.Contains("Lessons finished|Kit", PopupText);
        // The two lessons of Petra give 120 each, which makes 240. Remy adds no skill experience.
        // AddSkillExp returns the level and the remaining experience, so the expectation also
        // holds if the star reaches a new level.
        Assert.Equal(
            (false, PlayerFixture.Tables.CharacterManager.AddSkillExp(skillLevel, skillExp, 240)),
            (Star.IsScheduled(), (Star.GetSkillLevel(), Star.UserCharacter.SkillExp))
        );
        // The sample account has twelve teachers, and the three who have taught are gone.
        Assert.Equal(9, Player.StaffManager.GetStaffCount());
        game.CloseAll();
        Assert.Contains("START", ButtonTexts);
        // Fails if the result was requested a second time.
        Assert.Single(game.Connection.SentCommands, "staffTrainingResult");
    }

    /// <summary>After a rejection, the page has to be unchanged, and the next attempt has to be sent again.</summary>
    [Theory]
    [InlineData("staffTrainingPreview", "START")]
    [InlineData("staffTrainingCancel", "Stop", "Stop")]
    [InlineData("staffTrainingComplete", "Finish now", "Finish now")]
    public void Rejected_requests_can_be_repeated(string command, params string[] presses)
    {
        AddToPlan("Marlo");
        // Lessons can be stopped or finished early after they have started. The first press then
        // opens a popup, and the second one hits the button with the same text on it.
        if (command != "staffTrainingPreview")
        {
            game.Press("START");
            game.CloseAll();
        }
        var before = (Gold, Star.IsScheduled(), string.Join(' ', ButtonTexts));
        // The first answer rejects the request, and the second one stands for a failed connection.
        // The popup about the connection can appear only if the request was really sent again, so
        // the second round proves that the rejection didn't block the button.
        foreach (string? answer in (string?[])[RejectedReply, null])
        {
            game.Connection.Replies[command] = answer;
            foreach (string press in presses)
                game.Press(press);
            if (answer == null)
            {
                // The connection failed, so the game offers to send it again.
                Assert.StartsWith("Connection", PopupText);
                break;
            }
            // The completion page would hide the state to compare, so it is closed first if it is
            // still open.
            if (Config.CharacterPage.CompletionPage.IsActivated)
                game.Game.PressBack();
            // An empty popup text and an unlocked input show that the player can go on at once.
            Assert.Equal(
                (before, "", false),
                ((Gold, Star.IsScheduled(), string.Join(' ', ButtonTexts)), PopupText, InputLock.LockInputState)
            );
        }
    }

    [Fact]
    public void Lessons_can_start_with_the_exact_amount_of_gold()
    {
        AddToPlan("Bram", "Tessa");
        int price = 6550 + 4100; // Bram and Tessa.
        // Leaves 10,649 gold, one less than the price of 10,650.
        Player.User.UseGold(Gold - price + 1);
        game.Press("START");
        Assert.Contains("Not enough gold", PopupText);
        game.Press("To the shop");
        game.Game.Await(GameDefine.ENUM_SCENE_SHOP);
        game.Game.PressBack();
        game.Game.Await(GameDefine.ENUM_SCENE_STAFF_TRAINING);
        // The plan has to survive the visit to the shop. With one more gold, the same plan can be
        // paid, and nothing is left.
        Assert.Equal(price, Config.InitData.Plan.UseCost);
        Player.User.AddGold(1);
        game.Press("START");
        Assert.Equal((0, true), (Gold, Star.IsScheduled()));
    }

    [Fact]
    public void Leaving_a_plan_requires_confirmation()
    {
        // Opened first, so that there is a screen to return to after the plan is left.
        game.OpenScene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        game.OpenScene(GameDefine.ENUM_SCENE_STAFF_TRAINING);
        AddToPlan("Marlo");
        Config.ShowListPage(StaffPopupTotalPage.DayOfWeek.Tuesday);
        game.Settle();
        game.Game.PressBack(); // Closes only the list of teachers.
        Assert.Equal((true, 1000), (Config.CharacterPage.IsActivated, Config.InitData.Plan.UseCost));
        game.Game.PressBack();
        Assert.Contains("Leave the plan?", PopupText);
        game.Press("Leave");
        game.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
    }

    /// <summary>The result is requested once, and not before the player can see it.</summary>
    /// <param name="isPopupOpen">
    /// Whether a popup is open on the lesson screen. Otherwise another screen is open.
    /// </param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_result_waits_until_the_player_can_see_it(bool isPopupOpen)
    {
        AddToPlan("Marlo");
        game.Press("START");
        game.CloseAll();
        // "Stop" asks for confirmation and so covers the screen while the lesson ends.
        if (isPopupOpen)
            game.Press("Stop");
        else
            game.OpenScene(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE);
        // Marlo's lesson is over by now, but its result must not be requested yet.
        game.Wait(90);
        Assert.DoesNotContain("staffTrainingResult", game.Connection.SentCommands);
        if (isPopupOpen)
            game.Press("Go on");
        else
        {
            Assert.Contains(
                WidgetScreen.Inst.CameraTrans.FindAllInChildren<Label>(),
                static label => label.Text == "See the result"
            );
            SceneObject.Root.FindInChildren<TotalScheduleSlot>()!.Object.Get<Trigger>()!.Click();
            game.AwaitInView<StaffResultPopup>();
        }
        game.Settle();
        // Gives a second request the time to show up, which Assert.Single would then report.
        game.Game.Advance(3);
        Assert.Single(game.Connection.SentCommands, "staffTrainingResult");
        Assert.Contains("Lessons finished", PopupText);
    }

    /// <summary>The star, the teacher and the gold of the lesson only exist during the lesson.</summary>
    [Fact]
    public void Lessons_of_the_story_take_nothing_from_the_player()
    {
        const int questId = StoryGame.Staff;
        var story = Player.MainQuestManager;
        // Completes the quests before this one, in the order of the list, so that the story has
        // reached it.
        foreach (
            int earlierQuest in story
                .GetMainQuestDataList()
                .Select(static quest => quest.MainQuestBase.MainQuestID)
                .TakeWhile(static id => id != questId)
        )
        {
            new WebRequest2().mainQuestResult(earlierQuest).Request();
            game.Settle();
        }
        int gold = Gold;
        int staffCount = Player.StaffManager.GetStaffCount();
        int starId = GetStarId(1);

        game.OpenScene(GameDefine.ENUM_SCENE_STORY_PLAYER, new StoryPlayerSceneParam { MainQuestEpisodeId = questId });
        ScenarioPlayer.Inst!.SkipUntilEnd();
        // The story pauses in this scene and lets the player act, guided by the tutorial.
        game.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STARROOM
            && SceneObject.Root.FindInChildren<DudeTutorialGuide>() != null
        );
        Touch("Schedule");
        Touch("ReuseCharacterSlot: 0x0");
        game.Game.Await(GameDefine.ENUM_SCENE_STAFF_TRAINING);
        // The story adds the price of the lesson.
        Assert.Equal(("Kit", gold + 2750), (Star.CharacterBase!.Name, Config.InitData.UserStatusMapper.Asset.Gold));
        Touch("StaffScheduleComponent");
        Touch("StaffSlot: 0x0");
        game.Press("Choose");
        game.Press("START");
        game.CloseAll();
        game.Wait(61);
        Assert.Contains("Lessons finished|Kit", PopupText);
        Assert.True(ScenarioPlayer.IsOpen);
        // CloseAll would go on with popups that open later, but the next step waits for the popup
        // with the rewards to be open.
        BootedGame.Popups.Single().CloseAndDestroy();
        game.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_STORY_PLAYER && BootedGame.Popups.Length > 0
        ); // The popup shows the rewards of the quest.
        game.CloseAll();
        game.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST);
        Assert.True(story.GetMainQuestClear(questId));
        // The gold is the same as before the story, so what the story added and the lesson cost
        // cancel out for the player.
        Assert.Equal(
            (gold, staffCount, false),
            (
                Gold,
                Player.StaffManager.GetStaffCount(),
                Player.CharacterManager.GetCharacterDataByInvenId(starId)!.IsScheduled()
            )
        );
        // The lesson of the story must not reach the server as a real one.
        Assert.DoesNotContain(game.Connection.SentCommands, static command => command.StartsWith("staff"));

        // Clicks the first trigger in the control with this name. The game settles before each
        // search, because the guide and the control may appear only after the previous step.
        void Touch(string control)
        {
            game.Settle();
            // The explanation of the guide has to be closed first.
            SceneObject.Root.FindInChildren<DudeTutorialGuide>()?.Object.FindInChildren<Trigger>()!.Click();
            game.Settle();
            SceneObject.Find(control)!.FindAllInChildren<Trigger>()[0].Click();
            game.Settle();
        }
    }

    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_STAFF_TRAINING)]
    [InlineData(GameDefine.ENUM_SCENE_TOTAL_SCHEDULE)]
    [InlineData(GameDefine.ENUM_SCENE_AWAKE_TOUR)]
    public void An_idle_frame_allocates_nothing(int scene)
    {
        AddToPlan("Tessa");
        game.Press("START");
        game.CloseAll();
        if (scene != GameDefine.ENUM_SCENE_STAFF_TRAINING)
            game.OpenScene(scene);
        // Lets the work of opening the scene end, so that the frames measured are idle ones. The
        // lesson is still running.
        game.Game.Advance(5);
        Assert.Equal(0, FrameMemory.Measure());
    }
}
