using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The animation of the loading indicator: a sprite grows in three repeating steps, in two alternating colors, and
/// leaves an after-image that fades.
/// </summary>
public class ZQ2_Loading_Indicator : Component
{
    const float FirstScale = 0.3f;
    const float MaxBackgroundAlpha = 0.5f;

    /// <summary>Rotation in degrees, relative speed and final horizontal scale of the sprite in each step.</summary>
    static readonly (float Angle, float Speed, float End)[] steps = [(90, 0.5f, 0.5f), (35, 1, 1), (0, 1, 1)];

    /// <summary>Whether the waiting time is over.</summary>
    bool b_Start;

    /// <summary>Whether all steps have been shown once. There is no after-image before the second step.</summary>
    bool b_NextPhase;

    /// <summary>Whether the sprite has the second color.</summary>
    bool b_ColChk;
    int step;

    /// <summary>Current horizontal scale of the sprite.</summary>
    float f_s;

    public required Widget o_Sprite1 { get; init; }

    /// <summary>The after-image of the previous step.</summary>
    public required Widget o_Sprite3 { get; init; }
    public required Widget o_BG { get; init; }

    /// <summary>The alternating colors. Their alpha is only used until the animation starts.</summary>
    public SKColor Col1 { get; set; }
    public SKColor Col2 { get; set; }
    public float f_ScaleMin1 { get; set; }
    public float f_MorphSpeed { get; set; } = 1.7f;

    /// <summary>Seconds before the indicator appears.</summary>
    public float f_WaitingTime { get; set; }

    protected override void Started()
    {
        o_Sprite1.Color = Col1;
        o_Sprite1.Object.Scale = new(FirstScale, 1, 1);
        o_Sprite1.Alpha = o_Sprite3.Alpha = o_BG.Alpha = 0;
        Run(Begin());
    }

    protected override void LateFrame()
    {
        if (b_Start)
            o_BG.Alpha = Math.Min(o_BG.Alpha + MaxBackgroundAlpha * GetProgress(2), MaxBackgroundAlpha);
        o_Sprite1.Color = b_ColChk ? Col2 : Col1;
        if (b_Start)
            Morph();
    }

    IEnumerator<object?> Begin()
    {
        if (f_WaitingTime > 0)
            yield return Wait.Seconds(f_WaitingTime);
        b_Start = true;
    }

    void Morph()
    {
        var (angle, speed, end) = steps[step];
        f_s += GetProgress(speed);
        if (step > 0 || b_NextPhase)
            o_Sprite3.Color = Blend.Lerp(o_Sprite3.Color, SKColors.Black, GetProgress(3));
        o_Sprite1.Object.EulerAngles = new(0, 0, angle);
        o_Sprite1.Object.Scale = new(f_s, 1, 1);
        o_Sprite1.Alpha = 1;
        if (f_s >= end)
            NextStep();
    }

    void NextStep()
    {
        o_Sprite3.Color = o_Sprite1.Color;
        o_Sprite3.Object.Rotation = o_Sprite1.Object.Rotation;
        o_Sprite1.Alpha = 0;
        o_Sprite1.Object.Scale = new Vector3(step == 0 ? 1 : f_ScaleMin1, 1, 1);
        b_NextPhase |= step == steps.Length - 1;
        step = (step + 1) % steps.Length;
        b_ColChk = !b_ColChk;
        f_s = 0;
    }

    /// <summary>Returns the part of a movement that belongs to this frame, from 0 to 1.</summary>
    float GetProgress(float speed) => Math.Clamp((float)Clock.DeltaTime * f_MorphSpeed * speed, 0, 1);
}
