using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// The judge circles of one set of lanes. They exist in all styles, of which one is visible at a time.
/// </summary>
/// <param name="anchors">The objects at the hit positions of the lanes, in the order of the circle indices.</param>
public sealed class VLJudgeCircleUnit(eNoteSide side, float size, params SceneObject[] anchors)
{
    static readonly string[] styleNames = ["Normal", "GoldStrike", "PerfUp", "JudgeChange", "Shield"];

    readonly VLJudgeCircle[][] circles = new VLJudgeCircle[styleNames.Length][];

    /// <summary>Particles that are visible in the style <see cref="eJudgeCircleStyle.GoldStrike"/>.</summary>
    GoldSparks m_InvincibleParticles = null!;

    public eNoteSide m_Side => side;

    public void Create()
    {
        for (int style = 0; style < styleNames.Length; style++)
            circles[style] = [.. anchors.Select(anchor => CreateJudgeCircle((eJudgeCircleStyle)style, anchor, size))];
        m_InvincibleParticles = new(size, anchors);
        InActiveCirclesAll();
    }

    public void SetJudgementCircles(eJudgeCircleStyle style)
    {
        m_InvincibleParticles.Object.Active = style == eJudgeCircleStyle.GoldStrike;
        for (int i = 0; i < circles.Length; i++)
            foreach (var circle in circles[i])
            {
                bool isShown = i == (int)style;
                circle.Object.Active = isShown;
                if (isShown)
                    circle.Play();
                else
                    circle.Stop();
            }
    }

    public void InActiveCirclesAll() => SetJudgementCircles(eJudgeCircleStyle.Max);

    /// <summary>Returns the position of a circle, or one far outside the screen if there is no such circle.</summary>
    public Vector3 GetCircleWorldPosition(int circlePos) =>
        circlePos < anchors.Length ? anchors[circlePos].WorldPosition : new(-10000, 0, 0);

    public void OnShieldBreak(int trackIndex)
    {
        Debug.Log($"OnShieldBreak\ntrackIndex : {trackIndex}");
        if (trackIndex < anchors.Length)
            circles[(int)eJudgeCircleStyle.Shield][trackIndex].ShieldGuard();
    }

    internal static VLJudgeCircle CreateJudgeCircle(eJudgeCircleStyle style, SceneObject anchor, float size)
    {
        string path = $"Prefabs/Judgement_3D/Judge_{styleNames[(int)style]}_body";
        var template =
            Template.Find(path)
            ?? throw new InvalidOperationException(
                $"There is no template '{path}'. Register the templates of this assembly first."
            );
        var circle = (VLJudgeCircle)template.Create(anchor);
        circle.Initialize(size);
        return circle;
    }
}

/// <summary>The judge circles of all sets of lanes.</summary>
public sealed class VLJudgeLineEffect(params VLJudgeCircleUnit[] m_JudgeSides)
{
    public void Create()
    {
        foreach (var unit in m_JudgeSides)
            unit.Create();
    }

    public void PrePlay()
    {
        InActiveJudgeLineAll();
        SetJudgeLine(eJudgeCircleStyle.Normal, eNoteSide.LeftForward);
        SetJudgeLine(eJudgeCircleStyle.Normal, eNoteSide.RightForward);
    }

    public void InActiveJudgeLineAll()
    {
        foreach (var unit in m_JudgeSides)
            unit.InActiveCirclesAll();
    }

    public void SetJudgeLine(eJudgeCircleStyle style, eNoteSide side) => FindUnit(side)?.SetJudgementCircles(style);

    /// <summary>Returns the position of a circle, or one far outside the screen if there is no such circle.</summary>
    public Vector3 GetJudgeLineWorldPosition(eNoteSide side, int circleIdx) =>
        FindUnit(side)?.GetCircleWorldPosition(circleIdx) ?? new(10000, 0, 0);

    public void OnShieldBreak(eNoteSide noteSide, int circleIndex) => FindUnit(noteSide)?.OnShieldBreak(circleIndex);

    VLJudgeCircleUnit? FindUnit(eNoteSide side) => Array.Find(m_JudgeSides, unit => unit.m_Side == side);
}
