using Orrik.Host;
using static Velmora.GearAnimator.eGearAnimation;
using static Velmora.PlayField;

namespace Velmora;

/// <summary>Plays the animations of the gear: turning its sides to other lanes, unfolding and folding.</summary>
public sealed class GearAnimator : Component
{
    /// <summary>
    /// The animations of the gear. LL and RR are its left and its right side. CL and CR are their center lanes, which
    /// appear ("to_Forward") or are replaced by the backward lanes ("to_Backward").
    /// </summary>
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

    /// <summary>
    /// For each animation, the component that plays it, its clip, and the clip that keeps the final pose afterwards.
    /// </summary>
    readonly Dictionary<eGearAnimation, (AnimationPlayer Player, string Clip, string? Idle)> animations = [];
    AnimationPlayer gearPlayer = null!;
    Action onTurn = null!;

    /// <summary>Creates the animations.</summary>
    /// <param name="onTurn">
    /// Called each time a side begins to turn. From then on, the notes of its new lanes are judged.
    /// </param>
    /// <param name="onUnfolded">Called when the gear has unfolded.</param>
    public void Initialize(GearSide left, GearSide right, Action onTurn, Action onUnfolded)
    {
        this.onTurn = onTurn;
        AddTurn(left, SuperFlickLLtoForward, "superflick_LL_to_Forward", "idle_left_forward", ForwardAngle);
        AddTurn(left, SuperFlickLLtoBackward, "superflick_LL_to_Backward", "idle_left_backward", BackwardAngle);
        AddTurn(left, superflick_CL_to_Forward, "superflick_CL_to_Forward", "idle_CL_to_Forward", CenterAngle);
        AddTurn(left, superflick_CL_to_Backward, "superflick_CL_to_Backward", "idle_CL_to_Backward", BackwardAngle);
        AddTurn(right, SuperFlickRRtoForward, "superflick_RR_to_Forward", "idle_right_forward", ForwardAngle);
        AddTurn(right, SuperFlickRRtoBackward, "superflick_RR_to_Backward", "idle_right_backward", BackwardAngle);
        AddTurn(right, superflick_CR_to_Forward, "superflick_CR_to_Forward", "idle_CR_to_Forward", CenterAngle);
        AddTurn(right, superflick_CR_to_Backward, "superflick_CR_to_Backward", "idle_CR_to_Backward", BackwardAngle);

        gearPlayer = Object.GetOrAdd<AnimationPlayer>();
        gearPlayer.Add(new Clip(FoldedClip).Animate(Unfold, 0, 0));
        gearPlayer.Add(new Clip("Ani_GearPrologue01", 1.1).Animate(Unfold, 0, 1, Ease.OutCubic).AtEnd(onUnfolded));
        gearPlayer.Add(new Clip("Ani_GearPrologue02", 0.8).Animate(Unfold, 1, 0, Ease.InCubic));
        animations[Intro] = (gearPlayer, "Ani_GearPrologue01", null);
        animations[Outro] = (gearPlayer, "Ani_GearPrologue02", FoldedClip);

        void AddTurn(GearSide side, eGearAnimation animation, string clip, string idle, float angle)
        {
            var player = side.Object.GetOrAdd<AnimationPlayer>();
            player.Add(
                new Clip(clip, TurnSeconds).Animate(progress => side.RotateTo(angle, progress), 0, 1, Ease.OutCubic)
            );
            player.Add(new Clip(idle).Animate(_ => side.Angle = angle, 0, 1));
            animations[animation] = (player, clip, idle);
        }
    }

    public void ExecuteGearAnimation(eGearAnimation animation)
    {
        var (player, clip, idle) = animations[animation];
        player.Play(clip);
        if (idle != null)
            player.Queue(idle);
        if (player != gearPlayer)
            onTurn();
    }

    public void ResetAnimation() => gearPlayer.Play(FoldedClip);

    /// <summary>Stretches the lanes from the player into the distance. At 0, the gear is invisible.</summary>
    void Unfold(float progress) => Object.Scale = progress > 0 ? new(1, 1, Math.Max(0.001f, progress)) : new(0.0001f);
}
