/*
 * Checks the covers that hide a scene change: they appear, stay, lock the input and have to give
 * it back when they go. Most tests drive the static InternalSceneTransition directly and step the
 * host until its callbacks come; others go through the current scene. The lock is checked at the
 * end because a cover that left one behind would block the game.
 */
using Orrik.Host;

namespace Velmora.Tests;

public sealed class TransitionTests : IDisposable
{
    readonly SceneFixture fixture = new(4, 36);

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData("DEFAULT")]
    [InlineData("TYPE_A")]
    [InlineData("TYPE_B")]
    [InlineData("UNKNOWN")]
    public void A_cover_stays_until_it_is_removed(string key)
    {
        bool covered = false;
        bool uncovered = false;
        InternalSceneTransition.SelectTransition(key, "SCENE_QUICKPLAY");
        InternalSceneTransition.OpenFadeOut(() => covered = true);
        while (!covered)
            fixture.Host.Step();
        // Nobody asks for the removal in these frames, so time alone must not end the cover.
        fixture.RunFrames(100);
        Assert.True(InternalSceneTransition.IsFadeOut && !Touches.ReachWidgets);

        double closingStart = Clock.Time;
        InternalSceneTransition.CloseFadeOut(() => uncovered = true);
        while (!uncovered)
            fixture.Host.Step();
        Assert.True(Clock.Time - closingStart >= 0.1); // The delay before the cover disappears.
        Assert.True(!InternalSceneTransition.IsFadeOut && Touches.ReachWidgets);
        Assert.DoesNotContain(
            fixture.Host.UiRoot.Children,
            static child => child.Active && child.Get<SceneTransition>() != null
        );
    }

    /// <summary>In the second case, the tables name a star, but there is no image of her.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("1,BASIC,1\n")]
    public void A_missing_star_image_does_not_block_the_transition(string stars)
    {
        // The table data is static. It is set just for this test and taken away at the end, so
        // that other covers are tested without it.
        VL2Util.tableDataManager = new();
        VL2Util.tableDataManager.CharacterManager.With(
            ("character/vl2_bt_character", "character_id,type,is_use\n" + stars),
            ("character/characterName_cn", "character_id,name\n1,Mira\n")
        );
        A_cover_stays_until_it_is_removed("TYPE_B");
        VL2Util.tableDataManager = null;
    }

    [Fact]
    public void A_new_cover_replaces_the_current_one()
    {
        int first = 0;
        int second = 0;
        InternalSceneTransition.OpenFadeOut(() => first++);
        // The first cover is still on its way after three frames. Once replaced, it never calls
        // back, and only the second callback counts.
        fixture.RunFrames(3);
        InternalSceneTransition.OpenFadeOut(() => second++);
        fixture.RunFrames(60);
        Assert.Equal((0, 1), (first, second));

        InternalSceneTransition.CloseFadeOut();
        fixture.WaitForSceneChange();
        Assert.False(InputLock.LockInputState);
    }

    [Fact]
    public void A_cover_can_be_removed_as_soon_as_it_covers_the_screen()
    {
        // The removal starts from within the callback that reports the cover as complete, so
        // opening has to be finished with its own state by then.
        fixture.Current.FadeOut(fixture.Current.FadeIn);
        fixture.WaitForSceneChange();
        Assert.False(InputLock.LockInputState);
    }

    [Theory]
    [InlineData(1_800_000, true)]
    [InlineData(1_800_001, false)]
    public void A_scene_stops_its_tasks_after_a_pause_of_more_than_half_an_hour(int milliseconds, bool continues)
    {
        int runs = 0;
        fixture.Current.Tasks.Add(() => runs++);
        InternalSceneTransition.OpenFadeOut();
        SceneManager.Suspend();
        // A frame takes at most 0.1 s before scaling, so scale one of 0.05 s to the length of the pause.
        Clock.Scale = milliseconds / 1000.0 * 20;
        // For 1,800,000 ms the scale is 36,000 and this frame lasts 1,800 s, which the tasks
        // survive. One millisecond more ends them.
        fixture.Host.Step(0.05);
        Clock.Scale = 1;
        SceneManager.Resume();
        fixture.Host.Step(0);
        // Forgets the runs up to the return, so that only the next full frame counts.
        runs = 0;
        fixture.Host.Step();

        // After too long a pause the cover and its lock have to go with the tasks, since no task
        // is left to remove them.
        Assert.Equal((continues, continues), (runs > 0, InternalSceneTransition.IsFadeOut));
        Assert.Equal(continues, InputLock.LockInputState);
    }
}
