using System.Numerics;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A figure on the map of an adventure: the player's star, or a boss with a health bar above the head. Figures are
/// animated when they appear, disappear or flee.
/// </summary>
/// <remarks>
/// Callbacks are always called exactly once: at the end of the animation, or as soon as another one interrupts it.
/// </remarks>
public sealed partial class AdventurePiece
{
    public const string ANI_CLIP_MOVE = "MOVE";
    public const string ANI_CLIP_APPEAR = "APPEAR";
    public const string ANI_CLIP_OFF = "OFF";
    public const string ANI_CLIP_ARRIVE = "ARRIVE";
    public const string ANI_CLIP_HP = "HP";
    public const string ANI_CLIP_RUNAWAY = "RUNAWAY";

    const float SideOffset = 50;
    const float SharedScale = 2 / 3f;
    const double SideSeconds = 0.1;
    const double HpFadeSeconds = 0.2;
    const double HpSeconds = 1;

    CharacterPos charPosition = CharacterPos.CENTER;

    /// <summary>
    /// Increased whenever the piece is shown or hidden. An animation that hides the piece compares it at its end, and
    /// does nothing if the piece was shown again meanwhile.
    /// </summary>
    int visibilityChanges;

    /// <summary>Position of a piece on its stage. Two pieces on one stage stand side by side.</summary>
    public enum CharacterPos
    {
        LEFT,
        CENTER,
        RIGHT,
    }

    public int PieceId { get; }

    /// <summary>ID of the stage that the piece stands on.</summary>
    public int OnStageID { get; set; }

    /// <summary>ID of the stage on which the boss is fought, or 0 for the player's piece.</summary>
    public int BossStageId { get; set; }

    /// <summary>Current height of the piece in a hop.</summary>
    public float HeightAboveNode
    {
        get => hopOffset.Object.Y;
        set => hopOffset.Object.Y = value;
    }

    /// <summary>
    /// Container for widgets above the head. If another piece stands on the same stage, it is also above the health
    /// bar.
    /// </summary>
    public Widget HeadAnchor { get; } = new();

    /// <summary>Sets the star that the piece looks like, and hides the piece until it is shown.</summary>
    public void InitData(CharacterData characterData, bool showShadow)
    {
        Object.Active = false;
        StopAnimation();
        CharacterSprite.ApplyDotAniImage(CharacterSpriteAni, characterData);
        Shadow.Object.Active = showShadow;
        bool isBoss = BossStageId > 0;
        BossEffect.Object.Active = isBoss;
        HpPos.Object.Active = isBoss;
    }

    /// <summary>Shows the health at once. Hides the health bar if <paramref name="maxHp"/> is 0.</summary>
    public void UpdateHp(float curHp, float maxHp)
    {
        HpPos.Object.Active = maxHp > 0;
        if (maxHp <= 0)
            return;
        TweenProgress.Stop();
        HpBar.Value = curHp / maxHp;
        OnChangeProgressBar();
    }

    /// <summary>Animates the health from one value to another.</summary>
    public void UpdateHp(float prvHp, float curHp, float maxHp, Action? cbEnd)
    {
        if (maxHp <= 0 || prvHp == curHp)
        {
            UpdateHp(curHp, maxHp);
            cbEnd?.Invoke();
            return;
        }
        HpPos.Object.Active = true;
        UpdateProgress(prvHp / maxHp, curHp / maxHp).Ended += _ =>
        {
            VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
            cbEnd?.Invoke();
        };
    }

    /// <summary>Moves the piece to one side of its stage, where it is smaller, or back to the center.</summary>
    /// <param name="ani">Whether to animate the movement.</param>
    public void SetCharPosition(CharacterPos charPos, bool ani)
    {
        charPosition = charPos;
        bool isShared = charPos != CharacterPos.CENTER;
        float scale = isShared ? SharedScale : 1;
        // The center has the value 1, the sides have 0 and 2.
        var offset = new Vector3(((int)charPos - 1) * SideOffset, 0, 0);
        HpPos.Object.Y = GetHpBarY(scale);
        HeadAnchor.Object.Position = new(
            offset.X,
            GetHpBarY(scale) + (isShared ? HeadAnchorGapAboveHp : HeadAnchorGap),
            0
        );
        if (ani && Object.ActiveInHierarchy)
        {
            TweenPos.PlayTo(offset, SideSeconds);
            stageOffset.ScaleTo(scale, SideSeconds);
            return;
        }
        TweenPos.Stop();
        stageOffset.Object.Get<ScaleTween>()?.Stop();
        stageOffset.Object.Position = offset;
        stageOffset.Object.Scale = new(scale, scale, 1);
    }

    public CharacterPos GetCharPosition() => charPosition;

    /// <summary>Stops the current animation and restores the normal pose.</summary>
    public void StopAnimation()
    {
        Animation.Stop();
        figure.Object.ResetPose();
        figure.Alpha = 1;
        HpPos.Alpha = 1;
        CharacterSprite.FlipX = false;
        CharacterSprite.Color = SKColors.White;
        LeaveEffect.Alpha = 0;
        dust.Progress = 0;
    }

    public Playback PlayHPAnimation() => Animation.Play(ANI_CLIP_HP);

    public Playback PlayMoveAnimation() => Animation.Play(ANI_CLIP_MOVE);

    public Playback PlayArriveEffect() => AnimationArrive.Play(ANI_CLIP_ARRIVE);

    public Playback PlayRunAwayEffect() => Animation.Play(ANI_CLIP_RUNAWAY);

    public Playback PlayAppearEffect()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Adv_Char_Appear);
        return Animation.Play(ANI_CLIP_APPEAR);
    }

    public Playback PlayLeaveEffect()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Adv_Char_Disappear);
        return Animation.Play(ANI_CLIP_OFF);
    }

    public void Show(bool showEffect, Action? endEvent)
    {
        visibilityChanges++;
        Object.Active = true;
        StopAnimation();
        if (showEffect && Object.ActiveInHierarchy)
        {
            AlphaHp(0, 1);
            PlayAppearEffect().Ended += _ => endEvent?.Invoke();
        }
        else
            endEvent?.Invoke();
    }

    public void Hide(bool showEffect, Action? endEvent) => HideWithEffect(showEffect, PlayLeaveEffect, endEvent);

    /// <summary>Hides the piece, which runs away from the map if the effect is shown.</summary>
    public void RunAway(bool showEffect, Action? endEvent) => HideWithEffect(showEffect, PlayRunAwayEffect, endEvent);

    /// <summary>Fades the health bar. Does nothing for the player's piece, which has none.</summary>
    public void AlphaHp(float from, float to)
    {
        if (HpPos.Object.ActiveInHierarchy)
            HpPos.Object.GetOrAdd<AlphaTween>().Play(from, to, HpFadeSeconds);
    }

    /// <summary>Shows the current value of the health bar as a percentage.</summary>
    void OnChangeProgressBar() => HpPercent.Text = $"{HpBar.Value * 100:F1}%";

    Playback UpdateProgress(float prv, float cur)
    {
        VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
        return TweenProgress.Play(prv, cur, HpSeconds, curve: Ease.InOutSine);
    }

    void HideWithEffect(bool showEffect, Func<Playback> playEffect, Action? endEvent)
    {
        int change = ++visibilityChanges;
        if (showEffect && Object.ActiveInHierarchy)
        {
            AlphaHp(1, 0);
            playEffect().Ended += _ => End();
        }
        else
            End();

        void End()
        {
            if (change == visibilityChanges)
            {
                Object.Active = false;
                Object.Position = default;
            }
            endEvent?.Invoke();
        }
    }
}
