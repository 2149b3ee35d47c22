using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// The animations of gained exp pass through all new levels and end at the right one, at any speed of the game's clock.
/// </summary>
public sealed class ExpGainTests : IDisposable
{
    readonly PlayerFixture fixture = new();

    public ExpGainTests()
    {
        VL2Util.tableDataManager = PlayerFixture.Tables;
        VL2Util.userDataManager = fixture.Player;
    }

    public void Dispose()
    {
        VL2Util.tableDataManager = null;
        VL2Util.userDataManager = null;
        fixture.Dispose();
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 100)] // Fast-forwarded, with several levels in one frame.
    public void The_experience_bar_ends_at_the_new_level_of_the_account(int levels, double scale)
    {
        IUserExpMapper table = PlayerFixture.Tables.UserExpLoader;
        const int extraExp = 7;
        int gain = Enumerable.Range(1, levels).Sum(table.GetUserExp) + extraExp;
        var view = new UserExpView(900);
        GameHost.Current!.UiRoot.With(view);
        List<int> reachedLevels = [];
        bool hasEnded = false;
        view.UpdateUI(
            new(1, 0, 1 + levels, extraExp, gain, table.GetUserExp(1 + levels)),
            reachedLevels.Add,
            () => hasEnded = true
        );
        view.AddExpAniStart();
        Clock.Scale = scale;
        for (int i = 0; i < 600 && !hasEnded; i++)
            fixture.Advance();
        Clock.Scale = 1;
        Assert.True(hasEnded);
        Assert.Equal(Enumerable.Range(2, levels), reachedLevels);
        Assert.Equal(
            ($"{1 + levels:D2}", table.GetUserExpRatio(1 + levels, extraExp)),
            (view.UserStatusComp.UserLevelLabel!.Text, view.UserStatusComp.UserExpGaugeProgressBar!.Value)
        );
        Assert.Contains(view.Object.FindAllInChildren<Label>(), label => label.Text == $"+{gain:N0}");
    }

    /// <summary>At the highest level, there is no next one.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void The_experience_to_the_next_level_is_shown_below_the_highest_level(int levelsLeft, bool isShown)
    {
        IUserExpMapper table = PlayerFixture.Tables.UserExpLoader;
        int level = table.GetMaxLevel() - levelsLeft;
        var view = new UserExpView(900);
        GameHost.Current!.UiRoot.With(view);
        view.UpdateUI(new(level, 1900, level, 1905, 5, table.GetUserExp(level)), static _ => { }, static () => { });
        Assert.Equal(
            isShown,
            view.Object.FindAllInChildren<Label>().Exists(static label => label.Text.EndsWith(" to go"))
        );
    }

    [Theory]
    [InlineData(1, 1, "Lv. 01")]
    [InlineData(1, 3, "Lv. 03")]
    [InlineData(28, 30, "Lv. MAX")]
    public void The_level_of_a_star_is_shown_up_to_the_maximum_of_her_grade(int from, int to, string shownLevel)
    {
        ICharacterReinforceMapper table = PlayerFixture.Tables.CharacterManager;
        var star = CharacterDataFactory.Create(
            new UserCharacter
            {
                CharacterId = 1,
                Grade = 3,
                Level = to,
            },
            PlayerFixture.Tables
        );
        int gain = Enumerable.Range(from, to - from).Sum(table.GetMaxExp);
        var slot = new BigCharacterDeckSlot();
        GameHost.Current!.UiRoot.With(slot);
        slot.InitializeUI(new(star, 0, new(from, 0, to, 0, gain)), table);
        Assert.Equal(gain, slot.AddExp());
        fixture.Advance(1);
        for (int i = 0; i < 100; i++)
            fixture.Advance();
        var levelTexts = slot
            .Object.FindAllInChildren<Label>()
            .Select(static label => label.Text)
            .SkipWhile(static text => text != "Lv.")
            .Take(2);
        Assert.Equal(shownLevel, string.Join(' ', levelTexts));
        Assert.Equal(to > from, slot.Object.FindInChildren<IconLabel>() != null);
    }
}
