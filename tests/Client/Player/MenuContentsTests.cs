using Velmora.Data;

namespace Velmora.Tests;

public sealed class MenuContentsTests : IDisposable
{
    readonly PlayerWorld world = new();
    readonly VLUMenuContentsManager menu = new();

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

    public void Dispose() => world.Dispose();

    /// <summary>Knows only the player's level.</summary>
    sealed record Reached(int Level) : IUnlockConditionChecker
    {
        public bool IsValidCondition(ConditionType type, int value) => true;

        public bool CheckCondition(ConditionType type, int value) => type != ConditionType.CT_Level || Level >= value;

        public bool CheckAll(IUnlockCondition conditions, params ReadOnlySpan<ConditionType> excludes) =>
            CheckCondition(ConditionType.CT_Level, conditions.UnlockConditions[ConditionType.CT_Level]);
    }

    [Fact]
    public void Parts_open_and_close_with_their_conditions()
    {
        menu.UpdateContentsState(new Reached(2));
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
        menu.UpdateContentsState(new Reached(1));
        Assert.Equal(MenuState.ST_LOCK, menu.GetMenuContentsState("SHOP"));
        Assert.Contains("Already contains key : SHOP", world.Logged);
    }

    [Fact]
    public void What_has_just_opened_is_new_until_it_was_visited()
    {
        menu.UpdateContentsState(new Reached(1));
        Assert.Equal(["TUTORIAL", "SHOP"], menu.UnlockAndPickContents(new Reached(9)));
        Assert.Empty(menu.UnlockAndPickContents(new Reached(9)));
        Assert.True(PlayerWorld.IsLit("TUTORIAL_NEW"));
        NewMaker.menuContents.SetIsNew("TUTORIAL", false);
        Assert.False(PlayerWorld.IsLit("TUTORIAL_NEW"));
    }
}
