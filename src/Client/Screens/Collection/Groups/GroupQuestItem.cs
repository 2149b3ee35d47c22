using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A task of a group in full: how far each star is, what it brings, and one button, to claim that or to get to work.
/// </summary>
public sealed class GroupQuestItem : Row
{
    public const float RowWidth = 1232;
    public const float RowHeight = 178;
    const float TextWidth = 500;
    const float FaceSize = 64;
    const float FaceRadius = 20;
    const float ButtonWidth = 184;
    const float ButtonHeight = 76;
    const float Side = 32;
    const string Claimed = "Claimed";

    readonly Shape plate = new(0, 0, SKColors.White, Side);
    readonly Label questName = new() { Size = Theme.Text.Body, MaxWidth = TextWidth };
    readonly Label percent = Text("", Theme.Text.Tab);
    readonly Bar progress = Progress(TextWidth, 0);
    readonly Row children = new() { Gap = Theme.ListGap };
    readonly MissionRewardSlot gift = new();
    readonly VL2ButtonDirection claimButton = new(
        "MISSION_CLAIM".UiLocalize(),
        Look.Go with
        {
            Locked = Look.Go.Off,
        },
        ButtonWidth,
        ButtonHeight
    )
    {
        LockedIcon = "check",
    };
    readonly VL2ButtonDirection wayButton = new("COLLECTION_GO".UiLocalize(), Look.Plain, ButtonWidth, ButtonHeight);
    readonly ClipPlayer clips = new();
    InputLock? locked;

    /// <param name="claim">Asks for the gift.</param>
    /// <param name="goThere">Leads to where the task is worked on.</param>
    public GroupQuestItem(Action claim, Action goThere)
    {
        this.Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(Side, 0)
            .On(plate)
            .With(
                Column(10, questName, Row(Theme.ListGap, progress, percent), children).AlignStart(),
                Row(Theme.Gap, gift, new Stack().With(claimButton.Then(claim), wayButton.Then(goThere)))
            );
        clips.Add(
            new Clip(Claimed, 0.5)
                .Scale(this, 1, 0.96f, Ease.OutQuad, (0, 0.15))
                .Scale(this, 0.96f, 1, Ease.OutBack, (0.15, 0.5))
        );
        Object.With(clips);
    }

    /// <summary>Stars in the order of the missions with them.</summary>
    public void Show(GroupTask task, Func<int, NewCharacterBase?> starOf)
    {
        var face =
            task.IsTaken ? Theme.Missions.Done
            : task.CanClaim ? Theme.Missions.Ready
            : Theme.Missions.Open;
        plate.Wear(face);
        (questName.Text, questName.Color, progress.Value, percent.Text) = (
            task.Name,
            face.Ink,
            task.Rate,
            $"{task.Rate * 100:N0}%"
        );
        claimButton.Object.Active = task.IsTaken || task.CanClaim;
        wayButton.Object.Active = !claimButton.Object.Active;
        claimButton.Text = task.IsTaken ? "" : "MISSION_CLAIM".UiLocalize();
        if (task.IsTaken)
            claimButton.SetLock();
        else
            claimButton.SetEnabled(true);
        if (task.Gift is { } reward)
            gift.OnPropertyChanged(VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue));
        gift.Object.Active = task.Gift != null;
        gift.SetClaimed(task.IsTaken);

        children.Object.Active = !task.IsTaken;
        if (children.Object.Children.Count > 0)
            return;
        foreach (var mission in task.Missions)
            if (starOf(mission.QuestBase.Goal.GoalId) is { } star)
                children.With(Child(star, mission));
    }

    /// <summary>Shows that the gift was taken, without touches meanwhile, and calls back at the end.</summary>
    public void PlayClaimed(Action ended)
    {
        locked = InputLock.Take(this);
        clips.Play(Claimed).Ended += _ =>
        {
            locked?.Dispose();
            locked = null;
            ended();
        };
    }

    /// <summary>A star of the group, and how far she is.</summary>
    static Row Child(NewCharacterBase star, CollectionGroupQuestData mission)
    {
        var face = new StarFace(FaceSize, FaceRadius);
        face.Show(star);
        face.Grade.Object.Active = false;
        bool isDone = mission.CurrentCount >= mission.GoalCount;
        return Row(
            8,
            face,
            isDone
                ? new Icon("check", Theme.Buttons.Icon, Theme.Good)
                : Small($"{mission.CurrentCount}/{mission.GoalCount}")
        );
    }
}
