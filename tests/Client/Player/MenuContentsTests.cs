/*
 * Checks when features of the menu are locked, unlocked or marked as new. A small table gives the
 * conditions, and a checker that looks at the player level alone decides whether they are met.
 * UpdateContentsState recalculates the states, while UnlockAndPickContents also returns the names
 * that have just become available and marks them as new.
 */
using Velmora.Data;

namespace Velmora.Tests;

public sealed class MenuContentsTests : IDisposable
{
    readonly PlayerFixture fixture = new();
    readonly VLUMenuContentsManager menu = new();

    /// <summary>
    /// The rows cover a normal lock, a feature whose conditions are -1, and a name used twice with
    /// different levels.
    /// </summary>
    public MenuContentsTests() =>
        menu.Initialize(
            ((EtcTablesLoader)new VL2DataManager().MenuContentsLoader).With(
                (
                    "Etc/unlock_contents",
                    """
                    contents_id,contents_name,condition_clear_count,condition_user_level,condition_episode_complete
                    1,TUTORIAL,0,5,0
                    2,LATER,-1,-1,-1
                    3,SHOP,0,2,0
                    4,SHOP,0,1,0
                    """
                )
            )
        );

    public void Dispose() => fixture.Dispose();

    /// <summary>Checks only the level of the player. All other conditions are met.</summary>
    sealed record LevelChecker(int Level) : IUnlockConditionChecker
    {
        public bool IsValidCondition(ConditionType type, int value) => true;

        /// <summary>
        /// A level equal to the required one is enough.
        /// </summary>
        public bool CheckCondition(ConditionType type, int value) => type != ConditionType.CT_Level || Level >= value;

        public bool CheckAll(IUnlockCondition conditions, params ReadOnlySpan<ConditionType> excludes) =>
            CheckCondition(ConditionType.CT_Level, conditions.UnlockConditions[ConditionType.CT_Level]);
    }

    [Fact]
    public void Features_are_unlocked_and_locked_by_their_conditions()
    {
        // At level 2, TUTORIAL still needs 5 and SHOP is just reached. The conditions of -1 mean
        // not open, whatever the level, and an unknown name or ID gives ST_MAX.
        menu.UpdateContentsState(new LevelChecker(2));
        Assert.Equal(
            (MenuState.ST_LOCK, MenuState.ST_NOT_OPEN, MenuState.ST_UNLOCK, MenuState.ST_MAX, MenuState.ST_MAX),
            (
                menu.GetMenuContentsState("TUTORIAL"),
                menu.GetMenuContentsState(2),
                menu.GetMenuContentsState("SHOP"),
                menu.GetMenuContentsState("SHOPS"),
                menu.GetMenuContentsState(9)
            )
        );
        menu.UpdateContentsState(new LevelChecker(1));
        // The feature is locked again when the level no longer suffices. It also proves that the
        // first SHOP row is used, since the second would be met at level 1.
        Assert.Equal(MenuState.ST_LOCK, menu.GetMenuContentsState("SHOP"));
        Assert.Contains("Already contains key : SHOP", fixture.LogMessages);
    }

    [Fact]
    public void A_newly_unlocked_feature_is_marked_as_new_until_it_has_been_visited()
    {
        menu.UpdateContentsState(new LevelChecker(1));
        // SHOP needs level 2 and TUTORIAL 5, so both open between levels 1 and 9. The second call
        // finds nothing new.
        Assert.Equal(["TUTORIAL", "SHOP"], menu.UnlockAndPickContents(new LevelChecker(9)));
        Assert.Empty(menu.UnlockAndPickContents(new LevelChecker(9)));
        Assert.True(PlayerFixture.IsBadgeVisible("TUTORIAL_NEW"));
        NewMaker.menuContents.SetIsNew("TUTORIAL", false);
        Assert.False(PlayerFixture.IsBadgeVisible("TUTORIAL_NEW"));
    }
}
