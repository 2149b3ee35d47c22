using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>All that a lap of the board can bring.</summary>
[LoadingBlockDefinition(typeof(EventCompleteRewardListPopupLoadingBlock))]
public sealed class EventCompleteRewardListPopup : DataPopup
{
    const int PerLine = 4;
    const float Room = 16;

    readonly Grid gridMission = Grid(PerLine, Room);

    protected override void Build()
    {
        var card = PopupCard("gift", Title("EVENT_LAP_GIFTS".UiLocalize()), gridMission);
        card.Gap = Theme.Gap;
        CloseButton(card).Then(Close);
        Dress(card);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        foreach (var gift in ((EventCompleteRewardListPopupInitData)InitData!).Param.EventBase.LapGifts)
        {
            var slot = new MissionRewardSlot(named: true);
            gridMission.With(slot);
            slot.OnPropertyChanged(VL2Util.MakeRewardData(gift));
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
