using Orrik.Host;

namespace Velmora;

/// <summary>
/// A speech balloon whose tail slides towards the speaker. Two lines on both sides of the tail stretch to meet it. Each
/// part is optional.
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

    /// <summary>Width of both lines together.</summary>
    public int i_BallonLineWidth { get; set; } = 2524;
    public Widget? u_LeftLine { get; set; }
    public Widget? u_RightLine { get; set; }

    /// <summary>The tail of the balloon.</summary>
    public SceneObject? o_ArrowObj { get; set; }

    /// <summary>Distance of the tail from the center when it is at a side.</summary>
    public float f_DirPosX { get; set; } = 500;

    /// <summary>
    /// Speed of the tail per second, as a multiple of the remaining distance. The tail slows down as it gets closer.
    /// </summary>
    public float f_Demp { get; set; } = 15;

    /// <summary>Shown while the balloon has a tail.</summary>
    public SceneObject? TailObj { get; set; }

    /// <summary>Shown while the balloon has no tail.</summary>
    public SceneObject? NoTailObj { get; set; }

    public void SetTailType(BalloonTailType type)
    {
        bool hasTail = type != BalloonTailType.None;
        bool hadTail = tailType != BalloonTailType.None;
        if (hasTail != hadTail)
        {
            TailObj?.Active = hasTail;
            NoTailObj?.Active = !hasTail;
            Setup();
        }
        tailType = type;
    }

    // Each call moves the tail one step towards a side or the center.
    public void LeftTalk() => MoveTo(-f_DirPosX);

    public void RightTalk() => MoveTo(f_DirPosX);

    public void CenterTalk() => MoveTo(0);

    /// <summary>Puts the tail into the center at once.</summary>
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
                // The tail moves twice as fast to the left.
                LeftTalk();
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
