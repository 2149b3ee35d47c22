/*
 * Combines an icon, a balance and, for balances that refill, a countdown. Create picks the icon,
 * the key and the delegates that read the numbers. While the widget is enabled, the balance is
 * pushed by a subscription that ends in ShowValue, whereas Frame polls the countdown. Both depend
 * on the source field, which Enabled sets and Disabled clears.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows one of the player's balances in a top bar and updates it when it changes. The player can click it.
/// </summary>
sealed class TopBarCounter : IconLabel
{
    const float RingSize = 54;
    const float RingIconSize = 36;

    readonly Label rechargeLabel = Text("", Theme.FontSizes.Small, Theme.White(0xbf));
    readonly RingBar? gauge;
    IObservableValues? source;
    /// <summary>
    /// Seconds that the label shows now. The start value of -1 differs from a real count, so the
    /// first one is written even if it is 0.
    /// </summary>
    int shownSeconds = -1;

    /// <summary>
    /// The init properties are assigned after this constructor has run, so it must not read
    /// GetValue, GetMaxValue or the other delegates.
    /// </summary>
    TopBarCounter(Widget icon, string key, Action clicked)
        : base(Theme.BadgeStyles.PillSize, Theme.BadgeStyles.PillColor, icon, Text("", color: SKColors.White))
    {
        Key = key;
        // Stays null unless the icon is a RingBar.
        gauge = icon as RingBar;
        this.With(rechargeLabel);
        rechargeLabel.Object.Active = false;
        // The handlers play their own sounds.
        Object.Add<Trigger>().Clicked.Add(clicked);
        Object.Add<PressedEffect>();
    }

    /// <summary>
    /// Name under which the source reports this balance. It can differ from the enum member: Prism
    /// listens to "PrismPoint".
    /// </summary>
    string Key { get; }

    /// <summary>Returns the object that notifies about changes of the balance.</summary>
    Func<IObservableValues?> GetSource { get; init; } = static () => ScreenMappers.UserStatusMapper;

    /// <summary>Returns the current balance.</summary>
    Func<int> GetValue { get; init; } = static () => 0;

    /// <summary>Returns the largest possible balance. Null if there is no limit.</summary>
    Func<int>? GetMaxValue { get; init; }

    /// <summary>Returns the seconds until the balance increases by itself. Null if it does not.</summary>
    Func<int>? GetRechargeSeconds { get; init; }
    Func<int, string> FormatTime { get; init; } = TimeExtension.SecondsToTotalMSString;

    /// <summary>
    /// Requires a loaded account. Enabled checks the source before it calls GetValue, which keeps
    /// the default counters from reading a missing player there.
    /// </summary>
    static IUserStatusMapper Player => ScreenMappers.UserStatusMapper!;

    /// <summary>Creates the counter for an item of a top bar. Returns null if the item is not a balance.</summary>
    public static TopBarCounter? Create(TopBarItem item, Action clicked) =>
        item switch
        {
            TopBarItem.Stamina => new(CreateRing("bolt", Theme.SuccessColor), "Stamina", clicked)
            {
                GetValue = static () => Player.Stamina,
                GetMaxValue = static () => Player.Asset.MaxStamina,
                GetRechargeSeconds = static () => Player.StaminaRechargeRemainingSeconds,
            },
            TopBarItem.PvpStamina => new(CreateRing("ticket", Theme.Notes.Flick), "PvpStamina", clicked)
            {
                GetValue = static () => Player.PvpStamina,
                GetMaxValue = static () => Player.Asset.MaxPvpStamina,
                GetRechargeSeconds = static () => Player.PvpStaminaRechargeRemainingSeconds,
            },
            TopBarItem.ActionPoint => new(RoundIcon("foot", Theme.Notes.Tap), "ActionPoint", clicked)
            {
                GetValue = static () => Player.ActionPoint,
                GetMaxValue = static () => Player.Asset.MaxActionPoint,
                GetRechargeSeconds = static () => Player.ActionPointRechargeRemainingSeconds,
                FormatTime = TimeExtension.SecondsToTotalHMSString,
            },
            TopBarItem.Gold => new(RoundIcon("G", Theme.Gold), "Gold", clicked)
            {
                GetValue = static () => Player.Asset.Gold,
            },
            TopBarItem.Prism => new(RoundIcon("gem", Theme.Gem), "PrismPoint", clicked)
            {
                GetValue = static () => Player.Asset.PrismPoint,
            },
            TopBarItem.PeakPoint => new(RoundIcon("flag", Theme.Elements.Session), "PeakPoint", clicked)
            {
                GetValue = static () => Player.Asset.PeakPoint,
            },
            TopBarItem.SuperCastingTicket => CreateTicketCounter(
                Theme.Gold,
                "SuperCastingTicket",
                clicked,
                static () => GetItemCount(itemId: 1)
            ),
            TopBarItem.NormalCastingTicket => CreateTicketCounter(
                Theme.Elements.Dance,
                "NormalCastingTicket",
                clicked,
                static () => GetItemCount(itemId: 2)
            ),
            _ => null,
        };

    protected override void Enabled()
    {
        // The source is kept in a field because a story can replace the mapper in the meantime,
        // and Disabled must unsubscribe from the same object that was subscribed to here.
        source = GetSource();
        if (source == null)
            return;
        source.RegisterSubscriber(OnChanged, Key);
        // Changes made while the widget was disabled were not reported to it, so the current
        // balance is read once here.
        ShowValue(GetValue());
    }

    protected override void Disabled()
    {
        source?.RemoveSubscriber(OnChanged);
        source = null;
    }

    protected override void Frame()
    {
        // A counter without GetRechargeSeconds yields null and stops here. The comparison limits
        // formatting to real changes: frames that return 61, 61 and 60 write the label twice.
        if (source == null || GetRechargeSeconds?.Invoke() is not { } seconds || seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        // At 0 there is nothing to wait for, so the label is hidden; the next other count shows it
        // again.
        rechargeLabel.Object.Active = seconds != 0;
        rechargeLabel.Text = FormatTime(seconds);
    }

    /// <summary>
    /// Tickets are items, so these counters subscribe to the item mapper instead of the user
    /// status. They have no limit and no countdown.
    /// </summary>
    static TopBarCounter CreateTicketCounter(SKColor color, string key, Action clicked, Func<int> count) =>
        new(RoundIcon("ticket", color), key, clicked)
        {
            GetSource = static () => ScreenMappers.UserItemMapper,
            GetValue = count,
        };

    /// <summary>
    /// Gives 0 while no item mapper is available.
    /// </summary>
    static int GetItemCount(int itemId) => ScreenMappers.UserItemMapper?.GetItem(itemId).Count ?? 0;

    /// <summary>Creates an icon inside a ring that shows how full the balance is.</summary>
    static RingBar CreateRing(string icon, SKColor color) =>
        new RingBar(RingSize, color, isStandalone: false).With(RoundIcon(icon, color, RingIconSize));

    void OnChanged(string key, int oldValue, int newValue) => ShowValue(newValue);

    void ShowValue(int value)
    {
        // Without a limit the number is grouped, such as 12,500 in an English culture. With one,
        // 30 of 120 becomes "30/120", and the limit is read again on each call.
        if (GetMaxValue == null)
        {
            Text = $"{value:N0}";
            return;
        }
        int maxValue = GetMaxValue();
        Text = $"{value}/{maxValue}";
        gauge.ApplyAmount(value, maxValue);
    }
}
