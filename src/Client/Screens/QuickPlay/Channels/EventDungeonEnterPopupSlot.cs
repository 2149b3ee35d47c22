using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Extends a button that opens event dungeons of one type. It shows the time until the event dungeon closes or opens,
/// and the star whose pieces are the reward.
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
        image: null,
        Text("", Theme.FontSizes.Chip, SkiaSharp.SKColors.White)
    );
    readonly StarFaceTile star = new(FaceSize, FaceSize / 4);
    int cachedCharacterId;

    /// <param name="button">The button to extend. It is locked while no event dungeon of this type is open.</param>
    public EventDungeonEnterPopupSlot(VL2ButtonDirection button)
    {
        Button = button;
        remainingTime.IsTouchable = false;
        star.IsTouchable = false;
        button
            .With(
                remainingTime.AnchoredInParent(top: -OffsetY, right: TimeOffsetX),
                star.AnchoredInParent(left: -FaceOffsetX, top: -OffsetY),
                this
            )
            .Clicked.Add(OnClick);
        SetOpen(open: false, starId: 0);
    }

    public VL2ButtonDirection Button { get; }

    /// <summary>
    /// Returns the event dungeon of a type that is open or opens next, or null if there is none of this type.
    /// </summary>
    public static QuickDungeonCtx? FindNext(IEnumerable<QuickDungeonCtx> channels, string type) =>
        channels
            .Where(channel => channel.Dungeon.Type == type)
            .MinBy(static channel => channel.CalcNextOpenTime(ServerTimeHelper.GetTime()) ?? DateTime.MaxValue);

    public override void OnSetData(QuickDungeonCtx? channel)
    {
        bool willOpen = channel is { IsLocked: false };
        remainingTime.Object.Active = willOpen;
        if (!willOpen)
        {
            SetOpen(open: false, starId: 0);
            return;
        }
        bool isOpen = channel!.IsOpen;
        SetOpen(isOpen, channel.Dungeon.RewardId);
        double seconds = isOpen ? channel.CloseRemainingTime : channel.OpenRemainingTime;
        remainingTime.Text = TimeExtension.SecondsToTotalDayOrHMSString((int)seconds);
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

    /// <summary>
    /// Shows the portrait of a star. Called every second, so the portrait is only updated if the star has changed.
    /// </summary>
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
