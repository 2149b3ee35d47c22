using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Popup for duets, in which the player exchanges two super rare stars for another one.</summary>
[LoadingBlockDefinition(typeof(StarRoomPageLoadingBlock))]
public sealed partial class StarRoomSceneStarCombinationPopup : DataPopup
{
    const int NoStar = -1;
    const int MinDefaultGrade = 5;
    const double SoundDelaySeconds = 0.2;

    /// <summary>
    /// Inventory IDs of the selected stars. The stars themselves are not stored, because the reply to a duet replaces
    /// all of the player's stars.
    /// </summary>
    readonly int[] invenList = [NoStar, NoStar];
    int combinationGold;

    /// <summary>
    /// Whether a duet is in progress, from the confirmation until the new star is shown. Meanwhile, the player can't
    /// change anything.
    /// </summary>
    bool combining;

    StarRoomPageParam Param => ((StarRoomPageInitData)InitData!).Param;
    VL2UserManager Player => InitData!.Player;
    bool AreBothSelected => !invenList.Contains(NoStar);

    public override bool OnBack()
    {
        if (combining || InputLock.LockInputState)
            return false;
        // If a popup is open inside this one, the back key closes that one instead.
        if (!NestedTrack.Running)
            CloseReason = CloseReasons.Cancel;
        return base.OnBack();
    }

    protected override void OnOpen()
    {
        combinationGold = ServiceInfo.Instance.GetABTestInfoValue("STAR_COMBINATION_GOLD_COST", 0);
        UpdateButton();
    }

    protected override void OnClose() { }

    /// <summary>Returns the star in a slot, or null if the slot is empty.</summary>
    CharacterData? FindStar(int slot) => Player.CharacterManager.GetCharacterDataByInvenId(invenList[slot]);

    void OpenStarList(int slot)
    {
        if (combining)
            return;
        NestedTrack.Show<StarListPopup>(
            new StarListPopupParam
            {
                OpenType = StarListPopup.OpenType.Combination,
                TitleText = "STARROOM_RECOMBINE_TXT2".UiLocalize(),
                MinDefaultGrade = MinDefaultGrade,
                SelectedCharInvenId = invenList[slot],
                BlackOutFunc = star => star.UserCharacter.CharacterInvenId == invenList[1 - slot],
                OnClickCharacterSlotAction = star =>
                {
                    SetStar(slot, star.UserCharacter.CharacterInvenId);
                    NestedTrack.CloseCurrentPopup();
                    Run(PlaySound());
                },
            }
        );

        static IEnumerator<object?> PlaySound()
        {
            yield return Wait.Seconds(SoundDelaySeconds);
            VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        }
    }

    void SetStar(int slot, int invenId)
    {
        if (combining)
            return;
        invenList[slot] = invenId;
        slots[slot].Show(FindStar(slot));
        UpdateButton();
    }

    void OnClickCombination()
    {
        if (combining || !AreBothSelected || !CanCombine(0) || !CanCombine(1))
            return;
        if (Player.User.Asset.Gold < combinationGold)
            WebRequest2.UI.ShowChoice(
                "ITEM_EXCHANGE_NOT_ENOUGH_GOLD",
                static () => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Gold)
            );
        else
            WebRequest2.UI.ShowChoice("RECOMBINE_CONFIRM", Combine);

        bool CanCombine(int slot) =>
            FindStar(slot)?.CharacterBase
                is { Type: NewCharacterBase.CharacterType.Basic, DefaultGrade: >= MinDefaultGrade };
    }

    void Combine()
    {
        if (!IsAlive || combining || !AreBothSelected)
            return;
        combining = true;
        UpdateButton();
        var knownStars = new KnownStars(Player.CharacterCollectionManager);
        new WebRequest2()
            .combineCharacter(invenList[0], invenList[1], combinationGold)
            .getCharacterInvenList()
            .getGameAsset()
            .SendWithReply<CombineCharacterResponse>(result =>
            {
                Param.OnCharacterCountChanged?.Invoke();
                if (!IsAlive)
                    return;
                if (FindNewStar(result) is { } star)
                    Run(StartCombination(star, knownStars));
                else
                    OnCombinationFailed();
            });
    }

    CharacterData? FindNewStar(CombineCharacterResponse? result) =>
        result is { CombineList: [{ RewardCharacter.InvenIds: [var invenId, ..] }, ..] }
            ? Player.CharacterManager.GetCharacterDataByInvenId(invenId)
            : null;

    /// <summary>Ends a duet that has failed. Both stars stay selected.</summary>
    void OnCombinationFailed()
    {
        combining = false;
        UpdateButton();
    }

    IEnumerator<object?> StartCombination(CharacterData star, KnownStars knownStars)
    {
        using (InputLock.Acquire(this))
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Casting_Effect);
            foreach (var slot in slots)
                slot.HideDetails();
            yield return PlayCombination();
            ShowCastingResult(star, knownStars);
            yield return Wait.Seconds(SoundDelaySeconds);
        }
        combining = false;
        for (int slot = 0; slot < invenList.Length; slot++)
            SetStar(slot, NoStar);
        ResetAnimation();
    }

    void ShowCastingResult(CharacterData star, KnownStars knownStars) =>
        NestedTrack.Show<NewCastingResultPopup>(
            new NewCastingResultPopupParam
            {
                CharInvenIdList = [star],
                NewStars = knownStars.AddAndGetNew([star]),
                IsCombination = true,
            }
        );

    void OnClickHelp()
    {
        if (!combining)
            NestedTrack.Show(
                NewCommonPopup.CreateOneEx(
                    "RECOMBINE_HELP_TITLE".UiLocalize(),
                    "RECOMBINE_HELP_TXT".UiLocalize(),
                    "",
                    enableCloseButton: false
                )
            );
    }
}
