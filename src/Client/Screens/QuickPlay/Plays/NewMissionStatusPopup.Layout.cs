using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class NewMissionStatusPopup
{
    /// <summary>The number under which the gift for all missions of a song stands.</summary>
    const int AllMissions = 99;
    const int Slots = 10;
    const int PerLine = 4;
    const float BoxWidth = 700;
    const float BoxHeight = 150;

    readonly NewMissionStatusSlot[] slots =
    [
        .. Enumerable.Range(0, Slots).Select(static _ => new NewMissionStatusSlot()),
    ];
    readonly Label title = Text("", Theme.Text.Body);
    readonly Label goalCount = Text("", Theme.Text.Tab);
    readonly Label reward = Small("");
    readonly Bar progress = Progress(BoxWidth - 2 * Theme.Cards.Padding, 0);
    readonly Row gifts = new() { Gap = Theme.Gap };
    QuickMissionInfo? allComplete;

    protected override void Build()
    {
        foreach (var slot in slots)
            slot.Object.Add<Trigger>().Clicked.Add(() => OnClickSlot(slot, silent: false));
        title.MaxWidth = BoxWidth - 4 * Theme.Cards.Padding;
        var box = new Column { Gap = Theme.ListGap, Align = Align.Stretch }
            .Padded(Theme.Cards.Padding, 0)
            .Sized(BoxWidth, BoxHeight)
            .On(new(0, 0, Theme.Box, Theme.Cards.Radius))
            .With(Row(0, title, goalCount).Spread(BoxWidth - 2 * Theme.Cards.Padding), progress, reward);
        var window = PopupCard(
            "list",
            Title("QUICKPLAY_MISSIONS".UiLocalize()),
            gifts.With(Grid(PerLine, Theme.ListGap, slots)),
            box
        );
        CloseButton(window).Then(Close);
        Dress(window);
    }

    /// <summary>Whoever comes from a play touches anywhere to go on.</summary>
    protected override void Created()
    {
        base.Created();
        var whole = new Widget();
        whole.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        whole
            .Object.Add<Trigger>()
            .Clicked.Add(() =>
            {
                if (InitData != null && Param.ShowFullCloseButton)
                    Close();
            });
        whole.Object.Parent = Object;
        whole.Object.Index = 1; // over the background, below the card
    }

    void ShowAllComplete(RewardData prize)
    {
        gifts.With(allComplete = QuickMissionInfo.CreateInstance(prize));
        allComplete.ShowClear(Param.MissionResult?.PrevAllComplete ?? Param.MissionCompleteRate >= 1);
    }
}

/// <summary>The gift of a mission; it is ticked off once the mission is done.</summary>
sealed class NewMissionStatusSlot : Widget
{
    const string CompleteClip = "ani_mission_complete_reGen1";

    readonly Shape ring = new(Theme.Marks.Gift, Theme.Marks.Gift, null, Theme.Marks.GiftRadius)
    {
        Shadows = [new(0, 0, Theme.Pink) { Spread = Theme.Cards.ThinRing }],
    };
    readonly MissionRewardSlot rewardSlot = new();
    Action? changeAction;
    Action? endAction;

    public NewMissionStatusSlot()
    {
        SetSize(Theme.Marks.Gift, Theme.Marks.Gift);
        ring.Touchable = false;
        this.With(ring, rewardSlot);
        Object
            .Add<ClipPlayer>()
            .Add(
                new Clip(CompleteClip, 0.6)
                    .Scale(rewardSlot, 1, 1.3f, Ease.OutQuad, (0, 0.2))
                    .At(0.2, () => changeAction?.Invoke())
                    .Scale(rewardSlot, 1.3f, 1, Ease.OutBack, (0.2, 0.5))
                    .AtEnd(() => endAction?.Invoke())
            );
    }

    public NewMissionData? MissionData { get; private set; }
    public bool IsChosen
    {
        set => ring.Object.Active = value;
    }

    public void Init(NewMissionData data)
    {
        MissionData = data;
        rewardSlot.OnPropertyChanged(data.Reward);
        rewardSlot.SetClaimed(data.Record?.Status == true);
    }

    /// <param name="change">When the new state is to be shown.</param>
    public void StartProgressAnimation(Action change, Action end)
    {
        (changeAction, endAction) = (change, end);
        Object.Need<ClipPlayer>().Play(CompleteClip);
    }
}
