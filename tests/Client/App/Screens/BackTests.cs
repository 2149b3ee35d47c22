using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Who takes the back key.</summary>
public sealed class BackTests : IDisposable
{
    readonly PopupWorld world = new();

    public BackTests() => world.Scenes.Go(36);

    public void Dispose()
    {
        ScenarioPlayer.DestroyInstance();
        world.Dispose();
    }

    SceneHostConfig Config => world.Scenes.Current.SceneConfig!;

    [Theory]
    [InlineData("nobody", 4, "")]
    [InlineData("a lock", 36, "")]
    [InlineData("a screen without a way back", 36, "")]
    [InlineData("a popup", 36, "popup opens, popup closes")]
    [InlineData("a popup that stays", 36, "popup opens")]
    [InlineData("the second of three handlers", 36, "first, second")]
    [InlineData("no handler", 4, "first, third")]
    public void TheFirstThatWantsItTakesIt(string taker, int sceneAfter, string told)
    {
        var locked = taker == "a lock" ? InputLock.Take() : null;
        Config.BackBtnEnabled = taker != "a screen without a way back";
        if (taker != "nobody")
            Config.OnPressedBackButtonEvent += () => Tell("first", taker == "a lock");
        if (taker.StartsWith("the second"))
            Config.OnPressedBackButtonEvent += () => Tell("second", true);
        if (taker != "nobody")
            Config.OnPressedBackButtonEvent += () => Tell("third", false);
        if (taker.StartsWith("a popup"))
        {
            var popup = world.Make("popup");
            popup.CloseableByBackButton = taker == "a popup";
            popup.Open();
            world.Pass();
        }
        world.PressBack();
        locked?.Dispose();
        world.Scenes.UntilFree();
        Assert.Equal((sceneAfter, told), (SceneManager.CurrentSceneId, world.Tells()));

        bool Tell(string name, bool takes)
        {
            world.Told.Add(name);
            return takes;
        }
    }

    [Fact]
    public void AStoryIsLeftOnlyAfterAQuestion()
    {
        var story = ScenarioPlayer.CreateInstance();
        story.MainQuestData = new(new(), null, null);
        world.Make("popup").Open();
        world.Pass();

        world.PressBack();
        Assert.True(story.IsShowCancelPopup && NewCommonPopup.IsActivePopups);
        Assert.Contains(
            world.Scenes.Host.Ui.Children,
            static child =>
                child.Get<NewCommonPopup>() != null && child.Get<Panel>() is { Depth: 9999, SortingOrder: 1 }
        );

        world.PressBack(); // it is a "no"
        Assert.False(story.IsShowCancelPopup || NewCommonPopup.IsActivePopups);
        Assert.Equal((36, "popup opens"), (SceneManager.CurrentSceneId, world.Tells()));
    }
}
