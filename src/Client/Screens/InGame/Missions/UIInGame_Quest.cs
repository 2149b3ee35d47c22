/*
 * Keeps a panel with the mission text, a check mark and a combo display in step with whether the
 * goal is reached. Build registers the clips and leaves the panel hidden until Initialize decides
 * whether it shows. The success flag changes only through ShowSuccess, and the complete and fail
 * methods act just when it flips, so callers may report the same state repeatedly.
 */
using Orrik.Host;
using SkiaSharp;
using static Velmora.InGameLayout;

namespace Velmora;

/// <summary>Shows the current mission or the goal of the story below the HP, and whether it is reached.</summary>
public sealed class UIInGame_Quest : Component, IQuestUI
{
    const string EnableClip = "ani_ingamequsetMission_enable";
    const string DisableClip = "ani_ingamequsetMission_disable";
    const string ReachedClip = "ani_ingamequsetMission_active";
    const string LostClip = "ani_ingamequsetMission_inActive";
    const float PanelWidth = 564;
    const float PanelHeight = 48;

    static readonly SKColor openColor = Theme.White(0x60);
    static readonly SKColor reachedColor = Theme.Rgb(0x6fe0b0);

    readonly AnimationPlayer ani = new();
    readonly Shape panel = InGamePanel(PanelWidth, PanelHeight).AtTopLeft(1308, 124);
    readonly Icon check = new("check", 26, openColor);
    readonly Label questName = new()
    {
        Size = Theme.FontSizes.Small,
        Color = SKColors.White,
        Pivot = Pivot.Left,
        MaxWidth = 350,
    };
    readonly Label comboCaption = new("COMBO")
    {
        Size = Theme.FontSizes.Smallest,
        Color = Theme.White(0x90),
        Pivot = Pivot.Right,
    };
    readonly UIInGame_QuestComboFx questComboFx = new(PanelWidth, PanelHeight);
    /// <summary>
    /// True while the goal counts as reached. ShowSuccess sets it together with the color of the
    /// check, so the two can't drift apart.
    /// </summary>
    bool success;

    /// <summary>Shows or hides the goal. Has no visible effect in modes that hide this component.</summary>
    public void Initialize(bool visible)
    {
        panel.Object.Active = visible;
        ShowSuccess(false);
    }

    public void SetQuestName(string name) => questName.Text = name;

    public void SetCurrentCombo(uint combo)
    {
        questComboFx.SetCurrentCombo(combo);
        // Build and OnReset hide the caption, so it appears with the first combo that is reported.
        comboCaption.Object.Active = true;
    }

    public void PlayQuestCompleteAnimation()
    {
        // Without this check, each repeated report of a reached goal would play the sound and the
        // effects again.
        if (success)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Challenge_2);
        ShowSuccess(true);
        questComboFx.PlaySuccess();
        Play(ReachedClip);
    }

    /// <summary>Shows that a goal is no longer reached, for example because a percentage has dropped.</summary>
    public void PlayQuestFailAnimation()
    {
        // After Initialize or OnReset the goal counts as open, so a failure reported then does
        // nothing.
        if (!success)
            return;
        ShowSuccess(false);
        Play(LostClip);
    }

    public void PlayIntroAnimation() => Play(EnableClip);

    public void PlayOutroAnimation() => Play(DisableClip);

    public void OnReset()
    {
        questComboFx.OnReset();
        comboCaption.Object.Active = false;
        ShowSuccess(false);
    }

    protected override void Build()
    {
        Object.With(
            panel.With(
                ani,
                questComboFx.At(PanelWidth / 2, -PanelHeight / 2),
                check.At(30, -PanelHeight / 2),
                questName.At(54, -PanelHeight / 2),
                comboCaption.At(PanelWidth - 78, -PanelHeight / 2)
            )
        );
        // Half of the height, 48 / 2 = 24, makes the ends of the panel fully round.
        panel.Radius = PanelHeight / 2;
        // The shift of 620 is larger than the panel width of 564, so the panel starts more than
        // its own width to the right of its resting place.
        ani.Add(new Clip(EnableClip, 0.5).Slide(panel, new(620, 0), default, Ease.OutBack));
        ani.Add(new Clip(DisableClip, 0.4).Slide(panel, default, new(620, 0), Ease.InCubic));
        ani.Add(new Clip(ReachedClip, 0.5).Scale(check, 2.6f, 1, Ease.OutBack));
        // The panel starts 14 units to the left and springs back, which looks like a short shake.
        ani.Add(new Clip(LostClip, 0.4).Slide(panel, new(-14, 0), default, Ease.OutElastic));
        panel.Object.Active = false;
        comboCaption.Object.Active = false;
    }

    void Play(string clip)
    {
        if (panel.Object.ActiveInHierarchy)
            ani.Play(clip);
    }

    void ShowSuccess(bool on)
    {
        success = on;
        check.Color = on ? reachedColor : openColor;
    }
}
