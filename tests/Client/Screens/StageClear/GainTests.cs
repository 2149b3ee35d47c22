using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What is learned runs in through all levels that it reaches, however fast the game's time runs.</summary>
public sealed class GainTests : IDisposable
{
    readonly PlayerWorld world = new();

    public GainTests() => (VL2Util.tableDataManager, VL2Util.userDataManager) = (PlayerWorld.Tables, world.Player);

    public void Dispose()
    {
        (VL2Util.tableDataManager, VL2Util.userDataManager) = (null, null);
        world.Dispose();
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 100)] // hurried: several levels in one frame
    public void The_account_ends_on_its_new_level(int levels, double scale)
    {
        IUserExpMapper table = PlayerWorld.Tables.UserExpLoader;
        int gain = Enumerable.Range(1, levels).Sum(table.GetUserExp) + 7;
        var view = new UserExpView(900);
        GameHost.Current!.Ui.With(view);
        List<int> reached = [];
        bool isOver = false;
        view.UpdateUI(new(1, 0, 1 + levels, 7, gain, table.GetUserExp(1 + levels)), reached.Add, () => isOver = true);
        view.AddExpAniStart();
        Clock.Scale = scale;
        for (int i = 0; i < 600 && !isOver; i++)
            world.Pass();
        Clock.Scale = 1;
        Assert.True(isOver);
        Assert.Equal(Enumerable.Range(2, levels), reached);
        Assert.Equal(
            ($"{1 + levels:D2}", table.GetUserExpRatio(1 + levels, 7)),
            (view.UserStatusComp.UserLevelLabel!.Text, view.UserStatusComp.UserExpGuageProgressBar!.Value)
        );
        Assert.Contains(view.Object.AllBelow<Label>(), label => label.Text == $"+{gain:N0}");
    }

    /// <summary>At the highest level nothing is left to go.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_account_hears_how_far_the_next_level_is(int levelsLeft, bool isTold)
    {
        IUserExpMapper table = PlayerWorld.Tables.UserExpLoader;
        int level = table.GetMaxLevel() - levelsLeft;
        var view = new UserExpView(900);
        GameHost.Current!.Ui.With(view);
        view.UpdateUI(new(level, 1900, level, 1905, 5, table.GetUserExp(level)), static _ => { }, static () => { });
        Assert.Equal(isTold, view.Object.AllBelow<Label>().Exists(static label => label.Text.EndsWith(" to go")));
    }

    [Theory]
    [InlineData(1, 1, "Lv. 01")]
    [InlineData(1, 3, "Lv. 03")]
    [InlineData(28, 30, "Lv. MAX")]
    public void A_star_rises_to_the_highest_level_of_her_grade(int from, int to, string shown)
    {
        ICharacterReinforceMapper table = PlayerWorld.Tables.CharacterManager;
        var star = StarPreview.Of(
            new UserCharacter
            {
                CharacterId = 1,
                Grade = 3,
                Level = to,
            },
            PlayerWorld.Tables
        );
        int gain = Enumerable.Range(from, to - from).Sum(table.GetMaxExp);
        var slot = new BigCharacterDeckSlot();
        GameHost.Current!.Ui.With(slot);
        slot.InitializeUI(new(star, 0, new(from, 0, to, 0, gain)), table);
        Assert.Equal(gain, slot.AddExp());
        world.Pass(1);
        for (int i = 0; i < 100; i++)
            world.Pass();
        Assert.Equal(
            shown,
            string.Join(
                ' ',
                slot.Object.AllBelow<Label>()
                    .Select(static label => label.Text)
                    .SkipWhile(static text => text != "Lv.")
                    .Take(2)
            )
        );
        Assert.Equal(to > from, slot.Object.Below<Mark>() != null);
    }
}
