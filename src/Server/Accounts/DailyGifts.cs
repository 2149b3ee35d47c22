using Velmora.Data;

namespace Velmora.Server;

/// <summary>The days that the player came, and what she got for it.</summary>
public sealed class Attendance : IThing
{
    static string IThing.Kind => "attendance";
    long IThing.Id => 0;

    /// <summary>After the last day of the calendar it begins anew.</summary>
    public int Days { get; set; }
    public DateTime LastDay { get; set; }

    /// <summary>When each window of the day had its last gift.</summary>
    public Dictionary<int, DateTime> Snacks { get; set; } = [];
}

/// <summary>What the player may do for free a few times, with a pause after each.</summary>
public abstract class FreeTurns
{
    public Counter Left { get; set; } = new();
    public DateTime ClosedUntil { get; set; }

    /// <summary>Seconds until the next turn.</summary>
    public int Cooltime(DateTime now) => Math.Max(0, (int)Math.Ceiling((ClosedUntil - now).TotalSeconds));

    /// <summary>False when it isn't her turn.</summary>
    public bool Take(DateTime now, int pause)
    {
        if (Left.Value < 1 || Cooltime(now) > 0)
            return false;
        Left.Value--;
        ClosedUntil = now.AddSeconds(pause);
        return true;
    }
}

/// <summary>The lucky boxes that the player may still open.</summary>
public sealed class LuckyBoxes : FreeTurns, IThing
{
    static string IThing.Kind => "lucky boxes";
    long IThing.Id => 0;
}

// Gifts for coming. All of them go by mail.
partial class Player
{
    const int GiftDays = 30;

    public int DaysAttended => Find<Attendance>(0)?.Days ?? 0;

    /// <summary>Counts today and sends its gift; false when it was counted before.</summary>
    public bool Attend()
    {
        var visits = Find<Attendance>(0) ?? new();
        if (visits.LastDay == Now.Date)
            return false;
        (visits.Days, visits.LastDay) = (visits.Days % World.Attendance.Count + 1, Now.Date);
        Put(visits);
        CountVisit();
        Send(World.Attendance.First(gift => gift.Day == visits.Days), "_daily_attendance", GiftDays);
        return true;
    }

    /// <summary>There is one gift a day in each window, which the game opens by the player's own clock.</summary>
    public bool TakeSnack(int window)
    {
        var gift =
            World.Snacks.FirstOrDefault(gift => gift.Window == window)
            ?? throw Refusal.Impossible($"There is no window {window}.");
        var visits = Find<Attendance>(0) ?? new();
        if (visits.Snacks.GetValueOrDefault(window) == Now.Date)
            return false;
        visits.Snacks[window] = Now.Date;
        Put(visits);
        Send(gift, "_access_reward", GiftDays);
        return true;
    }

    /// <summary>All come back a day after the first one was opened.</summary>
    public LuckyBoxes Boxes()
    {
        int most = World.Tables.ConfigManager.GetConfigValue("FREE_ROULETTE_COUNT", 0);
        var boxes = Find<LuckyBoxes>(0) ?? new() { Left = new() { Value = most } };
        boxes.Left.Max = most;
        boxes.Left.At(Now, (int)day.TotalSeconds, most);
        return boxes;
    }

    /// <summary>Draws a gift, and sends it.</summary>
    /// <returns>Its place in the table, from 1.</returns>
    public (int Sequence, LuckyBoxRow Gift) OpenBox()
    {
        var boxes = Boxes();
        if (!boxes.Take(Now, World.Tables.ConfigManager.GetConfigValue("ROULETTE_COOLTIME", 0)))
            throw new Refusal(Refusal.NotYet, "No box can be opened now.");
        Put(boxes);

        var (drawn, won) = Lots.Draw(World.LuckyBox.Index(), static gift => gift.Item.Weight);
        Send(won, "_lucky_box", GiftDays);
        Report(Deeds.OpenLuckyBox(RewardTypeConverter.ToAssetType(won.Type)));
        return (drawn + 1, won);
    }
}
