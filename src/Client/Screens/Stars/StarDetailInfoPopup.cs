using Velmora.Data;

namespace Velmora;

/// <summary>Tells all about one star. What can be done with her depends on who opened it, and for what.</summary>
[LoadingBlockDefinition(typeof(StarDetailInfoPopupLoadingBlock))]
public sealed partial class StarDetailInfoPopup : DataPopup
{
    /// <summary>The form that is shown now.</summary>
    bool awaken;

    /// <summary>
    /// Nothing but to look, the player's own star, one of all that she has met, one who has just come, and other
    /// players' stars.
    /// </summary>
    public enum Mode
    {
        None,
        Normal,
        Collection,
        CastingResult,
        NotMine,
    }

    public static StarDetailInfoPopup CreatePopup(CharacterData star, Mode mode) =>
        CreatePopup(new StarDetailInfoPopupParam { Mode = mode, CharacterData = star });

    public static StarDetailInfoPopup CreatePopup(StarDetailInfoPopupParam param) =>
        CreatePopup<StarDetailInfoPopup>(param);

    StarDetailInfoPopupParam Param => ((StarDetailInfoPopupInitData)InitData!).Param;
    CharacterData? Star => ((StarDetailInfoPopupInitData)InitData!).CharacterData;
    bool IsMain =>
        Star != null && InitData!.Player.User.Asset.RepresentiveCharacterInvenId == Star.UserCharacter.CharacterInvenId;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        page.Object.Active = Star != null;
        if (Star == null)
            return;
        awaken = Star.UserCharacter.IsAwaken;
        ApplyCharacterData(Star);
        ApplyCastingButton();
        SetRepresentAndLock();
        if (Param.Mode == Mode.Normal)
            InitData!.Player.CharacterManager.CostumeChanged += OnCostumeChanged;
    }

    protected override void OnClose()
    {
        if (InitData == null)
            return;
        if (Param.Mode == Mode.Normal && Star != null)
            InitData.Player.CharacterManager.CostumeChanged -= OnCostumeChanged;
        if (ClosedByBackButton && Param.Mode != Mode.CastingResult)
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Cancel);
        ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");
    }

    void OnCostumeChanged(int invenId)
    {
        if (invenId == Star!.UserCharacter.CharacterInvenId)
            ApplyCharacterData(Star);
    }

    void OnClickSetRepresent()
    {
        if (IsMain)
            return;
        if (Star!.CharacterBase?.Property == PropertyType.Support)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx("STARWAITINGROOM_ALERT_SUPPORTER"));
            return;
        }
        int previousInvenId = InitData!.Player.User.Asset.RepresentiveCharacterInvenId;
        int invenId = Star.UserCharacter.CharacterInvenId;
        new WebRequest2()
            .setRepresentativeCharacter(invenId)
            .LoadingRequest(_ =>
            {
                if (IsAlive)
                    SetRepresentAndLock();
                if (IsMain)
                    Param.SetRepresentAction?.Invoke(previousInvenId, invenId);
            });
    }

    void OnClickLock()
    {
        if (IsMain)
            return;
        int invenId = Star!.UserCharacter.CharacterInvenId;
        bool wasLocked = Star.UserCharacter.IsLocked;
        new WebRequest2()
            .setCharacterLocking(invenId)
            .LoadingRequest(_ =>
            {
                if (IsAlive)
                    SetRepresentAndLock();
                if (Star.UserCharacter.IsLocked != wasLocked)
                    Param.SetLockAction?.Invoke(invenId);
            });
    }

    void OnClickCostume() =>
        NestedTrack.Show<CostumeShopDetailPopup>(
            new CostumeShopDetailPopupParam { CanPutOn = true, TargetCharacterData = Star }
        );

    /// <summary>Shows how she will be once she is awakened and can grow no more, and back.</summary>
    void OnClickAwaken()
    {
        if (Star!.CharacterBase is not { Type: NewCharacterBase.CharacterType.Basic } row)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx("AWAKENING_SUPPORT_TYPE"));
            return;
        }
        awaken = !awaken;
        ApplyCharacterData(
            awaken ? InitData!.Player.CharacterManager.GetDummyCompletionCharacterData(row.Id, awaken: true) : Star
        );
    }

    /// <summary>It slides over the card, and back.</summary>
    void OnClickStory()
    {
        if (!story.Object.Active)
        {
            story.Object.Active = true;
            storySlide.PlayFromStart();
        }
        else
            storySlide.PlayBackwards().Ended += _ => story.Object.Active = storySlide.ElapsedSeconds > 0;
    }

    void OnClickSweet() => NestedTrack.Show<StarSweetPopup>(new StarSweetPopupParam { SelectedCharacterData = Star! });

    void OnClickSkill()
    {
        if (Star!.SkillData == null)
            return;
        NestedTrack.Show<SkillDetailInfoPopup>(new SkillDetailInfoPopupParam { CharacterData = Star });
    }

    void OnClickFullScreenClose()
    {
        if (InitData == null || Param.Mode != Mode.CastingResult || Param.GachaCount == 1)
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Cancel);
        Close();
    }

    /// <summary>The way on after a casting.</summary>
    void ContinueCasting(Func<StarDetailInfoPopupParam, Action?> action)
    {
        action(Param)?.Invoke();
        Close();
    }
}
