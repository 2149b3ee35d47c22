using Orrik.Host;

namespace Velmora;

/// <summary>Empties a gauge. Afterwards, two bars shrink and a label moves to its final position.</summary>
public class ZQ2_ResultJudgSizeActor : Component
{
    /// <summary>Length of a step in seconds. All movements advance in steps, independently of the frame rate.</summary>
    const double Step = 0.02;

    const float GaugeDecrease = 0.1f;
    const float WidthDecrease = 6;
    const float MoveSpeed = 10;

    double pendingTime;
    bool isWaiting;
    bool b_ResizeWidth;

    public required Bar u_Guage { get; set; }
    public float f_EndVaule { get; set; }
    public required Widget u_sprite { get; set; }
    public required Widget u_DummySpr { get; set; }

    // Initial and final width of the first bar.
    public int i_width0 { get; set; }
    public int i_width1 { get; set; }
    public required SceneObject o_LabelObj { get; set; }

    /// <summary>Final horizontal position of the label.</summary>
    public float f_LabelPos { get; set; }

    protected override void Started() => u_sprite.Width = i_width0;

    protected override void Frame()
    {
        pendingTime += Clock.DeltaTime;
        while (pendingTime >= Step && IsEnabled)
        {
            if (b_ResizeWidth)
                Resize();
            if (u_Guage.Value > f_EndVaule)
                u_Guage.Value = Math.Max(u_Guage.Value - GaugeDecrease, f_EndVaule);
            else if (!isWaiting)
                Run(BeginToResize());
            pendingTime -= Step;
        }
    }

    IEnumerator<object?> BeginToResize()
    {
        isWaiting = true;
        yield return Wait.Seconds(0.5);
        b_ResizeWidth = true;
    }

    void Resize()
    {
        const float fraction = (float)Step * MoveSpeed;
        Object.Position = new(Blend.Lerp(Object.X, 0, fraction), 0, 0);
        if (u_sprite.Width <= i_width1)
        {
            IsEnabled = false;
            return;
        }
        u_sprite.Width -= WidthDecrease;
        u_DummySpr.Width -= WidthDecrease;
        o_LabelObj.Position = new(Blend.Lerp(o_LabelObj.X, f_LabelPos, fraction), o_LabelObj.Y, 0);
    }
}

/// <summary>Demonstrates how the skills of four stars charge, run and expire.</summary>
public class ZQ2_NormalSkillGuageDemo : Component
{
    /// <summary>
    /// For each skill: the remaining time at which it starts, the range of its random charging speed, the fill amount
    /// at which it starts, and how fast the remaining time decreases.
    /// </summary>
    static readonly (float Duration, int MinSpeed, int MaxSpeed, float FullAmount, float Decrease)[] timings =
    [
        (20, 5, 15, 0.999999f, 10),
        (1, 2, 5, 1, 0.1f),
        (20, 4, 16, 0.999999f, 10),
        (1, 1, 5, 1, 0.1f),
    ];

    readonly float[] remainingTimes = new float[4];
    readonly AnimationPlayer?[] animations = new AnimationPlayer?[4];

    /// <summary>The gauges of the four skills.</summary>
    public required Image[] m_Char { get; init; }

    /// <summary>Objects that are visible while the respective skill is running.</summary>
    public required SceneObject[] m_ActiveFx { get; init; }

    protected override void Started()
    {
        for (int i = 0; i < 4; i++)
            animations[i] = SceneObject.Find($"CharObj ({i + 1})")?.Get<AnimationPlayer>();
    }

    protected override void Frame()
    {
        for (int i = 0; i < 4; i++)
        {
            var (duration, minSpeed, maxSpeed, fullAmount, decrease) = timings[i];
            if (remainingTimes[i] <= 0)
            {
                m_Char[i].FillAmount += GameRandom.NextFloat(minSpeed, maxSpeed) * (float)Clock.DeltaTime * 0.01f;
                if (m_Char[i].FillAmount >= fullAmount)
                    remainingTimes[i] = duration;
            }
            if (remainingTimes[i] > 0)
            {
                remainingTimes[i] -= decrease * (float)Clock.DeltaTime;
                if (remainingTimes[i] <= 0)
                    m_Char[i].FillAmount = 0;
            }
            bool isRunning = remainingTimes[i] > 0;
            m_ActiveFx[i].Active = isRunning;
            string clip = isRunning ? "AniDummy_IngameCharNormalSkill1" : "AniDummy_IngameCharNormalSkill0";
            if (animations[i] is { } animation && animation.Current != clip)
                animation.Play(clip);
        }
    }
}
