using Orrik.Host;

namespace Velmora;

/// <summary>A stage of the week as a list shows it.</summary>
public sealed partial class RankPlayStageDataListItem
{
    public required StageData Data { get; init; }
    public bool Selected { get; set; }

    /// <summary>Stages with a higher number are not open yet.</summary>
    public int Today { get; set; }
    public int NeedsStamina { get; set; }
}

/// <summary>One of these stages.</summary>
public partial class RankSongListItemSlot : SceneHostDynamicSlot<RankPlayStageDataListItem, RankSongListItemSlot>
{
    public static RankSongListItemSlot? CreateInstance() => GenericTemplate.Instantiate<RankSongListItemSlot>();

    /// <summary>Brings it to the middle of its list.</summary>
    public void OnCenter()
    {
        if (Object.Above<Centering>() is { IsEnabled: true } centering) centering.CenterOn(Object);
    }

    public override void OnSetData(RankPlayStageDataListItem data) { }
}
