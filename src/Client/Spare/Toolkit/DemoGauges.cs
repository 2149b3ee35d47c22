using Orrik.Host;

namespace Velmora;

/// <summary>Drains a gauge; then two bars shrink, and a label slides to its place.</summary>
public class ZQ2_ResultJudgSizeActor : Component
{
    const double Step = 0.02; // it moves in steps of this length at any frame rate
    const float Drain = 0.1f;
    const float Shrink = 6;
    const float Pace = 10;

    double time;
    bool isWaiting;
    bool b_ResizeWidth;

    public required Bar u_Guage { get; set; }
    public float f_EndVaule { get; set; }
    public required Widget u_sprite { get; set; }
    public required Widget u_DummySpr { get; set; }
    public int i_width0 { get; set; }
    public int i_width1 { get; set; }
    public required SceneObject o_LabelObj { get; set; }
    public float f_LabelPos { get; set; }

    protected override void Started() => u_sprite.Width = i_width0;

    protected override void Frame()
    {
        for (time += Clock.Delta; time >= Step && IsEnabled; time -= Step)
        {
            if (b_ResizeWidth)
                Resize();
            if (u_Guage.Value > f_EndVaule)
                u_Guage.Value = Math.Max(u_Guage.Value - Drain, f_EndVaule);
            else if (!isWaiting)
                Run(BeginToResize());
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
        const float share = (float)Step * Pace;
        Object.Position = new(Blend.Mix(Object.X, 0, share), 0, 0);
        if (u_sprite.Width <= i_width1)
        {
            IsEnabled = false;
            return;
        }
        u_sprite.Width -= Shrink;
        u_DummySpr.Width -= Shrink;
        o_LabelObj.Position = new(Blend.Mix(o_LabelObj.X, f_LabelPos, share), o_LabelObj.Y, 0);
    }
}

/// <summary>Shows how the skills of four stars fill up, play and run out.</summary>
public class ZQ2_NormalSkillGuageDemo : Component
{
    static readonly (float Time, int From, int To, float Full, float Loss)[] paces =
    [
        (20, 5, 15, 0.999999f, 10),
        (1, 2, 5, 1, 0.1f),
        (20, 4, 16, 0.999999f, 10),
        (1, 1, 5, 1, 0.1f),
    ];

    readonly float[] left = new float[4];
    readonly ClipPlayer?[] stars = new ClipPlayer?[4];

    /// <summary>Four gauges, and what is shown while each skill plays.</summary>
    public required Image[] m_Char { get; init; }
    public required SceneObject[] m_ActiveFx { get; init; }

    protected override void Started()
    {
        for (int i = 0; i < 4; i++)
            stars[i] = SceneObject.Find($"CharObj ({i + 1})")?.Get<ClipPlayer>();
    }

    protected override void Frame()
    {
        for (int i = 0; i < 4; i++)
        {
            var (time, from, to, full, loss) = paces[i];
            if (left[i] <= 0)
            {
                m_Char[i].Filled += Chance.Fraction(from, to) * (float)Clock.Delta * 0.01f;
                if (m_Char[i].Filled >= full)
                    left[i] = time;
            }
            if (left[i] > 0 && (left[i] -= loss * (float)Clock.Delta) <= 0)
                m_Char[i].Filled = 0;
            m_ActiveFx[i].Active = left[i] > 0;
            string clip = left[i] > 0 ? "AniDummy_IngameCharNormalSkill1" : "AniDummy_IngameCharNormalSkill0";
            if (stars[i] is { } star && star.Current != clip)
                star.Play(clip);
        }
    }
}
