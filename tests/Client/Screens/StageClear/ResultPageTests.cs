using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class ResultPageTests : IDisposable
{
    const string Manager = "manager";

    readonly ResultWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(Quick_Normal, StageClearSceneParam.Song, true, 100, "ResultStatusPage UserStatusPage manager")]
    [InlineData(Quick_Normal, StageClearSceneParam.Song, true, 0, "ResultStatusPage UserStatusPage manager")]
    [InlineData(Rank_Normal, StageClearSceneParam.Rank, true, 100, "ResultStatusPage RankStatusPage manager")]
    [InlineData(MainQuest_Normal, StageClearSceneParam.Story, true, 100, "ResultStatusPage UserStatusPage 43")]
    [InlineData(MainQuest_Normal, StageClearSceneParam.Story, true, 0, "ResultStatusPage 43")]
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
    public void Each_mode_has_its_pages_and_its_way_out(
        StageSubModeType mode,
        int layout,
        bool win,
        int exp,
        string road
    )
    {
        world.Open(ResultWorld.PlayOf(mode, layout, win, exp));
        List<string> seen = [];
        while (End() == null)
        {
            world.Until(() => End() != null || world.Page is { } page && page.GetType().Name != seen.LastOrDefault());
            if (End() != null)
                break;
            seen.Add(world.Page!.GetType().Name);
            world.GoOn();
        }
        Assert.Equal(road, string.Join(' ', seen.Append(End())));
        world.UntilFree();
        world.Until(static () => !InputLock.LockInputState);
        Assert.Equal(1, Clock.Scale);

        string? End() =>
            SceneManager.CurrentSceneId != GameDefine.ENUM_SCENE_QUICK_STAGE_CLEAR ? $"{SceneManager.CurrentSceneId}"
            : world.Config.Object.Below<ManagerPage>() != null ? Manager
            : world.Logged.Any(static line => line.Contains("getPvpInfo")) ? "duels" // asks whether they are open
            : world.Front.Shown.Find(static shown => shown == "ADVENTURE_SEASON_JUST_CLOSE_NOTICE");
    }

    /// <summary>A song of the rehearsal is played once, and only quick play lets her choose other stars.</summary>
    [Theory]
    [InlineData(Quick_Normal, StageClearSceneParam.Song, "Home Songs Difficulty Another song Again")]
    [InlineData(Rank_Normal, StageClearSceneParam.Rank, "Home Songs Again")]
    [InlineData(GhostPvp_Rehearsal, StageClearSceneParam.Rehearsal, "Home Songs")]
    public void The_manager_offers_what_the_mode_allows(StageSubModeType mode, int layout, string ways)
    {
        world.Open(ResultWorld.PlayOf(mode, layout)).Until(() => world.Page != null);
        world.Config.OpenManagerPage();
        Assert.Equal(
            ways,
            string.Join(
                ' ',
                world
                    .Config.Object.Below<ManagerPage>()!
                    .Object.AllBelow<VL2ButtonDirection>()
                    .Select(static button => button.Text)
            )
        );
    }

    /// <summary>Whenever a key comes, nothing is left out, and every number ends as it should.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(1.1)]
    [InlineData(1.5)]
    [InlineData(2.4)]
    [InlineData(3.3)]
    public void A_hurried_result_is_whole(double second)
    {
        world.Open(ResultWorld.PlayOf(Quick_Normal, StageClearSceneParam.Song));
        double start = Clock.Time;
        world.Until(() => Clock.Time - start > second);
        Keys.Press(Key.Space);
        Keys.Release(Key.Space);
        world.Until(() => world.Page != null);
        world.Until(() => Clock.Time - start > 12, step: 0.1); // whatever still ran is through
        const string told = "ResultStatusPage.OnAnimationEvent : ";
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
            world
                .Logged.Where(static line => line.StartsWith(told, StringComparison.Ordinal))
                .Select(static line => line[told.Length..])
        );
        var words = world.Page!.Object.AllBelow<Label>().Select(static label => label.Text).ToList();
        Assert.All(["345,678", "300", "20", "5", "2", "200", "A"], number => Assert.Contains(number, words));
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>"Again" costs stamina, and comes to where "Next" was.</summary>
    [Fact]
    public void A_double_press_starts_no_new_play()
    {
        world.Open(ResultWorld.PlayOf(Quick_Normal, StageClearSceneParam.Song));
        world.Until(() => world.Page is ResultStatusPage);
        world.GoOn();
        world.Until(() => world.Page is UserStatusPage);
        var next = world.Page!.Object.Below<VL2ButtonDirection>()!;
        var place = Camera.Of(next.Object)!.ToScreen(next.Object.ToWorld(default));
        for (int i = 0; i < 4; i++)
            Press();
        Assert.NotNull(world.Config.Object.Below<ManagerPage>());
        Assert.False(IsPlaying());

        world.UntilFree();
        world.Until(static () => !InputLock.LockInputState);
        Press();
        Assert.True(IsPlaying());

        bool IsPlaying() => world.Logged.Any(static line => line.Contains("quick.quickPreview"));

        void Press()
        {
            int finger = Touches.Press(new(place.X, place.Y));
            GameHost.Current!.Step(0.06);
            Touches.Release(finger);
            GameHost.Current.Step(0.06);
        }
    }

    [Fact]
    public void A_page_that_comes_back_stands_as_it_was_left()
    {
        world.Open(ResultWorld.PlayOf(Quick_Normal, StageClearSceneParam.Song));
        world.Until(() => world.Page is ResultStatusPage);
        world.GoOn();
        world.Until(() => world.Page is UserStatusPage);
        ((UserStatusPage)world.Page!).OnClickLeftArrow();
        world.Until(() => world.Page is ResultStatusPage);
        int events = world.Logged.Count(static line => line.Contains("OnAnimationEvent"));
        world.GoOn();
        world.Until(() => world.Page is UserStatusPage);
        Assert.Equal(events, world.Logged.Count(static line => line.Contains("OnAnimationEvent")));
        world.GoOn();
        world.Until(() => world.Config.Object.Below<ManagerPage>() != null);
    }
}
