/*
 * Starts a play with the fixture and checks what its mode and options decide: the visible
 * displays, the score limits of the stars, and whether going back opens the pause popup. The state
 * is inspected right after the start, so no song is played to its end. GetVisible reduces the
 * component tree of the scene to a short string that the test data can list.
 */
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class PlayModeTests : IDisposable
{
    readonly InGameFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    /// <summary>Returns the names of those displays that are visible.</summary>
    string GetVisible(params Type[] displays)
    {
        var visible = fixture.Scene.SceneConfig!.Object.FindAllInChildren<Component>();
        // Filters the arguments, so the names come out in their order and not in that of the tree.
        // The type must match exactly; a derived class doesn't count.
        var types = displays.Where(type => visible.Exists(component => component.GetType() == type));
        // Cuts off the common prefix, so UIInGame_HP becomes "HP". Each type passed in must have
        // it.
        return string.Join(' ', types.Select(static type => type.Name["UIInGame_".Length..]));
    }

    [Theory]
    [InlineData(Quick_Normal, "Score HP SkillSystem Quest")]
    [InlineData(Rank_Normal, "Score HP SkillSystem")]
    [InlineData(GhostPvp_Rehearsal, "Score HP SkillSystem")]
    [InlineData(GhostPvp_Normal, "PVPScore HP SkillSystem")]
    [InlineData(GhostPvp_Revenge, "PVPScore HP SkillSystem")]
    [InlineData(Adventure_Normal, "Adventure HP SkillSystem Handicap")]
    public void Each_mode_shows_its_own_displays(StageSubModeType mode, string displays)
    {
        fixture.Start(mode);
        // The expected strings follow this order. No row names Calibration, so each one also
        // proves that it is hidden.
        Assert.Equal(
            displays,
            GetVisible(
                typeof(UIInGame_Score),
                typeof(UIInGame_PVPScore),
                typeof(UIInGame_Adventure),
                typeof(UIInGame_HP),
                typeof(UIInGame_SkillSystem),
                typeof(UIInGame_Quest),
                typeof(UIInGame_Handicap),
                typeof(UIInGame_Calibration)
            )
        );
    }

    [Fact]
    public void Missing_star_scores_of_an_adventure_are_replaced_by_defaults()
    {
        fixture.Start(
            Adventure_Normal,
            stage: new AdventureStageBase
            {
                StageId = 3,
                SongId = 1,
                StarScore = [0, 500_000, 0],
            }
        );
        // Only the zeros are replaced: the first and third limits get defaults, while the given
        // 500,000 stays.
        Assert.Equal(
            [100_000, 500_000, 800_000, 888_888],
            [.. fixture.Play.m_Program.GetScorePointArray(), fixture.Play.m_Program.GetScoreMax()]
        );
    }

    [Theory]
    [InlineData(AutoPlayOption.eAutoLoopState.SETTED, false)]
    [InlineData(AutoPlayOption.eAutoLoopState.STOP, true)]
    public void Automatic_plays_can_only_be_paused_after_the_series_was_stopped(
        AutoPlayOption.eAutoLoopState state,
        bool canPause
    )
    {
        fixture.Start(
            Quick_Normal,
            auto: true,
            loop: new()
            {
                SettedLoopCount = 3,
                CurrentPlayCount = 1,
                AutoLoopState = state,
            }
        );
        // The count was 1 before the start, so starting a play adds one to it.
        Assert.Equal(2, fixture.Play.m_InGameData.autoPlayOptionData!.CurrentPlayCount);
        fixture.PressBack();
        // Both rows play automatically, so only the state of the series decides whether the popup
        // opens.
        Assert.Equal(canPause ? "Pause" : "", fixture.PopupName);
    }
}
