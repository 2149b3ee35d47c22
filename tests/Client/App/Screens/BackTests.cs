/*
 * Each test starts in scene 36 with scene 4 behind it, so the current scene ID tells whether a
 * press of the back key got through to the history. Popups and handlers write to the fixture's
 * event list, which shows who reacted and in what order. Locks, the screen's setting, popups and a
 * running story can each stop the key before that.
 */
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The order in which popups, handlers and the scene history react to the back key.</summary>
public sealed class BackTests : IDisposable
{
    readonly PopupFixture fixture = new();

    public BackTests() => fixture.Scenes.OpenScene(36);

    public void Dispose()
    {
        // The story player is a single shared instance and would otherwise still be there for the
        // next test.
        ScenarioPlayer.DestroyInstance();
        fixture.Dispose();
    }

    SceneHostConfig Config => fixture.Scenes.Current.SceneConfig!;

    [Theory]
    [InlineData("nobody", 4, "")]
    [InlineData("a lock", 36, "")]
    [InlineData("a screen without a way back", 36, "")]
    [InlineData("a popup", 36, "popup opens, popup closes")]
    [InlineData("a popup that stays", 36, "popup opens")]
    [InlineData("the second of three handlers", 36, "first, second")]
    [InlineData("no handler", 4, "first, third")]
    public void The_back_key_stops_at_the_first_handler_that_consumes_it(string consumer, int sceneAfter, string events)
    {
        var locked = consumer == "a lock" ? InputLock.Acquire() : null;
        Config.BackBtnEnabled = consumer != "a screen without a way back";
        // Every case but "nobody" has the first and third handler. An empty event list therefore
        // proves that a lock or a disabled key stops the press before the handlers, and a popup
        // does so even if it refuses to close.
        if (consumer != "nobody")
            Config.OnPressedBackButtonEvent += () => HandleBack("first", false);
        if (consumer.StartsWith("the second"))
            Config.OnPressedBackButtonEvent += () => HandleBack("second", true);
        if (consumer != "nobody")
            Config.OnPressedBackButtonEvent += () => HandleBack("third", false);
        if (consumer.StartsWith("a popup"))
        {
            var popup = fixture.CreatePopup("popup");
            popup.CloseableByBackButton = consumer == "a popup";
            popup.Open();
            fixture.Advance();
        }
        fixture.PressBack();
        locked?.Dispose();
        fixture.Scenes.WaitForSceneChange();
        Assert.Equal((sceneAfter, events), (SceneManager.CurrentSceneId, fixture.TakeEvents()));

        bool HandleBack(string name, bool consumes)
        {
            fixture.Events.Add(name);
            // A result of true ends the round: the third handler is not asked after the second
            // consumed the key.
            return consumes;
        }
    }

    [Fact]
    public void Leaving_a_story_requires_a_confirmation()
    {
        var story = ScenarioPlayer.CreateInstance();
        story.MainQuestData = new(new(), null, null);
        fixture.CreatePopup("popup").Open();
        fixture.Advance();

        fixture.PressBack();
        Assert.True(story.IsShowCancelPopup && NewCommonPopup.IsActivePopups);
        Assert.Contains(
            fixture.Scenes.Host.UiRoot.Children,
            static child =>
                child.Get<NewCommonPopup>() != null && child.Get<Panel>() is { Depth: 9999, SortingOrder: 1 }
        );

        fixture.PressBack(); // Counts as the answer "no".
        Assert.False(story.IsShowCancelPopup || NewCommonPopup.IsActivePopups);
        // Neither press reached the popup below the question or the history: the popup never
        // reported closing, and the scene is the same.
        Assert.Equal((36, "popup opens"), (SceneManager.CurrentSceneId, fixture.TakeEvents()));
    }
}
