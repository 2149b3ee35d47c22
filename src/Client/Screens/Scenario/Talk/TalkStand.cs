using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// One of the places where figures stand in a talk. Who speaks comes a step forward, who listens stands in the shade;
/// great joy and fright make anybody jump.
/// </summary>
/// <param name="speaker">What scripts call whoever stands here, to put something into her hand.</param>
sealed class TalkStand(float left, string speaker) : Component
{
    const float WaistY = 706;
    const float SpeakerTop = 72;
    const float StepBack = 32;
    const float HandOffsetX = 230;
    const float HandOffsetY = 290;
    const double StepSeconds = 0.25;
    const double JumpSeconds = 0.4;
    const float ShadowBlur = 22;

    static readonly SKColor listenerColor = new(70, 70, 70);
    static readonly Shadow speakerHalo = new(12, ShadowBlur, Theme.Rgb(0x2a0a45, 0x70));
    static readonly Shadow listenerHalo = new(0, ShadowBlur, Theme.Rgb(0xffb98a, 0x90));

    readonly Widget anchorWidget = new();
    AnimationPlayer animations = null!;
    bool isSpeaking;

    /// <summary>What figures are put under. Its origin is where they turn: at their waist.</summary>
    public SceneObject Anchor => anchorWidget.Object;

    public void SetSpeaking(bool isSpeaker)
    {
        var previousColor = isSpeaking ? SKColors.White : listenerColor;
        var target = new Vector3(0, isSpeaker ? 0 : -StepBack, 0);
        isSpeaking = isSpeaker;
        if (isSpeaker)
            Object.Index = Object.Parent!.Children.Count - 1; // in front of the others
        if (Anchor.FindInChildren<Image>() is not { } image)
        {
            anchorWidget.Object.Position = target;
            return;
        }
        anchorWidget.MoveTo(target, StepSeconds);
        image.Color = previousColor; // with another mood she is another figure
        image.TintTo(isSpeaker ? SKColors.White : listenerColor, StepSeconds);
        image.Halo = isSpeaker ? speakerHalo : listenerHalo;
    }

    /// <summary>Jumps, if that is how somebody feels.</summary>
    public void ShowMood(string mood)
    {
        if (animations.Contains(mood))
            animations.Play(mood);
    }

    protected override void Build()
    {
        this.At(left - Screen.Width / 2f, Screen.Height / 2f - SpeakerTop - WaistY)
            .With(
                anchorWidget,
                new Widget().Named(speaker).At(left > Screen.Width / 2f ? -HandOffsetX : HandOffsetX, HandOffsetY)
            );
        animations = Object.Add<AnimationPlayer>();
        AddJump("joy", 40, 2);
        AddJump("laugh", 26, 2);
        AddJump("surprise", 64, 1);
    }

    void AddJump(string mood, float height, int count)
    {
        var start = Object.Position;
        animations.Add(
            new Clip(mood, JumpSeconds).Move(
                this,
                start,
                start + new Vector3(0, height, 0),
                time => Math.Abs(MathF.Sin(time * count * MathF.PI))
            )
        );
    }
}
