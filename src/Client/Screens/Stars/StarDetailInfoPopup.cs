using Velmora.Data;

namespace Velmora;

/// <summary>Shows all information about a star. The available actions depend on the <see cref="Mode"/>.</summary>
[LoadingBlockDefinition(typeof(StarDetailInfoPopupLoadingBlock))]
public sealed partial class StarDetailInfoPopup : DataPopup
{
    /// <summary>Whether the awakened form of the star is displayed.</summary>
    bool awaken;

    /// <summary>Where the star comes from, which determines the available actions.</summary>
    public enum Mode
    {
        /// <summary>Shows only information.</summary>
        None,

        /// <summary>
        /// One of the player's own stars. They can lock her, make her the main star and change her costume. Also used
        /// for stars from rewards, for whom these actions are not available.
        /// </summary>
        Normal,

        /// <summary>
        /// A star in the collection, which also contains stars that the player doesn't own. They can compare her with
        /// her awakened form.
        /// </summary>
        Collection,

        /// <summary>A star from a casting. The buttons continue the casting.</summary>
        CastingResult,

        /// <summary>A star of another player, or one to choose from. Shows only information.</summary>
        NotMine,
    }

    public static StarDetailInfoPopup CreatePopup(CharacterData star, Mode mode) =>
        CreatePopup(new StarDetailInfoPopupParam { Mode = mode, CharacterData = star });

    public static StarDetailInfoPopup CreatePopup(StarDetailInfoPopupParam param) =>
        CreatePopup<StarDetailInfoPopup>(param);

    StarDetailInfoPopupParam Param => ((StarDetailInfoPopupInitData)InitData!).Param;
    CharacterData? Star => ((StarDetailInfoPopupInitData)InitData!).CharacterData;
    bool IsOwned => Star is { UserCharacter.CharacterInvenId: not CharacterDataFactory.NoInvenId };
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

    /// <summary>
    /// Shows the costumes of the star. She can only put them on if the player owns her; otherwise, they are shown as in
    /// the shop.
    /// </summary>
    void OnClickCostume() =>
        NestedTrack.Show<CostumeShopDetailPopup>(
            IsOwned
                ? new CostumeShopDetailPopupParam { CanPutOn = true, TargetCharacterData = Star }
                : new CostumeShopDetailPopupParam
                {
                    TargetCharacterId = Star!.CharacterBase!.Id,
                    TargetCostumeId = Star.CostumeBase?.CostumeId ?? CharacterDataFactory.DefaultCostumeId,
                }
        );

    /// <summary>Switches between the given star and her awakened form at its highest level.</summary>
    void OnClickAwaken()
    {
        if (Star!.CharacterBase is not { Type: NewCharacterBase.CharacterType.Basic } row)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx("AWAKENING_SUPPORT_TYPE"));
            return;
        }
        awaken = !awaken;
        var displayedStar = awaken
            ? InitData!.Player.CharacterManager.GetDummyCompletionCharacterData(row.Id, awaken: true)
            : Star;
        ApplyCharacterData(displayedStar);
    }

    /// <summary>Slides the story over the card, or away from it.</summary>
    void OnClickStory()
    {
        if (!story.Object.Active)
        {
            story.Object.Active = true;
            storySlide.PlayFromStart();
        }
        else // Another click restarts the animation, so it can also end before the story has left the card.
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

    /// <summary>Runs the action of a button that continues the casting, and closes the popup.</summary>
    void ContinueCasting(Action? action)
    {
        action?.Invoke();
        Close();
    }
}
