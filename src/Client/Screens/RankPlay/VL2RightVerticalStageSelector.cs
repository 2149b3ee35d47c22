using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Vertical list with the stages of the week, and details about the one in the center. At first, that is today's stage.
/// </summary>
public class VL2RightVerticalStageSelector : Component, IAnimationEventTarget, ICenteredItemListener
{
    const string InfoHiddenEvent = "MusicInfoInactiveEnd";

    static readonly string[] songElementColorSpriteName =
    [
        "frm_Box_Type_Vocal",
        "frm_Box_Type_Dance",
        "frm_Box_Type_Session",
        "",
        "",
    ];

    SceneHostDynamicSlot<RankPlayStageDataListItem, RankSongListItemSlot>.Grid? gridUpdater;
    RankSongListItemSlot? currentSlot;
    Action<int>? onCenterStage;
    Action<int>? onSelectStage;
    int day;

    public required Container grid { get; init; }
    public required Centering centerOnChild { get; init; }
    public SceneObject? CurrentSongInfoObject { get; set; }
    public AnimationPlayer? CurrentSongInfoAnimation { get; set; }
    public Image? CurrentSongElementColorSprite { get; set; }

    /// <summary>
    /// Sets the current day and the callbacks. Call this before <see cref="ApplyDataList"/>.
    /// </summary>
    /// <param name="day">ID of today's stage.</param>
    /// <param name="onCenterStage">Called with the ID of a stage that comes to the center.</param>
    /// <param name="onSelectStage">Called with the ID of the stage in the center when it is clicked.</param>
    public void Initialize(int day, Action<int>? onCenterStage, Action<int>? onSelectStage)
    {
        this.day = day;
        this.onCenterStage = onCenterStage;
        this.onSelectStage = onSelectStage;
        bool isFirstCall = gridUpdater == null;
        if (isFirstCall)
            centerOnChild.ChildCentered.Add(() => OnCenter(centerOnChild.CenteredChild!));
        gridUpdater = new(CreateSlot, static slot => slot.Object.Destroy());
    }

    public void ApplyDataList(IReadOnlyList<RankPlayStageDataListItem> list)
    {
        if (gridUpdater == null)
            return;
        gridUpdater.ApplyList(list);
        grid.Arrange();
        if (list.Count == 0)
            return;
        int todayIndex = gridUpdater.FindIndex(slot => GetStageId(slot) == day);
        gridUpdater.GetSlotAt(Math.Max(0, todayIndex)).OnCenter();
    }

    public void OnCenter(SceneObject centeredObject)
    {
        var slot = centeredObject.Get<RankSongListItemSlot>();
        if (slot == null || slot == currentSlot || slot.GetData() is not { } data)
            return;
        int? previousStage = currentSlot == null ? null : GetStageId(currentSlot);
        if (previousStage != null && Touches.Current != null)
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        currentSlot = slot;
        if (!PlaySongInfoInactiveAnimation(previousStage, GetStageId(slot)))
            UpdateCurrentSongRecord(data);
    }

    /// <summary>Shows the details of the new stage when those of the previous one have disappeared.</summary>
    public void OnAnimationEventImpl(string text)
    {
        if (text == InfoHiddenEvent && currentSlot != null)
            UpdateCurrentSongRecord(currentSlot.GetData());
    }

    static int GetStageId(RankSongListItemSlot slot) => slot.GetData().Data.StageBase.StageId;

    RankSongListItemSlot CreateSlot(RankPlayStageDataListItem data)
    {
        var slot =
            RankSongListItemSlot.CreateInstance()
            ?? throw new InvalidOperationException(
                $"{nameof(RankSongListItemSlot)} has no layout, so the stages can't be listed."
            );
        if (slot.Object.Get<ZQ2_FollowObjController>() is { } trail)
            trail.IsEnabled = false;
        slot.SetData(data, OnClickCenterItem);
        slot.Object.SetParent(grid.Object, ReparentMode.Reset);
        return slot;
    }

    /// <summary>Starts to hide the details of the previous stage. Returns false if they aren't visible.</summary>
    bool PlaySongInfoInactiveAnimation(int? previousStage, int currentStage)
    {
        if (previousStage == null || CurrentSongInfoObject is { Active: false })
            return false;
        if (CurrentSongInfoAnimation is not { Object.ActiveInHierarchy: true } animation)
            return false; // A hidden clip wouldn't report its end.
        animation.Play(
            previousStage < currentStage ? "ani_rankplay_musicinfo_inactive_up" : "ani_rankplay_musicinfo_inactive_dn"
        );
        return true;
    }

    /// <summary>Shows the details of a stage, or hides them if its day has not come yet.</summary>
    void UpdateCurrentSongRecord(RankPlayStageDataListItem data)
    {
        var stage = data.Data.StageBase;
        onCenterStage?.Invoke(stage.StageId);
        bool isOpen = data.Today >= stage.StageId;
        CurrentSongInfoObject?.Active = isOpen;
        if (!isOpen)
            return;
        CurrentSongInfoAnimation?.Play("ani_rankplay_musicinfo_enabled");
        var element = stage.Song?.Element ?? ElementType.EL_NONE;
        CurrentSongElementColorSprite?.SpriteName = songElementColorSpriteName.ElementAtOrDefault((int)element) ?? "";
    }

    void OnClickCenterItem(RankSongListItemSlot slot, RankPlayStageDataListItem data)
    {
        if (currentSlot == null || data.Data.UserStage.StageId != currentSlot.GetData().Data.UserStage.StageId)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        onSelectStage?.Invoke(data.Data.UserStage.StageId);
    }
}
