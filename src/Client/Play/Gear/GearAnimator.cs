using Orrik.Host;

namespace Velmora;

/// <summary>Turns the sides of the gear to their lanes, and unfolds and folds all of it.</summary>
public sealed class GearAnimator : Component
{
    public enum eGearAnimation
    {
        SuperFlickLLtoBackward,
        SuperFlickLLtoForward,
        SuperFlickRRtoBackward,
        SuperFlickRRtoForward,
        superflick_CL_to_Forward,
        superflick_CR_to_Forward,
        superflick_CL_to_Backward,
        superflick_CR_to_Backward,
        Intro,
        Outro,
    }

    const string Folded = "Ani_GearPrologue00";

    /// <summary>What each animation moves, the clip that does it, and the one that holds the pose afterwards.</summary>
    readonly Dictionary<eGearAnimation, (ClipPlayer Player, string Clip, string? Idle)> animations = [];
    ClipPlayer whole = null!;

    /// <summary>
    /// Gives life to the sides. The actions are told after a side has turned, and once the gear has unfolded.
    /// </summary>
    public void SetUp(GearSide left, GearSide right, Action turned, Action unfolded)
    {
        foreach (
            var (side, one, two, centre) in (ReadOnlySpan<(GearSide, string, string, string)>)
                [(left, "LL", "left", "CL"), (right, "RR", "right", "CR")]
        )
        {
            var player = side.Object.Need<ClipPlayer>();
            bool isLeft = side == left;
            AddSwing(
                isLeft ? eGearAnimation.SuperFlickLLtoForward : eGearAnimation.SuperFlickRRtoForward,
                $"superflick_{one}_to_Forward",
                $"idle_{two}_forward",
                PlayField.ForwardAngle
            );
            AddSwing(
                isLeft ? eGearAnimation.SuperFlickLLtoBackward : eGearAnimation.SuperFlickRRtoBackward,
                $"superflick_{one}_to_Backward",
                $"idle_{two}_backward",
                PlayField.BackwardAngle
            );
            AddSwing(
                isLeft ? eGearAnimation.superflick_CL_to_Forward : eGearAnimation.superflick_CR_to_Forward,
                $"superflick_{centre}_to_Forward",
                $"idle_{centre}_to_Forward",
                PlayField.CentreAngle
            );
            AddSwing(
                isLeft ? eGearAnimation.superflick_CL_to_Backward : eGearAnimation.superflick_CR_to_Backward,
                $"superflick_{centre}_to_Backward",
                $"idle_{centre}_to_Backward",
                PlayField.BackwardAngle
            );

            void AddSwing(eGearAnimation animation, string clip, string idle, float angle)
            {
                player.Add(
                    new Clip(clip, PlayField.SwingSeconds)
                        .Number(share => side.TurnTo(angle, share), 0, 1, Ease.OutCubic)
                        .AtEnd(turned)
                );
                player.Add(new Clip(idle).Number(_ => side.Angle = angle, 0, 1));
                animations[animation] = (player, clip, idle);
            }
        }

        whole = Object.Need<ClipPlayer>();
        whole.Add(new Clip(Folded).Number(Unfold, 0, 0));
        whole.Add(new Clip("Ani_GearPrologue01", 1.1).Number(Unfold, 0, 1, Ease.OutCubic).AtEnd(unfolded));
        whole.Add(new Clip("Ani_GearPrologue02", 0.8).Number(Unfold, 1, 0, Ease.InCubic));
        animations[eGearAnimation.Intro] = (whole, "Ani_GearPrologue01", null);
        animations[eGearAnimation.Outro] = (whole, "Ani_GearPrologue02", Folded);
    }

    public void ExecuteGearAnimation(eGearAnimation animation)
    {
        var (player, clip, idle) = animations[animation];
        player.Play(clip);
        if (idle != null)
            player.Queue(idle);
    }

    public void ResetAnimation() => whole.Play(Folded);

    /// <summary>The lanes grow from the player into the distance. Before, nothing of them is seen.</summary>
    void Unfold(float share) => Object.Scale = share > 0 ? new(1, 1, Math.Max(0.001f, share)) : new(0.0001f);
}
