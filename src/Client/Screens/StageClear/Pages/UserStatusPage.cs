using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>Shows the experience that the stars of the deck and the account have gained.</summary>
public sealed partial class UserStatusPage : UserExpPage, IAnimationEventTarget
{
    const float CountSeconds = 1;

    UserStatusPageInitData Results => (UserStatusPageInitData)Data;

    public override StageClearPageType CurrentPage => StageClearPageType.UserStatusPage;

    public override void Initialize(InitDataBase initData)
    {
        base.Initialize(initData);
        int total = 0;
        foreach (var (result, slot, number) in Slots)
        {
            bool hasStar = result.CharacterData != null;
            int gainedExp = hasStar ? result.ChangedCharacterExp?.ExpDelta ?? 0 : 0;
            total += gainedExp;
            slot.Object.Active = hasStar;
            number.Object.Active = gainedExp > 0;
            if (hasStar)
                slot.InitializeUI(result, Results.Mappers.Tables.CharacterManager);
        }
        TotalEarnedExpLabel.Text = $"{total}";
        heading.Text = (total > 0 ? "STAGECLEAR_STARS_LEARN" : "STAGECLEAR_STARS_THANKS").UiLocalize();
        gains.Object.Active = total > 0;
        ExpBoostMark.Object.Active = false;
        CostumeStarExpBuffComp.UpdateUI_Percent(Results.CostumeStarExpBuffedPercent);
    }

    public override void OnAnimationEventImpl(string text)
    {
        Debug.Log($"UserStatusPage.OnAnimationEvent : {text}");
        if (text == "ExpAnimationEnd")
            AddExp();
        base.OnAnimationEventImpl(text);
    }

    public override void ShowPopups()
    {
        base.ShowPopups();
        StopFastForward();
    }

    /// <summary>Shows the popups about missions and events, and then the manager's page.</summary>
    public void OnClickRightArrow()
    {
        OnSequenceNext();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        ContinueButton.Object.Active = false;
        Data.Parent.ShowMissionInfoPopup();
        Data.Parent.ShowPlayEventResultPopup();
        Data.Parent.OpenManagerPage_WaitUntilNoPopup();
    }

    /// <summary>Returns to the page with the judgements.</summary>
    public void OnClickLeftArrow()
    {
        OnSequencePrev();
        Data.Parent.ShowPage(StageClearPageType.ResultStatusPage);
    }

    protected override void StartAnimation()
    {
        IsCanSkip = true;
        Object.Get<AnimationPlayer>()!.Play();
        Exp.AddExpAniStart();
    }

    protected override void QueueUnlockPopups(StageClearSceneConfig scene)
    {
        scene.ShowMenuContentsUnlockPopup();
        scene.ShowRankUpPopup();
        scene.ShowSongUnlockPopup();
        scene.ShowStoryEpisodeUnlockPopup();
    }

    IEnumerable<(CharacterResultData Result, BigCharacterDeckSlot Slot, VL2NumberScrollDirection Number)> Slots =>
        Results.CharacterResultDatas.Zip(CharacterDeckSlots, CharacterScoresForRolling);

    void AddExp()
    {
        ExpBoostMark.Object.Active = Data.Play.IsCharacterExpBoost;
        foreach (var (result, slot, number) in Slots)
        {
            if (result.CharacterData == null)
                continue;
            int gainedExp = slot.AddExp();
            if (gainedExp <= 0)
                continue;
            number.SetValue(0);
            number.PlayTime = CountSeconds;
            number.Play(gainedExp);
        }
    }
}

/// <summary>Data of the page with the experience of the stars.</summary>
public sealed class UserStatusPageInitData(StageClearSceneConfig parent) : PageInitData(parent)
{
    /// <summary>One result for each slot of the deck. Stars only gain experience in quick play and rank play.</summary>
    public CharacterResultData[] CharacterResultDatas { get; } =
    [.. Enumerable.Range(0, SlotCount).Select(slot => CreateResult(parent.InitData.Play, slot))];

    /// <summary>
    /// The bonus that the costumes of the deck have added to the experience of the stars, in percent.
    /// </summary>
    public int CostumeStarExpBuffedPercent => Mappers.GetCostumeBonus(CostumeBuffType.IncreaseStarExp);

    const int SlotCount = 4;

    static CharacterResultData CreateResult(StageClearSceneParam play, int slot)
    {
        if (play.DeckData.ElementAtOrDefault(slot)?.CharacterData is not { } star)
            return new();
        bool givesStarExp = play.StageKey.StageMode is StageModeType.Quick or StageModeType.Rank;
        var exp = givesStarExp ? play.ChangedCharacterExp?.ElementAtOrDefault(slot) : null;
        return new(star, play.CharacterScore.ElementAtOrDefault(slot), exp);
    }
}
