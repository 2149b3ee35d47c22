using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Two stars of the highest kind leave together, and another one takes their place.</summary>
[LoadingBlockDefinition(typeof(StarRoomPageLoadingBlock))]
public sealed partial class StarRoomSceneStarCombinationPopup : DataPopup
{
    const int Nobody = -1;
    const int MinDefaultGrade = 5;
    const double SoundAfter = 0.2;

    /// <summary>Who stands in the two places, by inventory number: the list of stars is replaced on the way.</summary>
    readonly int[] invenList = [Nobody, Nobody];
    int combinationGold;

    /// <summary>From the yes until the new star is there: nothing else can be done.</summary>
    bool combining;

    StarRoomPageParam Param => ((StarRoomPageInitData)InitData!).Param;
    VL2UserManager Player => InitData!.Player;
    bool AreBothThere => !invenList.Contains(Nobody);

    public override bool OnBack()
    {
        if (combining || InputLock.LockInputState)
            return false;
        if (!NestedTrack.Running)
            CloseReason = CloseReasons.Cancel; // else the key is for what is open inside
        return base.OnBack();
    }

    protected override void OnOpen()
    {
        combinationGold = ServiceInfo.Instance.GetABTestInfoValue("STAR_COMBINATION_GOLD_COST", 0);
        ShowPrice();
    }

    protected override void OnClose() { }

    /// <summary>Null for an empty place.</summary>
    CharacterData? StarAt(int place) => Player.CharacterManager.GetCharacterDataByInvenId(invenList[place]);

    void ChooseStar(int place)
    {
        if (combining)
            return;
        NestedTrack.Show<StarListPopup>(
            new StarListPopupParam
            {
                OpenType = StarListPopup.OpenType.Combination,
                TitleText = "STARROOM_RECOMBINE_TXT2".UiLocalize(),
                MinDefaultGrade = MinDefaultGrade,
                SelectedCharInvenId = invenList[place],
                BlackOutFunc = star => star.UserCharacter.CharacterInvenId == invenList[1 - place],
                OnClickCharacterSlotAction = star =>
                {
                    SetStar(place, star.UserCharacter.CharacterInvenId);
                    NestedTrack.CloseCurrentPopup();
                    Run(PlaySound());
                },
            }
        );

        static IEnumerator<object?> PlaySound()
        {
            yield return Wait.Seconds(SoundAfter);
            VL2AudioPlayer.Play(eSoundList.SFX_Training_Success);
        }
    }

    void SetStar(int place, int invenId)
    {
        if (combining)
            return;
        invenList[place] = invenId;
        places[place].Show(StarAt(place));
        ShowPrice();
    }

    void OnClickCombination()
    {
        if (combining || !AreBothThere || !IsGood(0) || !IsGood(1))
            return;
        if (Player.User.Asset.Gold < combinationGold)
            WebRequest2.Front.ShowChoice(
                "ITEM_EXCHANGE_NOT_ENOUGH_GOLD",
                static () => WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_SHOP, param: ShopTabType.Gold)
            );
        else
            WebRequest2.Front.ShowChoice("RECOMBINE_CONFIRM", Combine);

        bool IsGood(int place) =>
            StarAt(place)?.CharacterBase
                is { Type: NewCharacterBase.CharacterType.Basic, DefaultGrade: >= MinDefaultGrade };
    }

    void Combine()
    {
        if (!Alive || combining || !AreBothThere)
            return;
        combining = true;
        ShowPrice();
        var met = new MetStars(Player.CharacterCollectionManager);
        new WebRequest2()
            .combineCharacter(invenList[0], invenList[1], combinationGold)
            .getCharacterInvenList()
            .getGameAsset()
            .Ask<CombineCharacterResponse>(result =>
            {
                Param.OnCharacterCountChanged?.Invoke();
                if (!Alive)
                    return;
                if (
                    result is { CombineList: [{ RewardCharacter.InvenIds: [var number, ..] }, ..] }
                    && Player.CharacterManager.GetCharacterDataByInvenId(number) is { } star
                )
                    Run(StartCombination(star, met));
                else
                    Free();
            });
    }

    /// <summary>Both keep their places.</summary>
    void Free()
    {
        combining = false;
        ShowPrice();
    }

    IEnumerator<object?> StartCombination(CharacterData star, MetStars met)
    {
        using (InputLock.Take(this))
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Casting_Effect);
            foreach (var place in places)
                place.Leave();
            yield return PlayCombination();
            ShowCastingResult(star, met);
            yield return Wait.Seconds(SoundAfter);
        }
        combining = false;
        for (int place = 0; place < invenList.Length; place++)
            SetStar(place, Nobody);
        ResetShow();
    }

    void ShowCastingResult(CharacterData star, MetStars met) =>
        NestedTrack.Show<NewCastingResultPopup>(
            new NewCastingResultPopupParam
            {
                CharInvenIdList = [star],
                NewStars = met.NewAmong([star]),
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
