using Orrik.Host;

namespace Velmora.Tests;

public sealed class ChanceTests : IDisposable
{
    public void Dispose() => Chance.Use(new Random());

    [Fact]
    public void TheSameSeedGivesTheSameGame()
    {
        Assert.Equal(Throws(), Throws());

        static float[] Throws()
        {
            Chance.Seed(7);
            return
            [
                .. Enumerable.Range(0, 20).Select(static i => i % 2 == 0 ? Chance.Whole(1000) : Chance.Fraction(-5, 5)),
            ];
        }
    }

    sealed class Extreme(float value) : Random
    {
        public override float NextSingle() => value;
    }

    [Fact]
    public void BothEndsOfAFractionCanCome()
    {
        Chance.Use(new Extreme(0));
        Assert.Equal(2, Chance.Fraction(2, 3));
        Chance.Use(new Extreme(MathF.BitDecrement(1)));
        Assert.Equal(3, Chance.Fraction(2, 3));
    }
}
