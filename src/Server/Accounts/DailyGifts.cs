using Velmora.Data;

namespace Velmora.Server;

/// <summary>The days on which the player has logged in, and the gifts for that.</summary>
public sealed class Attendance : IAccountRecord
{
    static string IAccountRecord.Kind => "attendance";
    long IAccountRecord.Id => 0;

    /// <summary>The player's current day in the calendar of gifts, which starts again after its last day.</summary>
    public int Days { get; set; }
    public DateTime LastDay { get; set; }

    /// <summary>
    /// The day on which the player got the last snack of each time window, by the number of the window.
    /// </summary>
    public Dictionary<int, DateTime> Snacks { get; set; } = [];
}

/// <summary>
/// Something that the player can do for free a limited number of times, with a pause after each time.
/// </summary>
public abstract class FreeTurns
{
    public RechargingBalance Left { get; set; } = new();

    /// <summary>End of the current pause.</summary>
    public DateTime ClosedUntil { get; set; }

    /// <summary>Returns the remaining seconds of the pause.</summary>
    public int GetCooldownSeconds(DateTime now) => Math.Max(0, (int)Math.Ceiling((ClosedUntil - now).TotalSeconds));

    /// <summary>
    /// Adds the free turns that have become due. All of them come at the same time: at midnight if the player gets them
    /// once a day, otherwise a whole interval after the first use.
    /// </summary>
    /// <param name="count">Number of turns that the player gets each time.</param>
    public void AddDueTurns(DateTime now, TimeSpan interval, int count)
    {
        bool isDaily = interval == TimeSpan.FromDays(1);
        Left.Max = count;
        // In older accounts, daily turns still come at the time of day at which the first one was used.
        if (isDaily)
            Left.NextCharge = Left.NextCharge.Date;
        Left.AddDueCharges(now, (int)interval.TotalSeconds, count);
        // The time also has to be right while no turn is used, because the game calculates the next ones by itself.
        if (isDaily)
            Left.NextCharge = now.Date + interval;
    }

    /// <summary>
    /// Shortens the waiting times after the server's clock was set back. Turns that come at midnight come at the next
    /// one.
    /// </summary>
    public void ShortenWait(DateTime now, TimeSpan by)
    {
        var tomorrow = now.Date.AddDays(1);
        if (Left.NextCharge.TimeOfDay != default)
            Left.AdvanceNextCharge(by);
        else if (Left.NextCharge > tomorrow)
            Left.NextCharge = tomorrow;
        ClosedUntil = ClosedUntil.Earlier(by);
    }

    /// <summary>Uses a free turn. Returns false if none is left or the pause isn't over.</summary>
    /// <param name="pause">Seconds until the next turn.</param>
    public bool TryUse(DateTime now, int pause)
    {
        if (Left.Value < 1 || GetCooldownSeconds(now) > 0)
            return false;
        Left.Value--;
        ClosedUntil = now.AddSeconds(pause);
        return true;
    }
}

/// <summary>The lucky boxes that the player can still open for free.</summary>
public sealed class LuckyBoxes : FreeTurns, IAccountRecord
{
    static string IAccountRecord.Kind => "lucky boxes";
    long IAccountRecord.Id => 0;
}

// Gifts for logging in. All of them are sent by mail.
partial class Player
{
    /// <summary>Days until a mail with a gift expires.</summary>
    const int GiftMailDays = 30;

    /// <summary>The player's current day in the calendar of gifts.</summary>
    public int DaysAttended => Find<Attendance>(0)?.Days ?? 0;

    /// <summary>Counts today's login, and sends the gift for it. Returns false if today was already counted.</summary>
    public bool Attend()
    {
        var attendance = Find<Attendance>(0) ?? new();
        if (attendance.LastDay == Now.Date)
            return false;
        attendance.Days = attendance.Days % GameData.Attendance.Count + 1;
        attendance.LastDay = Now.Date;
        Put(attendance);
        CountEventVisit();
        SendMail(GameData.Attendance.First(gift => gift.Day == attendance.Days), "_daily_attendance", GiftMailDays);
        return true;
    }

    /// <summary>
    /// Sends the snack of a time window. Returns false if the player already got it today. The game only offers it at
    /// the right time on the player's own clock, so the server doesn't check the time.
    /// </summary>
    public bool TakeSnack(int window)
    {
        var gift =
            GameData.Snacks.FirstOrDefault(snack => snack.Window == window)
            ?? throw CommandException.InvalidRequest($"The time window {window} doesn't exist.");
        var attendance = Find<Attendance>(0) ?? new();
        if (attendance.Snacks.GetValueOrDefault(window) == Now.Date)
            return false;
        attendance.Snacks[window] = Now.Date;
        Put(attendance);
        SendMail(gift, "_access_reward", GiftMailDays);
        return true;
    }

    /// <summary>Returns the player's lucky boxes. All of them are recharged at midnight.</summary>
    public LuckyBoxes GetLuckyBoxes()
    {
        int maxBoxes = GameData.Tables.ConfigManager.GetConfigValue("FREE_ROULETTE_COUNT", 0);
        var boxes = Find<LuckyBoxes>(0) ?? new() { Left = new() { Value = maxBoxes } };
        boxes.AddDueTurns(Now, oneDay, maxBoxes);
        return boxes;
    }

    /// <summary>Opens a lucky box, and sends the gift in it.</summary>
    /// <returns>The gift, and its position in the table, from 1.</returns>
    public (int Sequence, LuckyBoxRow Gift) OpenLuckyBox()
    {
        var boxes = GetLuckyBoxes();
        if (!boxes.TryUse(Now, GameData.Tables.ConfigManager.GetConfigValue("ROULETTE_COOLTIME", 0)))
            throw new CommandException(
                ErrorCodes.NotAvailable,
                "The player has no lucky box left, or has to wait for the next one."
            );
        Put(boxes);

        var (index, gift) = WeightedRandom.Draw(GameData.LuckyBox.Index(), static row => row.Item.Weight);
        SendMail(gift, "_lucky_box", GiftMailDays);
        Report(QuestEvents.LuckyBoxOpened(RewardTypeConverter.ToAssetType(gift.Type)));
        return (index + 1, gift);
    }
}
