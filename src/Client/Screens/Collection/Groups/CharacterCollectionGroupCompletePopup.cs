/*
 * Tells the player that a group of stars is complete, shows its reward and offers to play its
 * story. The loading block turns the popup parameter into init data, converting the reward or
 * leaving it null, and OnOpen reads that data to fill or hide the reward slot. The popup plays no
 * story itself: it reports the choice as its close reason, which
 * CharacterCollectionGroupDetailPopup checks after closing.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the reward for a completed group of stars. Closes with <see cref="Popup.CloseReasons.OK"/> if the player wants
/// to watch the group's story.
/// </summary>
[LoadingBlockDefinition(typeof(CharacterCollectionGroupCompletePopupLoadingBlock))]
public sealed class CharacterCollectionGroupCompletePopup : DataPopup
{
    readonly MissionRewardSlot rewardSlot = new(showName: true);
    readonly Label text = Message("COLLECTION_GROUP_COMPLETE_TEXT".UiLocalize(), ContentWidth);

    protected override void Build()
    {
        const float size = Theme.Popups.PopupIconInnerSize;
        var curtain = new Shape(size, size, TheaterScenery.CurtainGradient, Shape.Round).With(
            new Icon("play", size / 2)
        );
        var window = PopupCard(
            PopupIcon(curtain),
            Title("COLLECTION_GROUP_COMPLETE".UiLocalize()),
            rewardSlot,
            text,
            Button("COLLECTION_WATCH".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(ShowTeather)
        );
        CloseButton(window).WithSound(eSoundList.SFX_Com_Btn_Back).OnClick(Close);
        SetContent(new Stack().With(new Sparkles { Color = Theme.Gold, IsTouchable = false }, window));
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        var reward = ((CharacterCollectionGroupCompletePopupInitData)InitData!).RewardData;
        // Without a reward the slot is hidden, while the title, text and watch button stay.
        rewardSlot.Object.Active = reward != null;
        if (reward != null)
            rewardSlot.OnPropertyChanged(reward);
    }

    protected override void OnClose() { }

    void ShowTeather()
    {
        // Set before Close, because the detail popup starts the story only if the close reason is
        // OK. The close button calls Close alone.
        CloseReason = CloseReasons.OK;
        Close();
    }
}

public sealed class CharacterCollectionGroupCompletePopupParam : PopupParam
{
    public required CharacterCollectionGroup Group { get; init; }
    public RewardBase? RewardBase { get; init; }
}

public sealed class CharacterCollectionGroupCompletePopupInitData : PopupInitData
{
    public RewardData? RewardData { get; init; }
}

public sealed class CharacterCollectionGroupCompletePopupLoadingBlock : PopupLoadingBlock
{
    /// <summary>
    /// Needs a CharacterCollectionGroupCompletePopupParam: a null param throws, but a null
    /// RewardBase is allowed and becomes a null RewardData.
    /// </summary>
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new CharacterCollectionGroupCompletePopupInitData
        {
            RewardData = ((CharacterCollectionGroupCompletePopupParam)param!).RewardBase is { } reward
                ? VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue)
                : null,
        };
}
