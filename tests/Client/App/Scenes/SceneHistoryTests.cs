/*
 * Checks the history of opened scenes and the back key that walks through it. The history is one
 * shared SceneStack instance, which the tests either fill by opening scenes through the fixture or
 * clear and fill by hand. Entries reads it as scene IDs, oldest first, and PressBack sends one key
 * press and waits for the scene change that may follow.
 */
using Orrik.Host;

namespace Velmora.Tests;

public sealed class SceneHistoryTests : IDisposable
{
    readonly SceneFixture fixture = new(4, 36, 33, 37);

    public void Dispose() => fixture.Dispose();

    static int[] Entries => [.. SceneStack.Instance.Save().Select(static entry => entry.SceneId)];

    [Fact]
    public void The_back_key_opens_previous_scenes_with_their_data_and_finally_the_lobby()
    {
        fixture.OpenScene(36);
        var data = fixture.Current.InitData;
        fixture.OpenScene(33);
        // Forgets the first load of scene 36, so that the check below concerns only the way back.
        SceneFixture.Events.Clear();

        PressBack();
        Assert.Equal(36, SceneManager.CurrentSceneId);
        Assert.Same(data, fixture.Current.InitData);
        Assert.DoesNotContain("36 loads", SceneFixture.Events);

        PressBack();
        // Two presses leave just the lobby's entry. A third still ends in scene 4, and its start
        // parameter tells that it was reached by going back.
        Assert.Equal([4], Entries);
        PressBack();
        Assert.Equal(4, SceneManager.CurrentSceneId);
        Assert.True(fixture.Current.StartParams is [MainSceneParam { WentBack: true }]);
    }

    [Fact]
    public void Going_back_from_an_unrecorded_scene_skips_the_newest_entry()
    {
        SceneStack.Instance.AddExcludeType(37);
        fixture.OpenScene(36);
        fixture.OpenScene(33);
        fixture.OpenScene(37);
        Assert.Equal([4, 36, 33], Entries);

        // Scene 37 left no entry, so the newest one is 33. It is skipped, 36 opens, and 4 and 36
        // remain.
        PressBack();
        Assert.Equal((36, 2), (SceneManager.CurrentSceneId, Entries.Length));
    }

    /// <summary>Entries may have been removed from the history before.</summary>
    [Theory]
    [InlineData(0, 4, 36)]
    [InlineData(3, 36)]
    public void Opening_the_current_scene_again_replaces_its_entry(int removedEntries, params int[] expected)
    {
        fixture.OpenScene(36);
        // Removing three of two entries empties the history, so the scene opened next is its sole
        // entry. Removing none leaves 4 and 36, and 36 must not appear twice.
        SceneStack.Instance.RemoveLast(removedEntries);
        fixture.OpenScene(36);
        Assert.Equal(expected, Entries);
        Assert.Same(fixture.Current.InitData, SceneStack.Instance.Save()[^1].InitData);
    }

    [Fact]
    public void The_history_keeps_the_newest_hundred_entries()
    {
        var history = SceneStack.Instance;
        history.Clear();
        // Pushes 101 entries, 100 to 200, so the oldest one has to give way and 101 becomes the
        // first.
        for (int i = 100; i < 201; i++)
            history.Push(CreateEntry(i));
        Assert.Equal((100, 101, 200), (Entries.Length, Entries[0], Entries[^1]));

        Assert.True(history.Pop(out var newest));
        Assert.Equal(200, newest!.SceneId);
        history.Clear();
        Assert.False(history.Pop(out newest));
        Assert.Null(newest);
    }

    [Fact]
    public void The_text_of_the_history_lists_its_scenes()
    {
        var history = SceneStack.Instance;
        history.Clear();
        history.Push(CreateEntry(4, new TestScene.Data()));
        history.Push(CreateEntry(36));
        Assert.Equal(" -> Data -> 36", history.ToString()); // Only an entry without data is named by its ID.
    }

    [Fact]
    public void The_back_key_does_nothing_while_input_is_locked_or_the_screen_disables_it()
    {
        fixture.OpenScene(36);
        using (InputLock.Acquire())
            PressBack();
        Assert.Equal(36, SceneManager.CurrentSceneId);

        fixture.Current.SceneConfig!.BackBtnEnabled = false;
        PressBack();
        Assert.Equal(36, SceneManager.CurrentSceneId);
    }

    static SceneStackContext CreateEntry(int sceneId, SceneInitData? data = null) =>
        new(sceneId, data, MultiTemplateIndex: 0);

    void PressBack()
    {
        Keys.Press(Key.Escape);
        // A frame has to pass while the key is down, or the game would not see the press.
        fixture.Host.Step();
        Keys.Release(Key.Escape);
        fixture.WaitForSceneChange();
    }
}
