using Orrik.Host;

namespace Velmora;

/// <summary>A stage of the week as a list shows it.</summary>
public sealed class RankPlayStageDataListItem
{
    public required StageData Data { get; init; }

    /// <summary>Stages with a higher number are not open yet.</summary>
    public int Today { get; init; }
    public int NeedsStamina { get; init; }

    public int Day => Data.StageBase.StageId;
    public bool IsToday => Day == Today;
    public bool IsOpen => Day <= Today;
}

/// <summary>
/// One of these stages. The nearer it comes to the middle of its list, the larger it is, and the others make room.
/// </summary>
public sealed partial class RankSongListItemSlot : SceneHostDynamicSlot<RankPlayStageDataListItem, RankSongListItemSlot>
{
    ScrollView? list;
    float shownOffset = float.NaN;

    public static RankSongListItemSlot? CreateInstance() => GenericTemplate.Instantiate<RankSongListItemSlot>();

    /// <summary>Brings it to the middle of its list.</summary>
    public void OnCenter()
    {
        if (Object.FindInParents<Centering>() is { IsEnabled: true } centering)
            centering.CenterOn(Object);
    }

    public override void OnSetData(RankPlayStageDataListItem row)
    {
        var (stage, own) = (row.Data.StageBase, row.Data.UserStage);
        name.Text = stage.Song?.Name ?? "-";
        jacket.Object.Active = stage.Song != null;
        if (stage.Song is { } song)
            jacket.ApplyAlbumJacketTexture(song);
        ApplyStyle(row, own is { IsCleared: true });
        ClearScoreRecord.Text = own.Record is { Score: > 0 } best ? $"{best.Score:N0}" : "";
        StaminaNowSale.Object.Active = row.IsToday;
        cost.Text = $"{row.NeedsStamina}";
        costChip.Object.Active = row.NeedsStamina > 0; // nobody pays to look at another's week
        shownOffset = float.NaN;
    }

    /// <summary>A touch on the middle one chooses it; any other one comes to the middle.</summary>
    void OnTap()
    {
        OnClick();
        OnCenter();
    }

    protected override void LateFrame()
    {
        if ((list ??= Object.FindInParents<ScrollView>()) is not { } view)
            return;
        float offset = Math.Clamp(view.GetOffsetToCenter(Object).Y / (Height + Gap), -1, 1);
        if (offset == shownOffset)
            return;
        shownOffset = offset;
        UpdateSize(1 - Math.Abs(offset));
        body.Object.Y = -offset * CenterExtraHeight / 2;
    }
}
