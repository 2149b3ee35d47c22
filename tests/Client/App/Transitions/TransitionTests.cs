using Orrik.Host;

namespace Velmora.Tests;

public sealed class TransitionTests : IDisposable
{
    readonly SceneWorld world = new(4, 36);

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("DEFAULT")]
    [InlineData("TYPE_A")]
    [InlineData("TYPE_B")]
    [InlineData("UNKNOWN")]
    public void ACoverComesStaysAndGoes(string key)
    {
        bool covered = false;
        bool uncovered = false;
        InternalSceneTransition.SelectTransition(key, "SCENE_QUICKPLAY");
        InternalSceneTransition.OpenFadeOut(() => covered = true);
        while (!covered)
            world.Host.Step();
        world.Steps(100);
        Assert.True(InternalSceneTransition.IsFadeOut && !Touches.ReachWidgets);

        double closes = Clock.Time;
        InternalSceneTransition.CloseFadeOut(() => uncovered = true);
        while (!uncovered)
            world.Host.Step();
        Assert.True(Clock.Time - closes >= 0.1);
        Assert.True(!InternalSceneTransition.IsFadeOut && Touches.ReachWidgets);
        Assert.DoesNotContain(
            world.Host.Ui.Children,
            static child => child.Active && child.Get<SceneTransition>() != null
        );
    }

    /// <summary>Her name is there, but she herself stays away.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("1,BASIC,1\n")]
    public void AStarWithoutAPictureKeepsNobodyWaiting(string stars)
    {
        VL2Util.tableDataManager = new();
        VL2Util.tableDataManager.CharacterManager.With(
            ("character/vl2_bt_character", "character_id,type,is_use\n" + stars),
            ("character/characterName_cn", "character_id,name\n1,Mira\n")
        );
        ACoverComesStaysAndGoes("TYPE_B");
        VL2Util.tableDataManager = null;
    }

    [Fact]
    public void ACoverOverACoverStartsAnew()
    {
        int first = 0;
        int second = 0;
        InternalSceneTransition.OpenFadeOut(() => first++);
        world.Steps(3);
        InternalSceneTransition.OpenFadeOut(() => second++);
        world.Steps(60);
        Assert.Equal((0, 1), (first, second));

        InternalSceneTransition.CloseFadeOut();
        world.UntilFree();
        Assert.False(InputLock.LockInputState);
    }

    [Fact]
    public void ACoverThatIsLiftedAsSoonAsItStandsGoes()
    {
        world.Current.FadeOut(world.Current.FadeIn);
        world.UntilFree();
        Assert.False(InputLock.LockInputState);
    }

    [Theory]
    [InlineData(1_800_000, true)]
    [InlineData(1_800_001, false)]
    public void AfterHalfAnHourOfSleepTheSceneDropsWhatItDid(int milliseconds, bool goesOn)
    {
        int runs = 0;
        world.Current.Tasks.Add(() => runs++);
        InternalSceneTransition.OpenFadeOut();
        SceneManager.Suspend();
        Clock.Scale = milliseconds / 1000.0 * 20; // a frame counts no more than a tenth of a second
        world.Host.Step(0.05);
        Clock.Scale = 1;
        SceneManager.Resume();
        world.Host.Step(0);
        runs = 0;
        world.Host.Step();

        Assert.Equal((goesOn, goesOn), (runs > 0, InternalSceneTransition.IsFadeOut));
        Assert.Equal(goesOn, InputLock.LockInputState);
    }
}
