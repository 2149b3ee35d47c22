using Orrik.Host;

namespace Velmora.Tests;

public sealed class GameRandomTests : IDisposable
{
    public void Dispose() => GameRandom.SetSource(new Random());

    [Fact]
    public void The_same_seed_gives_the_same_numbers()
    {
        Assert.Equal(Generate(), Generate());

        static float[] Generate()
        {
            GameRandom.Seed(7);
            return
            [
                .. Enumerable
                    .Range(0, 20)
                    .Select(static i => i % 2 == 0 ? GameRandom.NextInt(1000) : GameRandom.NextFloat(-5, 5)),
            ];
        }
    }

    sealed class ConstantRandom(float value) : Random
    {
        public override float NextSingle() => value;
    }

    [Fact]
    public void NextFloat_can_return_both_ends_of_its_range()
    {
        GameRandom.SetSource(new ConstantRandom(0));
        Assert.Equal(2, GameRandom.NextFloat(2, 3));
        GameRandom.SetSource(new ConstantRandom(MathF.BitDecrement(1)));
        Assert.Equal(3, GameRandom.NextFloat(2, 3));
    }
}
