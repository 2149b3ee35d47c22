using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows a number with light effects behind it: a pulse for each hit of a combo, and a flash when a goal is reached.
/// </summary>
public sealed class UIInGame_QuestComboFx : Widget
{
    const string PulseClip = "Pulse";
    const string SuccessClip = "Success";

    readonly AnimationPlayer clips = new();
    readonly Shape pulse;
    readonly Shape flash;
    readonly Label comboFxLabel;

    /// <param name="depth">Drawing order among the notes, if the effect is on the playfield.</param>
    public UIInGame_QuestComboFx(float width, float height, int depth = 0)
    {
        Width = width;
        Height = height;
        IsTouchable = false;
        pulse = CreateLight(Theme.Rgb(0xa98bff));
        flash = CreateLight(Theme.Gold);
        comboFxLabel = new()
        {
            Size = Theme.FontSizes.Small,
            Color = SKColors.White,
            Depth = depth,
            IsTouchable = false,
            Pivot = Pivot.Right,
        };

        Shape CreateLight(SKColor color) =>
            new(
                width,
                height,
                new Gradient(0, (0, color), (0.4f, color.WithAlpha(0x60)), (1, color.WithAlpha(0)))
                {
                    Around = (0.5f, 0.5f, width / 2, height / 2),
                }
            )
            {
                Depth = depth,
                IsTouchable = false,
                IsAdditive = true,
            };
    }

    public void OnCombo() => Play(PulseClip, pulse);

    public void OnBreak()
    {
        pulse.Object.Active = false;
        flash.Object.Active = false;
    }

    public void OnReset()
    {
        OnBreak();
        comboFxLabel.Text = "";
    }

    public void SetCurrentCombo(uint count) => comboFxLabel.Text = count.ToString();

    public void PlaySuccess() => Play(SuccessClip, flash);

    protected override void Build()
    {
        this.With(clips, pulse, flash, comboFxLabel.At(Width / 2 - 22, 0));
        clips.Add(new Clip(PulseClip, 0.25).Fade(pulse, 0.6f, 0).Hide(pulse, 0.25));
        clips.Add(new Clip(SuccessClip, 0.9).Fade(flash, 1, 0, Ease.InQuad).Scale(flash, 0.6f, 1.3f).Hide(flash, 0.9));
        OnBreak();
    }

    void Play(string clip, Shape light)
    {
        if (!Object.ActiveInHierarchy)
            return;
        light.Object.Active = true;
        clips.Play(clip);
    }
}
