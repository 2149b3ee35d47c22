using Velmora.Data;

namespace Velmora.Server;

/// <summary>The days that the player came, and what she got for it.</summary>
public sealed class Attendance : IAccountRecord
{
    static string IAccountRecord.Kind => "attendance";
    long IAccountRecord.Id => 0;

    /// <summary>After the last day of the calendar it begins anew.</summary>
    public int Days { get; set; }
    public DateTime LastDay { get; set; }

    /// <summary>When each window of the day had its last gift.</summary>
    public Dictionary<int, DateTime> Snacks { get; set; } = [];
}

/// <summary>What the player may do for free a few times, with a pause after each.</summary>
public abstract class FreeTurns
{
    public RefillingBalance Left { get; set; } = new();
    public DateTime ClosedUntil { get; set; }

    /// <summary>Seconds until the next turn.</summary>
    public int GetCooldownSeconds(DateTime now) => Math.Max(0, (int)Math.Ceiling((ClosedUntil - now).TotalSeconds));

    /// <summary>False when it isn't her turn.</summary>
    public bool TryUse(DateTime now, int pause)
    {
        if (Left.Value < 1 || GetCooldownSeconds(now) > 0)
            return false;
        Left.Value--;
        ClosedUntil = now.AddSeconds(pause);
        return true;
    }
}

/// <summary>The lucky boxes that the player may still open.</summary>
public sealed class LuckyBoxes : FreeTurns, IAccountRecord
{
    static string IAccountRecord.Kind => "lucky boxes";
    long IAccountRecord.Id => 0;
}

// Gifts for coming. All of them go by mail.
partial class Player
{
    const int GiftMailDays = 30;

    public int DaysAttended => Find<Attendance>(0)?.Days ?? 0;

    /// <summary>Counts today and sends its gift; false when it was counted before.</summary>
    public bool Attend()
    {
        var attendance = Find<Attendance>(0) ?? new();
        if (attendance.LastDay == Now.Date)
            return false;
        (attendance.Days, attendance.LastDay) = (attendance.Days % GameData.Attendance.Count + 1, Now.Date);
        Put(attendance);
        CountEventVisit();
        SendMail(GameData.Attendance.First(gift => gift.Day == attendance.Days), "_daily_attendance", GiftMailDays);
        return true;
    }

    /// <summary>There is one gift a day in each window, which the game opens by the player's own clock.</summary>
    public bool TakeSnack(int window)
    {
        var gift =
            GameData.Snacks.FirstOrDefault(gift => gift.Window == window)
            ?? throw Refusal.Impossible($"There is no window {window}.");
        var attendance = Find<Attendance>(0) ?? new();
        if (attendance.Snacks.GetValueOrDefault(window) == Now.Date)
            return false;
        attendance.Snacks[window] = Now.Date;
        Put(attendance);
        SendMail(gift, "_access_reward", GiftMailDays);
        return true;
    }

    /// <summary>All come back a day after the first one was opened.</summary>
    public LuckyBoxes GetLuckyBoxes()
    {
        int maxBoxes = GameData.Tables.ConfigManager.GetConfigValue("FREE_ROULETTE_COUNT", 0);
        var boxes = Find<LuckyBoxes>(0) ?? new() { Left = new() { Value = maxBoxes } };
        boxes.Left.Max = maxBoxes;
        boxes.Left.AddDueCharges(Now, (int)oneDay.TotalSeconds, maxBoxes);
        return boxes;
    }

    /// <summary>Draws a gift, and sends it.</summary>
    /// <returns>Its place in the table, from 1.</returns>
    public (int Sequence, LuckyBoxRow Gift) OpenLuckyBox()
    {
        var boxes = GetLuckyBoxes();
        if (!boxes.TryUse(Now, GameData.Tables.ConfigManager.GetConfigValue("ROULETTE_COOLTIME", 0)))
            throw new Refusal(Refusal.NotAvailable, "No box can be opened now.");
        Put(boxes);

        var (index, gift) = WeightedRandom.Draw(GameData.LuckyBox.Index(), static row => row.Item.Weight);
        SendMail(gift, "_lucky_box", GiftMailDays);
        Report(QuestEvents.LuckyBoxOpened(RewardTypeConverter.ToAssetType(gift.Type)));
        return (index + 1, gift);
    }
}
