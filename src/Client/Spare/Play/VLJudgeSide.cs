using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// The judge circles of one set of lanes in all styles, of which one is visible at a time. They are moved as a group,
/// while those of <see cref="VLJudgeCircleUnit"/> are attached to their lanes.
/// </summary>
public sealed class VLJudgeSide(eNoteSide side) : Component
{
    readonly VLJudgeCircles[] m_JudgeCircles_ByStyle =
    [
        .. Enumerable
            .Range(0, (int)eJudgeCircleStyle.Max)
            .Select(static style => new VLJudgeCircles((eJudgeCircleStyle)style)),
    ];

    public eNoteSide m_Side => side;

    public void Create(float size, params ReadOnlySpan<Vector3> positions)
    {
        foreach (var circles in m_JudgeCircles_ByStyle)
            circles.Create(size, positions);
        InActiveCirclesAll();
    }

    public void SetJudgementCircles(eJudgeCircleStyle style)
    {
        foreach (var circles in m_JudgeCircles_ByStyle)
        {
            bool isVisible = circles.m_Style == style;
            circles.Object.Active = isVisible;
            circles.ActiveCircles(isVisible);
        }
    }

    public void InActiveCirclesAll() => SetJudgementCircles(eJudgeCircleStyle.Max);

    /// <summary>Moves the visible circles to a position in world space.</summary>
    public void SetCirclePos(Vector3 pos)
    {
        foreach (var circles in m_JudgeCircles_ByStyle)
            if (circles.Object.Active)
                circles.Object.WorldPosition = pos;
    }

    public void OnShieldBreak(int trackIndex) =>
        m_JudgeCircles_ByStyle[(int)eJudgeCircleStyle.Shield].OnShieldBreak(trackIndex);

    protected override void Build() => Object.With(m_JudgeCircles_ByStyle);
}

/// <summary>The judge circles of one set of lanes in a single style.</summary>
public sealed class VLJudgeCircles(eJudgeCircleStyle style) : Component
{
    VLJudgeCircle[] m_Circles2 = [];

    public eJudgeCircleStyle m_Style => style;
    public bool m_IsActive { get; private set; }

    /// <param name="positions">Positions of the circles relative to the center of the set.</param>
    public void Create(float size, params ReadOnlySpan<Vector3> positions)
    {
        m_Circles2 = new VLJudgeCircle[positions.Length];
        for (int i = 0; i < positions.Length; i++)
        {
            m_Circles2[i] = VLJudgeCircleUnit.CreateJudgeCircle(style, Object, size);
            m_Circles2[i].Object.Position = positions[i];
        }
    }

    public void ActiveCircles(bool isActive)
    {
        m_IsActive = isActive;
        foreach (var circle in m_Circles2)
            if (isActive)
                circle.Play();
            else
                circle.Stop();
    }

    public void OnShieldBreak(int trackIndex)
    {
        Debug.Log($"OnShieldBreak\ntrackIndex : {trackIndex}");
        if (style == eJudgeCircleStyle.Shield && trackIndex < m_Circles2.Length)
            m_Circles2[trackIndex].ShieldGuard();
    }
}
