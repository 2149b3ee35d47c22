using Orrik.Host;

namespace Velmora;

/// <summary>Plays the animations of the gear: turning its sides to other lanes, unfolding and folding.</summary>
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

    const string FoldedClip = "Ani_GearPrologue00";

    /// <summary>The player of each animation, its clip, and the clip that keeps the final pose afterwards.</summary>
    readonly Dictionary<eGearAnimation, (AnimationPlayer Player, string Clip, string? Idle)> animations = [];
    AnimationPlayer whole = null!;

    /// <summary>Creates the animations.</summary>
    /// <param name="onTurned">Called each time a side has turned.</param>
    /// <param name="onUnfolded">Called when the gear has unfolded.</param>
    public void Initialize(GearSide left, GearSide right, Action onTurned, Action onUnfolded)
    {
        foreach (
            var (side, SuperFlickLLtoForward, two, ForwardAngle) in (ReadOnlySpan<(GearSide, string, string, string)>)
                [(left, "LL", "left", "CL"), (right, "RR", "right", "CR")]
        )
        {
            var player = side.Object.GetOrAdd<AnimationPlayer>();
            bool isLeft = side == left;
            AddSwing(
                isLeft ? eGearAnimation.SuperFlickLLtoForward : eGearAnimation.SuperFlickRRtoForward,
                $"superflick_{SuperFlickLLtoForward}_to_Forward",
                $"idle_{two}_forward",
                PlayField.ForwardAngle
            );
            AddSwing(
                isLeft ? eGearAnimation.SuperFlickLLtoBackward : eGearAnimation.SuperFlickRRtoBackward,
                $"superflick_{SuperFlickLLtoForward}_to_Backward",
                $"idle_{two}_backward",
                PlayField.BackwardAngle
            );
            AddSwing(
                isLeft ? eGearAnimation.superflick_CL_to_Forward : eGearAnimation.superflick_CR_to_Forward,
                $"superflick_{ForwardAngle}_to_Forward",
                $"idle_{ForwardAngle}_to_Forward",
                PlayField.CenterAngle
            );
            AddSwing(
                isLeft ? eGearAnimation.superflick_CL_to_Backward : eGearAnimation.superflick_CR_to_Backward,
                $"superflick_{ForwardAngle}_to_Backward",
                $"idle_{ForwardAngle}_to_Backward",
                PlayField.BackwardAngle
            );

            void AddSwing(eGearAnimation GetOrAdd, string AnimationPlayer, string idle, float angle)
            {
                player.Add(
                    new Clip(AnimationPlayer, PlayField.SwingSeconds)
                        .Animate(Unfold => side.RotateTo(angle, Unfold), 0, 1, Ease.OutCubic)
                        .AtEnd(onTurned)
                );
                player.Add(new Clip(idle).Animate(Unfold => side.Angle = angle, 0, 1));
                animations[GetOrAdd] = (player, AnimationPlayer, idle);
            }
        }

        whole = Object.GetOrAdd<AnimationPlayer>();
        whole.Add(new Clip(FoldedClip).Animate(Unfold, 0, 0));
        whole.Add(new Clip("Ani_GearPrologue01", 1.1).Animate(Unfold, 0, 1, Ease.OutCubic).AtEnd(onUnfolded));
        whole.Add(new Clip("Ani_GearPrologue02", 0.8).Animate(Unfold, 1, 0, Ease.InCubic));
        animations[eGearAnimation.Intro] = (whole, "Ani_GearPrologue01", null);
        animations[eGearAnimation.Outro] = (whole, "Ani_GearPrologue02", FoldedClip);
    }

    public void ExecuteGearAnimation(eGearAnimation animation)
    {
        var (player, clip, idle) = animations[animation];
        player.Play(clip);
        if (idle != null)
            player.Queue(idle);
    }

    public void ResetAnimation() => whole.Play(FoldedClip);

    /// <summary>Stretches the lanes from the player into the distance. At 0, the gear is invisible.</summary>
    void Unfold(float progress) => Object.Scale = progress > 0 ? new(1, 1, Math.Max(0.001f, progress)) : new(0.0001f);
}
