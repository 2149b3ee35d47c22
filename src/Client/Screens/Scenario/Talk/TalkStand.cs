using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A position for a character in dialogues. The speaker is a step closer, and listeners are darker. Characters jump
/// when they are very happy or surprised.
/// </summary>
/// <param name="speaker">Name by which scripts attach objects to the hand of the character at this position.</param>
/// <param name="left">Horizontal position, measured from the left edge of the virtual screen.</param>
sealed class TalkStand(float left, string speaker) : Component
{
    const float WaistY = 706;
    const float SpeakerTop = 72;
    const float StepBack = 32;
    const float EntranceDistance = 90;
    const float HandOffsetX = 230;
    const float HandOffsetY = 290;
    const double StepSeconds = 0.25;
    const double JumpSeconds = 0.4;
    const float ShadowBlur = 22;

    static readonly SKColor listenerColor = new(70, 70, 70);
    static readonly Shadow speakerHalo = new(12, ShadowBlur, Theme.Rgb(0x2a0a45, 0x70));
    static readonly Shadow listenerHalo = new(0, ShadowBlur, Theme.Rgb(0xffb98a, 0x90));

    readonly Widget anchorWidget = new();
    readonly Widget exitWidget = new();
    AnimationPlayer animations = null!;
    bool isSpeaking;

    /// <summary>
    /// The parent object of the character. Its origin is at her waist, which is the center of her rotations.
    /// </summary>
    public SceneObject Anchor => anchorWidget.Object;

    /// <summary>A position at the side, where characters appear and disappear.</summary>
    Vector3 EntrancePosition => new(Math.Sign(left - Screen.Width / 2f) * EntranceDistance, -StepBack, 0);

    /// <summary>Lets a character who has just arrived fade in at the side. She then steps forward to speak.</summary>
    public void Enter()
    {
        isSpeaking = true; // So that she isn't dark at first.
        Anchor.Position = EntrancePosition;
        anchorWidget.Alpha = 0;
        anchorWidget.FadeTo(1, StepSeconds);
    }

    /// <summary>Lets a character step aside and fade out. Another one can arrive meanwhile.</summary>
    /// <param name="hiddenParent">Parent object of the character afterwards.</param>
    public void Leave(SceneObject character, SceneObject hiddenParent)
    {
        HideLeavingCharacter(hiddenParent);
        exitWidget.Object.Position = Anchor.Position;
        exitWidget.Alpha = anchorWidget.Alpha;
        character.SetParent(exitWidget.Object, ReparentMode.Reset);
        exitWidget.MoveTo(EntrancePosition, StepSeconds, curve: Ease.InQuad);
        exitWidget.FadeTo(0, StepSeconds).Ended += playback =>
        {
            if (playback.Completed)
                HideLeavingCharacter(hiddenParent);
        };
    }

    /// <summary>Hides the character who is leaving at once, if there is one.</summary>
    public void HideLeavingCharacter(SceneObject hiddenParent)
    {
        foreach (var character in exitWidget.Object.Children.ToArray())
            character.SetParent(hiddenParent, ReparentMode.Reset);
    }

    public void SetSpeaking(bool isSpeaker)
    {
        var previousColor = isSpeaking ? SKColors.White : listenerColor;
        var target = new Vector3(0, isSpeaker ? 0 : -StepBack, 0);
        isSpeaking = isSpeaker;
        // The speaker is in front of the others.
        if (isSpeaker)
            Object.Index = Object.Parent!.Children.Count - 1;
        if (Anchor.FindInChildren<Image>() is not { } image)
        {
            anchorWidget.Object.Position = target;
            return;
        }
        anchorWidget.MoveTo(target, StepSeconds);
        // A new mood has replaced the image, so the fade starts with the color of the previous one.
        image.Color = previousColor;
        image.TintTo(isSpeaker ? SKColors.White : listenerColor, StepSeconds);
        image.Halo = isSpeaker ? speakerHalo : listenerHalo;
    }

    /// <summary>Makes the character jump if the mood requires it.</summary>
    public void ShowMood(string mood)
    {
        if (animations.Contains(mood))
            animations.Play(mood);
    }

    protected override void Build()
    {
        float handX = left > Screen.Width / 2f ? -HandOffsetX : HandOffsetX;
        this.At(left - Screen.Width / 2f, Screen.Height / 2f - SpeakerTop - WaistY)
            .With(exitWidget, anchorWidget, new Widget().Named(speaker).At(handX, HandOffsetY));
        animations = Object.Add<AnimationPlayer>();
        AddJump("joy", height: 40, count: 2);
        AddJump("laugh", height: 26, count: 2);
        AddJump("surprise", height: 64, count: 1);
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
