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
    const float Waist = 706;
    const float SpeakerTop = 72;
    const float StepBack = 32;
    const float HandOut = 230;
    const float HandUp = 290;
    const double StepSeconds = 0.25;
    const double JumpSeconds = 0.4;
    const float Blur = 22;

    static readonly SKColor shade = new(70, 70, 70);
    static readonly Shadow inFront = new(12, Blur, Theme.Rgb(0x2a0a45, 0x70));
    static readonly Shadow rim = new(0, Blur, Theme.Rgb(0xffb98a, 0x90));

    readonly Widget place = new();
    ClipPlayer jumps = null!;
    bool isSpeaking;

    /// <summary>What figures are put under. Its origin is where they turn: at their waist.</summary>
    public SceneObject Anchor => place.Object;

    public void Speak(bool on)
    {
        var before = isSpeaking ? SKColors.White : shade;
        var goal = new Vector3(0, on ? 0 : -StepBack, 0);
        isSpeaking = on;
        if (on)
            Object.Index = Object.Parent!.Children.Count - 1; // in front of the others
        if (Anchor.Below<Image>() is not { } figure)
        {
            place.Object.Position = goal;
            return;
        }
        place.MoveTo(goal, StepSeconds);
        figure.Color = before; // with another mood she is another figure
        figure.TintTo(on ? SKColors.White : shade, StepSeconds);
        figure.Halo = on ? inFront : rim;
    }

    /// <summary>Jumps, if that is how somebody feels.</summary>
    public void Feel(string mood)
    {
        if (jumps.Has(mood))
            jumps.Play(mood);
    }

    protected override void Build()
    {
        this.At(left - Screen.Width / 2f, Screen.Height / 2f - SpeakerTop - Waist)
            .With(place, new Widget().Named(speaker).At(left > Screen.Width / 2f ? -HandOut : HandOut, HandUp));
        jumps = Object.Add<ClipPlayer>();
        Jump("joy", 40, 2);
        Jump("laugh", 26, 2);
        Jump("surprise", 64, 1);
    }

    void Jump(string mood, float height, int times)
    {
        var home = Object.Position;
        jumps.Add(
            new Clip(mood, JumpSeconds).Move(
                this,
                home,
                home + new Vector3(0, height, 0),
                share => Math.Abs(MathF.Sin(share * times * MathF.PI))
            )
        );
    }
}
