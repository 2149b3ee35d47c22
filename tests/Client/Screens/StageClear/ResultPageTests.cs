using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class ResultPageTests : IDisposable
{
    const string Manager = "manager";
    const string Duels = "duels";
    const string StoryMap = "map";

    readonly StageClearFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData(Quick_Normal, StageClearSceneParam.Song, true, 100, "ResultStatusPage UserStatusPage manager")]
    [InlineData(Quick_Normal, StageClearSceneParam.Song, true, 0, "ResultStatusPage UserStatusPage manager")]
    [InlineData(Rank_Normal, StageClearSceneParam.Rank, true, 100, "ResultStatusPage RankStatusPage manager")]
    [InlineData(MainQuest_Normal, StageClearSceneParam.Story, true, 100, "ResultStatusPage UserStatusPage map")]
    [InlineData(MainQuest_Normal, StageClearSceneParam.Story, true, 0, "ResultStatusPage map")]
    [InlineData(GhostPvp_Normal, StageClearSceneParam.Duel, true, 0, "PVPResultStatusPage PVPStatusPage duels")]
    [InlineData(GhostPvp_Revenge, StageClearSceneParam.Duel, false, 100, "PVPResultStatusPage PVPStatusPage duels")]
    [InlineData(GhostPvp_Normal, StageClearSceneParam.Duel, false, 0, "PVPResultStatusPage duels")]
    [InlineData(GhostPvp_Rehearsal, StageClearSceneParam.Rehearsal, true, 0, "ResultStatusPage manager")]
    [InlineData(
        Adventure_Normal,
        StageClearSceneParam.Adventure,
        true,
        0,
        "AdventureResultPage ADVENTURE_SEASON_JUST_CLOSE_NOTICE"
    )]
    [InlineData(
        Adventure_Normal,
        StageClearSceneParam.Adventure,
        false,
        0,
        "AdventureResultPage ADVENTURE_SEASON_JUST_CLOSE_NOTICE"
    )]
    public void Each_mode_shows_its_pages_and_then_opens_the_right_screen(
        StageSubModeType mode,
        int layout,
        bool win,
        int exp,
        string expectedSteps
    )
    {
        fixture.Open(StageClearFixture.CreateResult(mode, layout, win, exp));
        List<string> steps = [];
        while (FindDestination() == null)
        {
            fixture.WaitUntil(() => FindDestination() != null || IsNewPageOpen());
            if (FindDestination() != null)
                break;
            steps.Add(fixture.Page!.GetType().Name);
            fixture.PressContinue();
        }
        Assert.Equal(expectedSteps, string.Join(' ', steps.Append(FindDestination())));
        fixture.WaitUntilIdle();
        fixture.WaitUntil(static () => !InputLock.LockInputState);
        Assert.Equal(1, Clock.Scale);

        bool IsNewPageOpen() => fixture.Page is { } page && page.GetType().Name != steps.LastOrDefault();

        // Returns what has followed the pages: a scene, the manager's page, duels or a message. Null if a page is open.
        string? FindDestination()
        {
            if (SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_MAIN_QUEST)
                return StoryMap;
            if (SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR)
                return $"scene {SceneManager.CurrentSceneId}";
            if (fixture.Config.Object.FindInChildren<ManagerPage>() != null)
                return Manager;
            if (fixture.Logged.Any(static line => line.Contains("getPvpInfo")))
                return Duels; // Before duels open, the game requests whether they are available.
            return fixture.UI.Shown.Find(static shown => shown == "ADVENTURE_SEASON_JUST_CLOSE_NOTICE");
        }
    }

    /// <summary>
    /// A song of the rehearsal can't be played again, and only quick play offers another difficulty or song.
    /// </summary>
    [Theory]
    [InlineData(Quick_Normal, StageClearSceneParam.Song, "Again Home Songs Difficulty Another song")]
    [InlineData(Rank_Normal, StageClearSceneParam.Rank, "Again Home Songs")]
    [InlineData(GhostPvp_Rehearsal, StageClearSceneParam.Rehearsal, "Home Songs")]
    public void The_page_of_the_manager_has_the_buttons_of_the_mode(StageSubModeType mode, int layout, string buttons)
    {
        fixture.Open(StageClearFixture.CreateResult(mode, layout)).WaitUntil(() => fixture.Page != null);
        fixture.Config.OpenManagerPage();
        var texts = fixture
            .Config.Object.FindInChildren<ManagerPage>()!
            .Object.FindAllInChildren<VL2ButtonDirection>()
            .Select(static button => button.Text);
        Assert.Equal(buttons, string.Join(' ', texts));
    }

    /// <summary>
    /// A key fast-forwards the animation. At any moment, all its events still occur and all numbers end with their
    /// final value.
    /// </summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(1.1)]
    [InlineData(1.5)]
    [InlineData(2.4)]
    [InlineData(3.3)]
    public void A_fast_forwarded_result_is_complete(double keyTime)
    {
        fixture.Open(StageClearFixture.CreateResult(Quick_Normal, StageClearSceneParam.Song));
        double start = Clock.Time;
        fixture.WaitUntil(() => Clock.Time - start > keyTime);
        Keys.Press(Key.Space);
        Keys.Release(Key.Space);
        fixture.WaitUntil(() => fixture.Page != null);
        fixture.WaitUntil(() => Clock.Time - start > 12, step: 0.1); // By then, all other animations have ended, too.
        const string prefix = "ResultStatusPage.OnAnimationEvent : ";
        Assert.Equal(
            [
                "StartAniPerfectPlus",
                "StartAniPerfect",
                "StartAniGood",
                "StartAniBreak",
                "StartAniCombo",
                "CanSkipNow",
                "StartScoreRolling",
                "PlayNarrStageClear",
                "PlayNarrPerfectPlay",
                "PlayNarrAllComboPlay",
                "PlayNarrNewRecordPlay",
                "AllResultSequenceEnd",
            ],
            fixture
                .Logged.Where(static line => line.StartsWith(prefix, StringComparison.Ordinal))
                .Select(static line => line[prefix.Length..])
        );
        var texts = fixture.Page!.Object.FindAllInChildren<Label>().Select(static label => label.Text).ToList();
        Assert.All(["345,678", "300", "20", "5", "2", "200", "A"], number => Assert.Contains(number, texts));
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>
    /// The last page opens by itself when the last popup has closed, so the player may still click on "Next". "Again"
    /// would start a play, which costs stamina.
    /// </summary>
    [Theory]
    [InlineData(Quick_Normal, StageClearSceneParam.Song)]
    [InlineData(Rank_Normal, StageClearSceneParam.Rank)]
    [InlineData(GhostPvp_Rehearsal, StageClearSceneParam.Rehearsal)]
    public void The_last_page_has_no_button_where_the_next_button_was(StageSubModeType mode, int layout)
    {
        fixture.Open(StageClearFixture.CreateResult(mode, layout)).WaitUntil(() => fixture.Page != null);
        var next = fixture.Page!.Object.FindInChildren<VL2ButtonDirection>()!;
        var position = GetScreenPosition(next);
        var pressed = OpenManagerPage();
        for (int i = 0; i < 10; i++)
            Click(position, pressSeconds: 0.1);
        Assert.Empty(pressed);
    }

    [Fact]
    public void The_last_page_ignores_clicks_while_its_buttons_appear()
    {
        fixture
            .Open(StageClearFixture.CreateResult(Quick_Normal, StageClearSceneParam.Song))
            .WaitUntil(() => fixture.Page != null);
        var pressed = OpenManagerPage();
        var again = fixture.Config.Object.FindInChildren<ManagerPage>()!.Object.FindInChildren<VL2ButtonDirection>()!;
        for (int i = 0; i < 5; i++)
            Click(GetScreenPosition(again), pressSeconds: 0.05);
        Assert.Empty(pressed);

        fixture.WaitUntil(static () => !InputLock.LockInputState);
        Click(GetScreenPosition(again), pressSeconds: 0.05);
        Assert.Equal(["Again"], pressed);
    }

    /// <summary>Opens the page of the manager. The result lists the buttons that are pressed from now on.</summary>
    List<string> OpenManagerPage()
    {
        List<string> pressed = [];
        fixture.Config.OpenManagerPage();
        var page = fixture.Config.Object.FindInChildren<ManagerPage>()!;
        foreach (var button in page.Object.FindAllInChildren<VL2ButtonDirection>())
            button.OnClick(() => pressed.Add(button.Text));
        return pressed;
    }

    static Vector2 GetScreenPosition(Widget widget)
    {
        var position = Camera.FindFor(widget.Object)!.ToScreen(widget.Object.ToWorld(default));
        return new(position.X, position.Y);
    }

    static void Click(Vector2 position, double pressSeconds)
    {
        int finger = Touches.Press(position);
        GameHost.Current!.Step(pressSeconds);
        Touches.Release(finger);
        GameHost.Current.Step(pressSeconds);
    }

    /// <summary>After a song of the story, the player would return to the map at once.</summary>
    [Fact]
    public void A_double_click_does_not_skip_a_page()
    {
        fixture.Open(StageClearFixture.CreateResult(MainQuest_Normal, StageClearSceneParam.Story));
        fixture.WaitUntil(() => fixture.Page is ResultStatusPage);
        var next = fixture.Page!.Object.FindInChildren<VL2ButtonDirection>()!;
        next.OnClickTrigger();
        GameHost.Current!.Step(0.1);
        next.OnClickTrigger();
        fixture.WaitUntil(() => fixture.Page is UserStatusPage, timeout: 3);
    }

    [Fact]
    public void Returning_to_a_page_does_not_repeat_its_animation()
    {
        fixture.Open(StageClearFixture.CreateResult(Quick_Normal, StageClearSceneParam.Song));
        fixture.WaitUntil(() => fixture.Page is ResultStatusPage);
        fixture.PressContinue();
        fixture.WaitUntil(() => fixture.Page is UserStatusPage);
        ((UserStatusPage)fixture.Page!).OnClickLeftArrow();
        fixture.WaitUntil(() => fixture.Page is ResultStatusPage);
        int events = fixture.Logged.Count(static line => line.Contains("OnAnimationEvent"));
        fixture.PressContinue();
        fixture.WaitUntil(() => fixture.Page is UserStatusPage);
        Assert.Equal(events, fixture.Logged.Count(static line => line.Contains("OnAnimationEvent")));
        fixture.PressContinue();
        fixture.WaitUntil(() => fixture.Config.Object.FindInChildren<ManagerPage>() != null);
    }
}
