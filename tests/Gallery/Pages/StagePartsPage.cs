/*
 * Adds effects and a column of buttons to the stage of PlayPage, so that each effect can be
 * started without playing. The buttons call the effects, the stage background or the stars
 * directly. Started switches on the effect of the leader's skill, and Check recognizes it by the
 * red in the sky.
 */
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Effects of the stage that can be started by buttons instead of a play. At first, the effect of the leader's skill is
/// on.
/// </summary>
sealed class StagePartsPage : PlayPage
{
    readonly IngameComboFX combo = new();
    readonly IngameBeatLightFX beat = new();
    readonly IngameFGPVPWinSignFX winSign = new();
    /// <summary>
    /// Running total of hits. UpdateFX gets the total and not the increase: 50, then 100.
    /// </summary>
    uint steps;
    /// <summary>
    /// Counts clicks, not beats. With 48 ticks per beat, each click moves on by 96 ticks: 96, then
    /// 192.
    /// </summary>
    uint beats;

    /// <summary>
    /// Looked up on each use, so the renderer has to exist before anything here is called.
    /// </summary>
    static VLHostRenderer Field => VLHostRenderer.GetInstance()!;

    protected override void Build()
    {
        base.Build();
        InGamePage.ShowSky(false);
        Field.m_InGameCamera.Order = 50; // Behind the buttons.
        Field.ScreenRoot.With(combo, beat, winSign);
        Object.With(
            Column(
                    12,
                    EffectButton("Fifty more hits", () => combo.UpdateFX(steps += 50)),
                    EffectButton("Two beats", () => beat.SetTick(tpb: 48, 96 * ++beats)),
                    EffectButton("YOU WIN!", winSign.PlayAnimation),
                    EffectButton("Leader skill on", Field.StageBackground.OnLeaderSkillExecute),
                    EffectButton("Leader skill off", Field.StageBackground.OnLeaderSkillRelease),
                    EffectButton("Background of lessons", () => Field.StageBackground.SetBG(eInGameMode.Tutorial)),
                    EffectButton("Background of songs", () => Field.StageBackground.SetBG(eInGameMode.Quick)),
                    EffectButton("Stop the stars", () => ForEachStar(static star => star.StopAnimation())),
                    EffectButton("Animate the stars", () => ForEachStar(static star => star.PlayIdleAnimation()))
                )
                .At(-760, 0)
        );

        static VL2ButtonDirection EffectButton(string text, Action action) =>
            Button(text, width: 300, height: 60).OnClick(action);
    }

    protected override void Started()
    {
        base.Started();
        Field.StageBackground.OnLeaderSkillExecute();
    }

    protected override void Destroyed()
    {
        // Undoes the static call in Build, which would otherwise affect later pages.
        InGamePage.ShowSky(true);
        base.Destroyed();
    }

    /// <summary>The effect of the leader's skill colors the sky.</summary>
    protected internal override void Check(Pixels pixels) => Assert.True(pixels[0, 500].Red > 120);

    /// <summary>
    /// The list is complete before the first action runs, so an action may change the objects below
    /// the character system without disturbing the loop.
    /// </summary>
    static void ForEachStar(Action<IngameCharacterPanelBase> action)
    {
        foreach (var star in Field.m_CharacterSystem.Object.FindAllInChildren<IngameCharacterPanelBase>().ToList())
            action(star);
    }
}
