using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The way into one kind of channel: it tells until when it is open, or when it will be, and whose pieces it brings.
/// </summary>
public sealed class EventDungeonEnterPopupSlot : SceneHostSlot<QuickDungeonCtx?, EventDungeonEnterPopupSlot>
{
    const float FaceSize = 52;
    const float FaceOffsetX = 14;
    const float OffsetY = 22;
    const float TimeOffsetX = 16;

    readonly IconLabel remainingTime = new(
        Theme.BadgeStyles.CountSize,
        Theme.AlertColor,
        null,
        Text("", Theme.FontSizes.Chip, SkiaSharp.SKColors.White)
    );
    readonly StarFaceTile star = new(FaceSize, FaceSize / 4);
    int cachedCharacterId;

    /// <param name="button">The tile on which it stands; a click on an open channel tells of it.</param>
    public EventDungeonEnterPopupSlot(VL2ButtonDirection button)
    {
        Button = button;
        remainingTime.IsTouchable = star.IsTouchable = false;
        button
            .With(
                remainingTime.AnchoredInParent(top: -OffsetY, right: TimeOffsetX),
                star.AnchoredInParent(left: -FaceOffsetX, top: -OffsetY),
                this
            )
            .Clicked.Add(OnClick);
        SetOpen(false, 0);
    }

    public VL2ButtonDirection Button { get; }

    /// <summary>Of the channels of one kind, the one that is open or opens next.</summary>
    public static QuickDungeonCtx? FindNext(IEnumerable<QuickDungeonCtx> channels, string type) =>
        channels
            .Where(channel => channel.Dungeon.Type == type)
            .MinBy(static channel => channel.CalcNextOpenTime(ServerTimeHelper.GetTime()) ?? DateTime.MaxValue);

    public override void OnSetData(QuickDungeonCtx? channel)
    {
        bool willOpen = channel is { IsLocked: false };
        SetOpen(willOpen && channel!.IsOpen, channel?.Dungeon.RewardId ?? 0);
        remainingTime.Object.Active = willOpen;
        if (willOpen)
            remainingTime.Text = TimeExtension.SecondsToTotalDayOrHMSString(
                (int)(channel!.IsOpen ? channel.CloseRemainingTime : channel.OpenRemainingTime)
            );
    }

    void SetOpen(bool open, int starId)
    {
        if (open && (!Button.EnabledFlag || Button.LockedFlag))
            Button.SetEnabled(true);
        else if (!open && !Button.LockedFlag)
            Button.SetLock();
        remainingTime.Background.Fill = open ? Theme.AlertColor : Theme.Rgb(0x3c3c3c);
        ShowStar(open ? starId : 0);
    }

    /// <summary>It is told every second; only another star is drawn anew.</summary>
    void ShowStar(int starId)
    {
        if (starId == cachedCharacterId && starId != 0)
            return;
        cachedCharacterId = starId;
        var row = starId == 0 ? null : VL2Util.Tables.CharacterManager.GetCharacterBase(starId);
        star.Object.Active = row != null;
        if (row == null)
            return;
        star.Show(row);
        Debug.Log($"Apply Thumbnail : {starId}");
    }
}
