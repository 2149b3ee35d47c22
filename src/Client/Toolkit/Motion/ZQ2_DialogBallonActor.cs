using Orrik.Host;

namespace Velmora;

/// <summary>
/// A speech balloon whose tail slides to who speaks, with a line on both sides of it. Any part may be missing.
/// </summary>
public class ZQ2_DialogBallonActor : Component
{
    BalloonTailType tailType = BalloonTailType.Center;

    public enum BalloonTailType
    {
        None,
        Left,
        Right,
        Center,
    }

    /// <summary>Both lines together.</summary>
    public int i_BallonLineWidth { get; set; } = 2524;
    public Widget? u_LeftLine { get; set; }
    public Widget? u_RightLine { get; set; }

    /// <summary>The tail, and how far from the middle it stands at a side.</summary>
    public SceneObject? o_ArrowObj { get; set; }
    public float f_DirPosX { get; set; } = 500;

    /// <summary>The part of its way that the tail makes in a second, if it went on like this.</summary>
    public float f_Demp { get; set; } = 15;

    /// <summary>The balloon with a tail, and without.</summary>
    public SceneObject? TailObj { get; set; }
    public SceneObject? NoTailObj { get; set; }

    public void SetTailType(BalloonTailType type)
    {
        bool hasTail = type != BalloonTailType.None;
        if (hasTail != (tailType != BalloonTailType.None))
        {
            TailObj?.Active = hasTail;
            NoTailObj?.Active = !hasTail;
            Setup();
        }
        tailType = type;
    }

    // Steps for clips.
    public void LeftTalk() => MoveTo(-f_DirPosX);

    public void RightTalk() => MoveTo(f_DirPosX);

    public void CenterTalk() => MoveTo(0);

    /// <summary>Puts the tail into the middle.</summary>
    public void Setup()
    {
        u_LeftLine?.Width = i_BallonLineWidth / 2;
        u_RightLine?.Width = i_BallonLineWidth / 2;
        o_ArrowObj?.Position = new(0, o_ArrowObj.Y, 0);
    }

    protected override void Started() => Setup();

    protected override void Frame()
    {
        switch (tailType)
        {
            case BalloonTailType.Center:
                CenterTalk();
                break;
            case BalloonTailType.Right:
                RightTalk();
                break;
            case BalloonTailType.Left:
                LeftTalk();
                LeftTalk(); // to this side it hurries
                break;
        }
    }

    void MoveTo(float target)
    {
        float fraction = Math.Min(1, (float)Clock.DeltaTime * f_Demp);
        int halfWidth = i_BallonLineWidth / 2;
        o_ArrowObj?.Position = new(Blend.Lerp(o_ArrowObj.X, target, fraction), o_ArrowObj.Y, 0);
        u_LeftLine?.Width = (int)Blend.Lerp(u_LeftLine.Width, halfWidth + (int)target, fraction);
        u_RightLine?.Width = (int)Blend.Lerp(u_RightLine.Width, halfWidth - (int)target, fraction);
    }
}
