using Orrik.Host;

namespace Velmora;

/// <summary>Data for a stage in the list of the week.</summary>
public sealed class RankPlayStageDataListItem
{
    public required StageData Data { get; init; }

    /// <summary>Current day. Stages of later days are not open yet.</summary>
    public int Today { get; init; }
    public int NeedsStamina { get; init; }

    public int Day => Data.StageBase.StageId;
    public bool IsToday => Day == Today;
    public bool IsOpen => Day <= Today;
}

/// <summary>
/// Row of a stage in the list of the week. It grows towards the center of the list, and the other rows make space for
/// it.
/// </summary>
public sealed partial class RankSongListItemSlot : SceneHostDynamicSlot<RankPlayStageDataListItem, RankSongListItemSlot>
{
    ScrollView? list;
    float shownOffset = float.NaN;

    public static RankSongListItemSlot? CreateInstance() => GenericTemplate.Instantiate<RankSongListItemSlot>();

    /// <summary>Scrolls the list until this row is in the center.</summary>
    public void OnCenter()
    {
        if (Object.FindInParents<Centering>() is { IsEnabled: true } centering)
            centering.CenterOn(Object);
    }

    public override void OnSetData(RankPlayStageDataListItem row)
    {
        var stage = row.Data.StageBase;
        var userStage = row.Data.UserStage;
        name.Text = stage.Song?.Name ?? "-";
        jacket.Object.Active = stage.Song != null;
        if (stage.Song is { } song)
            jacket.ApplyAlbumJacketTexture(song);
        ApplyStyle(row, userStage is { IsCleared: true });
        ClearScoreRecord.Text = userStage.Record is { Score: > 0 } best ? $"{best.Score:N0}" : "";
        StaminaNowSale.Object.Active = row.IsToday;
        cost.Text = $"{row.NeedsStamina}";
        costChip.Object.Active = row.NeedsStamina > 0; // The week of another player has no costs.
        shownOffset = float.NaN;
    }

    /// <summary>Handles a touch: the row in the center is selected, any other one moves to the center.</summary>
    void OnTap()
    {
        OnClick();
        OnCenter();
    }

    protected override void LateFrame()
    {
        list ??= Object.FindInParents<ScrollView>();
        if (list == null)
            return;
        // -1 and 1 are the positions of the neighbors of the row in the center.
        float offset = Math.Clamp(list.GetOffsetToCenter(Object).Y / (Height + Gap), -1, 1);
        if (offset == shownOffset)
            return;
        shownOffset = offset;
        UpdateSize(1 - Math.Abs(offset));
        body.Object.Y = -offset * CenterExtraHeight / 2;
    }
}
