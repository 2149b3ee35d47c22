/*
 * Builds the mission popup's window and draws the reward slots in it. Build attaches the click
 * handlers and places a grid of slots above a box with the selected mission's title, count,
 * progress bar and reward. OnInitialize later fills the slots and may call ShowAllComplete, which
 * adds the completion reward to the row with the grid. Each slot keeps its mission data and plays
 * a clip that calls back into the popup to swap in the new state.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class NewMissionStatusPopup
{
    /// <summary>ID of the entry that contains the reward for completing all missions of a song.</summary>
    const int AllMissionsId = 99;
    /// <summary>
    /// Ten slots in four columns make rows of 4, 4 and 2. Slots without a mission are hidden, and
    /// further missions are only logged.
    /// </summary>
    const int SlotCount = 10;
    const int ColumnCount = 4;
    const float BoxWidth = 700;
    const float BoxHeight = 150;

    readonly NewMissionStatusSlot[] slots =
    [
        .. Enumerable.Range(0, SlotCount).Select(static _ => new NewMissionStatusSlot()),
    ];
    readonly Label title = Text("", Theme.FontSizes.Body);
    readonly Label goalCount = Text("", Theme.FontSizes.Tab);
    readonly Label reward = SmallText("");
    readonly Bar progress = ProgressBar(BoxWidth - 2 * Theme.Cards.Padding, 0);
    readonly Row rewardRow = new() { Gap = Theme.Gap };
    /// <summary>
    /// Stays null when the song has no entry with AllMissionsId, so ShowProgress checks it before
    /// animating.
    /// </summary>
    QuickMissionInfo? allComplete;

    protected override void Build()
    {
        foreach (var slot in slots)
            slot.Object.Add<Trigger>().Clicked.Add(() => OnClickSlot(slot, silent: false));
        title.MaxWidth = BoxWidth - 4 * Theme.Cards.Padding;
        var box = new Column { Gap = Theme.ListGap, Align = Align.Stretch }
            .Padded(Theme.Cards.Padding, 0)
            .Sized(BoxWidth, BoxHeight)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.Radius))
            .With(Row(0, title, goalCount).Spread(BoxWidth - 2 * Theme.Cards.Padding), progress, reward);
        var window = PopupCard(
            "list",
            Title("QUICKPLAY_MISSIONS".UiLocalize()),
            rewardRow.With(Grid(ColumnCount, Theme.ListGap, slots)),
            box
        );
        CloseButton(window).OnClick(Close);
        SetContent(window);
    }

    /// <summary>After a play, the popup also closes when the player clicks anywhere on the screen.</summary>
    protected override void Created()
    {
        base.Created();
        var clickArea = new Widget();
        clickArea.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        clickArea
            .Object.Add<Trigger>()
            .Clicked.Add(() =>
            {
                // Checked at the click, not in Created, so a click without InitData does nothing.
                if (InitData != null && Param.ShowFullCloseButton)
                    Close();
            });
        clickArea.Object.Parent = Object;
        clickArea.Object.Index = 1; // In front of the background, but behind the card.
    }

    void ShowAllComplete(RewardData completionReward)
    {
        allComplete = QuickMissionInfo.CreateInstance(completionReward);
        rewardRow.With(allComplete);
        // After a play this is the state before it, so that ShowProgress can animate the change.
        // Otherwise the rate decides: 0.9 is not claimed, 1 is.
        allComplete.ShowClear(Param.MissionResult?.PrevAllComplete ?? (Param.MissionCompleteRate >= 1));
    }
}

/// <summary>The reward of a mission, with a check mark if the mission is completed.</summary>
sealed class NewMissionStatusSlot : Widget
{
    const string CompleteClip = "ani_mission_complete_reGen1";

    readonly Shape selectionBorder = new(
        Theme.BadgeStyles.RewardSize,
        Theme.BadgeStyles.RewardSize,
        null,
        Theme.BadgeStyles.RewardRadius
    )
    {
        Shadows = [new(0, 0, Theme.Pink) { Spread = Theme.Cards.ThinOutlineWidth }],
    };
    readonly MissionRewardSlot rewardSlot = new();
    /// <summary>
    /// The clip is built once in the constructor and reads these fields when it runs, so every
    /// start can pass other actions.
    /// </summary>
    Action? changeAction;
    Action? endAction;

    public NewMissionStatusSlot()
    {
        SetSize(Theme.BadgeStyles.RewardSize, Theme.BadgeStyles.RewardSize);
        // The border is as large as the slot and must not catch the clicks meant for it.
        selectionBorder.IsTouchable = false;
        this.With(selectionBorder, rewardSlot);
        Object
            .Add<AnimationPlayer>()
            .Add(
                new Clip(CompleteClip, 0.6)
                    .Scale(rewardSlot, 1, 1.3f, Ease.OutQuad, (0, 0.2))
                    .At(0.2, () => changeAction?.Invoke())
                    .Scale(rewardSlot, 1.3f, 1, Ease.OutBack, (0.2, 0.5))
                    .AtEnd(() => endAction?.Invoke())
            );
    }

    /// <summary>
    /// Null until Init is called. OnClickSlot needs a value here, while ShowProgress skips slots
    /// without one.
    /// </summary>
    public NewMissionData? MissionData { get; private set; }
    public bool IsSelected
    {
        set => selectionBorder.Object.Active = value;
    }

    public void Init(NewMissionData data)
    {
        MissionData = data;
        rewardSlot.OnPropertyChanged(data.Reward);
        // A mission without a record counts as not claimed.
        rewardSlot.SetClaimed(data.Record?.Status == true);
    }

    /// <param name="change">Called in the middle of the animation, when the new state should be shown.</param>
    public void StartProgressAnimation(Action change, Action end)
    {
        changeAction = change;
        endAction = end;
        Object.Get<AnimationPlayer>()!.Play(CompleteClip);
    }
}
