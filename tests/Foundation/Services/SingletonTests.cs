using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class SingletonTests
{
    sealed class SlowSingleton : Singleton<SlowSingleton>
    {
        public static int InstanceCount;

        public SlowSingleton()
        {
            Interlocked.Increment(ref InstanceCount);
            Thread.Sleep(20);
        }
    }

    sealed class FailingOnceSingleton : Singleton<FailingOnceSingleton>
    {
        static int attempts;

        public FailingOnceSingleton()
        {
            if (attempts++ == 0)
                throw new InvalidOperationException();
        }
    }

    sealed class TestComponent : ComponentSingleton<TestComponent>;

    [Fact]
    public void All_threads_get_the_same_instance()
    {
        var instances = new SlowSingleton[8];
        Parallel.For(0, instances.Length, i => instances[i] = SlowSingleton.Instance);
        Assert.Single(instances.Distinct());
        Assert.Equal(1, SlowSingleton.InstanceCount);
        SlowSingleton.Restart();
        Assert.NotSame(instances[0], SlowSingleton.Instance);
    }

    [Fact]
    public void A_failed_constructor_is_called_again()
    {
        Assert.Throws<InvalidOperationException>(() => FailingOnceSingleton.Instance);
        Assert.NotNull(FailingOnceSingleton.Instance);
    }

    [Fact]
    public void A_component_singleton_is_created_only_on_demand()
    {
        using var host = GameHost.CreateForTests();
        TestComponent.DestroyInstance();
        Assert.Null(TestComponent.Instance);
        var component = TestComponent.CreateInstance();
        Assert.Same(host.UiRoot, component.Object.Parent);
        component.Object.DestroyNow();
        Assert.False(TestComponent.IsValid);
    }
}
