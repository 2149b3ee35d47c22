using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class UserStatusTests : IDisposable
{
    static readonly IUserExpMapper levels = PlayerWorld.Tables.UserExpLoader;
    static readonly int top = levels.GetMaxLevel();

    readonly FrameWorld world = new();
    readonly Label level = new();
    readonly Label exp = new();
    readonly Label name = new();
    readonly Bar bar = new();
    readonly UserStatusComponent status;

    public UserStatusTests()
    {
        world.Player.User.SetUserAsset(new() { Level = 2, NickName = "Lumi" });
        var place = new Widget().With(level, exp, name, bar);
        status = place.Object.Add<UserStatusComponent>();
        (status.UserLevelLabel, status.UserExpLabel, status.UserNameLabel, status.UserExpGuageProgressBar) = (
            level,
            exp,
            name,
            bar
        );
        world.Show(place);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Follows_the_account()
    {
        Assert.Equal(("02", "00", "Lumi"), (level.Text, exp.Text, name.Text));
        world.Player.User.SetUserAsset(
            new()
            {
                Level = 3,
                Exp = levels.GetUserExp(3) / 2,
                NickName = "Theo",
            }
        );
        Assert.Equal(("03", 0.5f, "Theo"), (level.Text, MathF.Round(bar.Value, 2), name.Text));
    }

    /// <summary>Gains in levels and what goes beyond them; the highest level is counted from the top.</summary>
    public static TheoryData<int, int, int, float> Gains =>
        new()
        {
            { 1, 2, 5, levels.GetUserExpRatio(3, 5) },
            { 1, 1, 0, 0 },
            { top - 1, 1, 10, 1 },
            { top, 0, 10, 0 },
        };

    [Theory, MemberData(nameof(Gains))]
    public void A_gain_runs_in_level_by_level(int from, int gained, int beyond, float filled)
    {
        List<int> told = [];
        int ends = 0;
        int now = from + gained;
        int whole = Enumerable.Range(from, gained).Sum(levels.GetUserExp);
        status.InitForAnimationData(new(from, 0, now, beyond, whole + beyond, levels.GetUserExp(now)));
        status.SetLevelUpAction(told.Add);
        status.SetExpAniEndAction(() => ends++);
        status.StartExpAni();
        for (int i = 0; i < 600; i++)
            world.Pass();
        Assert.Equal(Enumerable.Range(from + 1, gained), told);
        Assert.Equal((1, $"{now:D2}", filled), (ends, level.Text, bar.Value));
    }
}
