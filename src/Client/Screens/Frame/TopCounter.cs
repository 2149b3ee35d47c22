/*
 * Shows a number with a picture and, where the balance grows by itself, the time until it does.
 * Make supplies each kind with its key and its reading functions. Enabled subscribes to the source
 * and shows the number once, Changed then passes on each new number, and Frame asks for the
 * remaining time. Disabled ends the subscription and also stops Frame by clearing the source.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A balance of the player's in a top bar. It follows her account while it shows, and can be pressed.
/// </summary>
sealed class TopCounter : Mark
{
    const float RingSize = 54;
    const float RingDot = 36;

    readonly Label timer = Text("", Theme.Text.Small, Theme.White(0xbf));
    /// <summary>
    /// Filled when the picture is a CircleGauge, otherwise null.
    /// </summary>
    readonly CircleGauge? gauge;
    IWatchedValues? source;
    /// <summary>
    /// Starts at -1 so that a first reading of 0 also counts as a change.
    /// </summary>
    int shownSeconds = -1;

    /// <summary>
    /// Source, Value, Most and the other init properties get their values after this constructor,
    /// so nothing here may depend on them.
    /// </summary>
    TopCounter(Widget picture, string key, Action pressed)
        : base(Theme.Marks.PillSize, Theme.Marks.Pill, picture, Text("", color: SKColors.White))
    {
        (Key, gauge) = (key, picture as CircleGauge);
        this.With(timer);
        // Hidden until Frame reads a time other than 0. A counter without Seconds keeps it hidden.
        timer.Object.Active = false;
        Object.Add<Trigger>().Clicked.Add(pressed); // each way has a sound of its own
        Object.Add<HeldLook>();
    }

    /// <summary>
    /// Must be the name that the source uses for this value, since it is handed over when
    /// subscribing.
    /// </summary>
    string Key { get; }

    // Where its numbers come from.
    Func<IWatchedValues?> Source { get; init; } = static () => ScreenMappers.UserStatusMapper;
    Func<int> Value { get; init; } = static () => 0;

    /// <summary>How much the player can hold; null for what has no end.</summary>
    Func<int>? Most { get; init; }

    /// <summary>Until the next one comes by itself.</summary>
    Func<int>? Seconds { get; init; }
    /// <summary>
    /// Turns seconds into the text of the timer. ActionPoint replaces the default with the form
    /// that includes hours.
    /// </summary>
    Func<int, string> Write { get; init; } = TimeExtension.SecondsToTotalMSString;

    /// <summary>
    /// Fails when no account is loaded, so the functions that use it may run only once Source has
    /// returned an object.
    /// </summary>
    static IUserStatusMapper Player => ScreenMappers.UserStatusMapper!;

    /// <summary>Null for a part that is no balance.</summary>
    public static TopCounter? Make(TopPart part, Action pressed) =>
        part switch
        {
            TopPart.Stamina => new(Ring("bolt", Theme.Good), "Stamina", pressed)
            {
                Value = static () => Player.Stamina,
                Most = static () => Player.Asset.MaxStamina,
                Seconds = static () => Player.StaminaRechargeRemainingSeconds,
            },
            TopPart.PvpStamina => new(Ring("ticket", Theme.Notes.Flick), "PvpStamina", pressed)
            {
                Value = static () => Player.PvpStamina,
                Most = static () => Player.Asset.MaxPvpStamina,
                Seconds = static () => Player.PvpStaminaRechargeRemainingSeconds,
            },
            TopPart.ActionPoint => new(Dot("foot", Theme.Notes.Tap), "ActionPoint", pressed)
            {
                Value = static () => Player.ActionPoint,
                Most = static () => Player.Asset.MaxActionPoint,
                Seconds = static () => Player.ActionPointRechargeRemainingSeconds,
                Write = TimeExtension.SecondsToTotalHMSString,
            },
            TopPart.Gold => new(Dot("G", Theme.Gold), "Gold", pressed) { Value = static () => Player.Asset.Gold },
            TopPart.Prism => new(Dot("gem", Theme.Gem), "PrismPoint", pressed)
            {
                Value = static () => Player.Asset.PrismPoint,
            },
            TopPart.PeakPoint => new(Dot("flag", Theme.Elements.Session), "PeakPoint", pressed)
            {
                Value = static () => Player.Asset.PeakPoint,
            },
            TopPart.SuperCastingTicket => Ticket(Theme.Gold, "SuperCastingTicket", pressed, static () => Count(1)),
            TopPart.NormalCastingTicket => Ticket(
                Theme.Elements.Dance,
                "NormalCastingTicket",
                pressed,
                static () => Count(2)
            ),
            _ => null,
        };

    protected override void Enabled()
    {
        // Source is asked again at each enabling, because the mapper can be replaced between two
        // of them. With no source, the counter keeps its old text and Frame does nothing.
        if ((source = Source()) == null)
            return;
        source.RegisterSubscriber(Changed, Key);
        // Catches up with changes that happened while nobody was subscribed.
        Show(Value());
    }

    protected override void Disabled()
    {
        // Uses the stored object rather than asking Source again, which could return another one
        // and leave Changed registered on the first.
        source?.RemoveSubscriber(Changed);
        source = null;
    }

    protected override void Frame()
    {
        // Runs each frame, but the text is written only when the number of seconds differs from
        // the one shown. Null from a missing Seconds also ends here.
        if (source == null || Seconds?.Invoke() is not { } seconds || seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        timer.Object.Active = seconds != 0;
        timer.Text = Write(seconds);
    }

    /// <summary>
    /// Reads from the player's items instead of her status, and sets no Most, so the plain number
    /// is shown.
    /// </summary>
    static TopCounter Ticket(SKColor color, string key, Action pressed, Func<int> count) =>
        new(Dot("ticket", color), key, pressed) { Source = static () => ScreenMappers.UserItemMapper, Value = count };

    /// <summary>
    /// A missing item mapper counts as 0 tickets.
    /// </summary>
    static int Count(int item) => ScreenMappers.UserItemMapper?.GetItem(item).Count ?? 0;

    /// <summary>An icon in a ring that tells how full it is.</summary>
    static CircleGauge Ring(string icon, SKColor color) =>
        new CircleGauge(RingSize, color, isAlone: false).With(Dot(icon, color, RingDot));

    void Changed(string key, int before, int now) => Show(now);

    void Show(int value)
    {
        // Most decides the form: 1500 without a limit becomes "1,500" in an English culture, and 8
        // with a limit of 10 becomes "8/10".
        if (Most == null)
        {
            Text = $"{value:N0}";
            return;
        }
        int most = Most();
        Text = $"{value}/{most}";
        gauge.ApplyAmount(value, most);
    }
}
