using Orrik.Host;

namespace Velmora.Tests;

public sealed class SceneHistoryTests : IDisposable
{
    readonly SceneWorld world = new(4, 36, 33, 37);

    public void Dispose() => world.Dispose();

    static int[] Entries => [.. SceneStack.Instance.Save().Select(static entry => entry.SceneId)];

    [Fact]
    public void EscapeLeadsBackWithTheOldDataAndAtLastToTheLobby()
    {
        world.Go(36);
        var data = world.Current.InitData;
        world.Go(33);
        SceneWorld.Told.Clear();

        PressBack();
        Assert.Equal(36, SceneManager.CurrentSceneId);
        Assert.Same(data, world.Current.InitData);
        Assert.DoesNotContain("36 loads", SceneWorld.Told);

        PressBack();
        Assert.Equal([4], Entries);
        PressBack();
        Assert.Equal(4, SceneManager.CurrentSceneId);
        Assert.True(world.Current.StartedWith is [MainSceneParam { WentBack: true }]);
    }

    [Fact]
    public void ASceneThatIsNeverRecordedStillTakesTheNewestEntryAlong()
    {
        SceneStack.Instance.AddExcludeType(37);
        world.Go(36);
        world.Go(33);
        world.Go(37);
        Assert.Equal([4, 36, 33], Entries);

        PressBack();
        Assert.Equal((36, 2), (SceneManager.CurrentSceneId, Entries.Length));
    }

    /// <summary>Also after a message that has cut the way back.</summary>
    [Theory]
    [InlineData(0, 4, 36)]
    [InlineData(3, 36)]
    public void WhoOpensHerOwnSceneAgainComesBackToWhatItShowsNow(int forgotten, params int[] left)
    {
        world.Go(36);
        SceneStack.Instance.Forget(forgotten);
        world.Go(36);
        Assert.Equal(left, Entries);
        Assert.Same(world.Current.InitData, SceneStack.Instance.Save()[^1].InitData);
    }

    [Fact]
    public void TheOldestOfAHundredEntriesGoes()
    {
        var history = SceneStack.Instance;
        history.Clear();
        for (int i = 100; i < 201; i++)
            history.Push(new(i, null, 0));
        Assert.Equal((100, 101, 200), (Entries.Length, Entries[0], Entries[^1]));

        Assert.True(history.Pop(out var newest));
        Assert.Equal(200, newest!.SceneId);
        history.Clear();
        Assert.False(history.Pop(out newest));
        Assert.Null(newest);
    }

    [Fact]
    public void ItTellsWhereThePlayerCameThrough()
    {
        var history = SceneStack.Instance;
        history.Clear();
        history.Push(new(4, new TestScene.Data(), 0));
        history.Push(new(36, null, 0));
        Assert.Equal(" -> Data -> 36", history.ToString());
    }

    [Fact]
    public void TheBackKeyWaitsWhileInputIsLocked()
    {
        world.Go(36);
        using (InputLock.Take())
            PressBack();
        Assert.Equal(36, SceneManager.CurrentSceneId);

        world.Current.SceneConfig!.BackBtnEnabled = false;
        PressBack();
        Assert.Equal(36, SceneManager.CurrentSceneId);
    }

    void PressBack()
    {
        Keys.Press(Key.Escape);
        world.Host.Step();
        Keys.Release(Key.Escape);
        world.UntilFree();
    }
}
