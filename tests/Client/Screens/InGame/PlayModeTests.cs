using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.StageSubModeType;

namespace Velmora.Tests;

public sealed class PlayModeTests : IDisposable
{
    readonly InGameWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>The displays of this kind that can be seen.</summary>
    string Shown(params Type[] displays) =>
        string.Join(
            ' ',
            displays
                .Where(type =>
                    world.Scene.SceneConfig!.Object.AllBelow<Component>().Any(display => display.GetType() == type)
                )
                .Select(static type => type.Name["UIInGame_".Length..])
        );

    [Theory]
    [InlineData(Quick_Normal, "Score HP SkillSystem Quest")]
    [InlineData(Rank_Normal, "Score HP SkillSystem")]
    [InlineData(GhostPvp_Rehearsal, "Score HP SkillSystem")]
    [InlineData(GhostPvp_Normal, "PVPScore HP SkillSystem")]
    [InlineData(GhostPvp_Revenge, "PVPScore HP SkillSystem")]
    [InlineData(Adventure_Normal, "Adventure HP SkillSystem Handicap")]
    public void Each_mode_has_its_displays(StageSubModeType mode, string displays)
    {
        world.Begin(mode);
        Assert.Equal(
            displays,
            Shown(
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
    public void An_adventure_without_goals_has_the_usual_ones()
    {
        world.Begin(
            Adventure_Normal,
            stage: new AdventureStageBase
            {
                StageId = 3,
                SongId = 1,
                StarScore = [0, 500_000, 0],
            }
        );
        Assert.Equal(
            [100_000, 500_000, 800_000, 888_888],
            [.. world.Play.m_Program.GetScorePointArray(), world.Play.m_Program.GetScoreMax()]
        );
    }

    [Theory]
    [InlineData(AutoPlayOption.eAutoLoopState.SETTED, false)]
    [InlineData(AutoPlayOption.eAutoLoopState.STOP, true)]
    public void Only_a_stopped_loop_can_be_paused(AutoPlayOption.eAutoLoopState state, bool canPause)
    {
        world.Begin(
            Quick_Normal,
            auto: true,
            loop: new()
            {
                SettedLoopCount = 3,
                CurrentPlayCount = 1,
                AutoLoopState = state,
            }
        );
        Assert.Equal(2, world.Play.m_InGameData.autoPlayOptionData!.CurrentPlayCount);
        world.PressBack();
        Assert.Equal(canPause ? "Pause" : "", world.Card);
    }
}
