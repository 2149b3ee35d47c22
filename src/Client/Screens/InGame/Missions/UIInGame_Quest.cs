using Orrik.Host;
using SkiaSharp;
using static Velmora.InGameLayout;

namespace Velmora;

/// <summary>The goal that the player follows in this play, below her HP.</summary>
public sealed class UIInGame_Quest : Component, IQuestUI
{
    const string Enable = "ani_ingamequsetMission_enable";
    const string Disable = "ani_ingamequsetMission_disable";
    const string Reached = "ani_ingamequsetMission_active";
    const string Lost = "ani_ingamequsetMission_inActive";
    const float Wide = 564;
    const float High = 48;

    static readonly SKColor open = Theme.White(0x60);
    static readonly SKColor met = Theme.Rgb(0x6fe0b0);

    readonly ClipPlayer ani = new();
    readonly Shape row = InGamePanel(Wide, High).From(1308, 124);
    readonly Icon check = new("check", 26, open);
    readonly Label questName = new()
    {
        Size = Theme.Text.Small,
        Color = SKColors.White,
        Pivot = Pivot.Left,
        MaxWidth = 350,
    };
    readonly Label comboWord = new("COMBO")
    {
        Size = Theme.Text.Smallest,
        Color = Theme.White(0x90),
        Pivot = Pivot.Right,
    };
    readonly UIInGame_QuestComboFx questComboFx = new(Wide, High);
    bool success;

    /// <summary>The mode may have no room for it in any case.</summary>
    public void Initialize(bool visible)
    {
        row.Object.Active = visible;
        ShowSuccess(false);
    }

    public void SetQuestName(string name) => questName.Text = name;

    public void SetCurrentCombo(uint combo)
    {
        questComboFx.SetCurrentCombo(combo);
        comboWord.Object.Active = true;
    }

    public void PlayQuestCompleteAnimation()
    {
        if (success)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Game_Challenge_2);
        ShowSuccess(true);
        questComboFx.PlaySuccess();
        Play(Reached);
    }

    /// <summary>Some goals can be lost again.</summary>
    public void PlayQuestFailAnimation()
    {
        if (!success)
            return;
        ShowSuccess(false);
        Play(Lost);
    }

    public void PlayIntroAnimation() => Play(Enable);

    public void PlayOutroAnimation() => Play(Disable);

    public void OnReset()
    {
        questComboFx.OnReset();
        comboWord.Object.Active = false;
        ShowSuccess(false);
    }

    protected override void Build()
    {
        Object.With(
            row.With(
                ani,
                questComboFx.At(Wide / 2, -High / 2),
                check.At(30, -High / 2),
                questName.At(54, -High / 2),
                comboWord.At(Wide - 78, -High / 2)
            )
        );
        row.Radius = High / 2;
        ani.Add(new Clip(Enable, 0.5).Slide(row, new(620, 0), default, Ease.OutBack));
        ani.Add(new Clip(Disable, 0.4).Slide(row, default, new(620, 0), Ease.InCubic));
        ani.Add(new Clip(Reached, 0.5).Scale(check, 2.6f, 1, Ease.OutBack));
        ani.Add(new Clip(Lost, 0.4).Slide(row, new(-14, 0), default, Ease.OutElastic));
        row.Object.Active = comboWord.Object.Active = false;
    }

    void Play(string clip)
    {
        if (row.Object.ActiveInTree)
            ani.Play(clip);
    }

    void ShowSuccess(bool on)
    {
        success = on;
        check.Color = on ? met : open;
    }
}
