using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows all rewards that the player can receive for completing a lap of the board game.</summary>
[LoadingBlockDefinition(typeof(EventCompleteRewardListPopupLoadingBlock))]
public sealed class EventCompleteRewardListPopup : DataPopup
{
    const int ColumnCount = 5;
    const float SlotGap = 4;
    const float BoxPadding = 20;

    readonly Grid gridMission = Grid(ColumnCount, SlotGap);

    protected override void Build()
    {
        gridMission.Padded(0, BoxPadding).WithBackground(new(0, 0, Theme.Missions.SheetColor, Theme.Cards.Radius));
        var card = PopupCard("gift", Title("EVENT_LAP_GIFTS".UiLocalize()), gridMission);
        card.Gap = Theme.Gap;
        CloseButton(card).OnClick(Close);
        SetContent(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        foreach (var reward in ((EventCompleteRewardListPopupInitData)InitData!).Param.EventBase.LapRewards)
        {
            var slot = new MissionRewardSlot(showName: true) { Color = SKColors.White };
            gridMission.With(slot);
            slot.OnPropertyChanged(VL2Util.MakeRewardData(reward));
        }
    }

    protected override void OnClose() { }
}

public sealed class EventCompleteRewardListPopupParam : PopupParam
{
    public required HXEvent EventBase { get; init; }
}

public sealed class EventCompleteRewardListPopupInitData : PopupInitData<EventCompleteRewardListPopupParam>;

public sealed class EventCompleteRewardListPopupLoadingBlock
    : PopupLoadingBlock<EventCompleteRewardListPopupParam, EventCompleteRewardListPopupInitData>;
