using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Two tinted copies of a widget that trail behind a target. They are hidden while they are far away from it.
/// </summary>
public class ZQ2_FollowObjController : Component
{
    public SceneObject mTarget { get; set; } = null!;

    /// <summary>Creates a copy. This component sets its depth and color.</summary>
    public Func<Widget> mFollowObj1 { get; set; } = null!;
    public float mSpeed { get; set; } = 10;
    public SKColor mColor1 { get; set; } = SKColors.White;
    public SKColor mColor2 { get; set; } = SKColors.White;

    /// <summary>Distance from the target beyond which the copies are hidden.</summary>
    public float f_Dis { get; set; }

    /// <summary>The two copies.</summary>
    public List<Widget> m_FObj { get; } = [];

    protected override void Started()
    {
        for (int depth = -1; depth >= -2; depth--)
        {
            var copy = mFollowObj1();
            copy.Depth = depth;
            copy.Object.SetParent(Object.Parent, ReparentMode.Reset);
            m_FObj.Add(copy);
        }
    }

    protected override void Frame()
    {
        var first = m_FObj[0];
        var second = m_FObj[1];
        // To the left of the center, this is not the distance but a larger value, so the copies are hidden there.
        float distance = Math.Abs(mTarget.WorldPosition.X - Math.Abs(second.Object.WorldPosition.X));
        first.IsEnabled = second.IsEnabled = distance <= f_Dis;
        float fraction = Math.Min(1, (float)Clock.DeltaTime * mSpeed);
        first.Object.WorldPosition = Blend.Lerp(first.Object.WorldPosition, mTarget.WorldPosition, fraction);
        second.Object.WorldPosition = Blend.Lerp(
            second.Object.WorldPosition,
            first.Object.WorldPosition,
            Math.Min(1, fraction * 0.8f)
        );
        first.Color = mColor1;
        second.Color = mColor2;
    }
}
