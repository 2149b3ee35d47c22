using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class SingletonTests
{
    sealed class Slow : Singleton<Slow>
    {
        public static int Made;

        public Slow()
        {
            Interlocked.Increment(ref Made);
            Thread.Sleep(20);
        }
    }

    sealed class FailsFirst : Singleton<FailsFirst>
    {
        static int tries;

        public FailsFirst()
        {
            if (tries++ == 0)
                throw new InvalidOperationException();
        }
    }

    sealed class OnScreen : ComponentSingleton<OnScreen>;

    [Fact]
    public void ManyThreadsGetOneObjectUntilItIsRestarted()
    {
        var found = new Slow[8];
        Parallel.For(0, found.Length, i => found[i] = Slow.Instance);
        Assert.Single(found.Distinct());
        Assert.Equal(1, Slow.Made);
        Slow.Restart();
        Assert.NotSame(found[0], Slow.Instance);
    }

    [Fact]
    public void AFailedConstructorIsTriedAgain()
    {
        Assert.Throws<InvalidOperationException>(() => FailsFirst.Instance);
        Assert.NotNull(FailsFirst.Instance);
    }

    [Fact]
    public void AScreenComponentIsOnlyMadeOnDemand()
    {
        using var host = GameHost.ForTests();
        OnScreen.DestroyInstance();
        Assert.Null(OnScreen.Instance);
        var made = OnScreen.CreateInstance();
        Assert.Same(host.Ui, made.Object.Parent);
        made.Object.DestroyNow();
        Assert.False(OnScreen.IsValid);
    }
}
