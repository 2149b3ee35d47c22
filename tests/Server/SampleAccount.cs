using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

using Velmora.Server; // Inside the namespace, because the game has classes of the same names.

/// <summary>The account in the gallery's images of the game: Lumi at level 12, represented by the star Mira.</summary>
static class SampleAccount
{
    /// <summary>The player's token at the publisher.</summary>
    public const string Token = "lumi";

    /// <summary>The access token that the game sends at the login. It also contains the user of this device.</summary>
    public static string Login => $"|||{Platform.Device.Id}|||Lumi|||{Token}|||";

    static readonly (int Id, int Grade, int Level)[] stars =
    [
        (1, 5, 50),
        (220, 4, 44),
        (2, 5, 52),
        (5, 4, 40),
        (3, 6, 60),
        (107, 4, 38),
        (135, 5, 45),
        (146, 3, 24),
        (352, 4, 30),
        (103, 3, 12),
        (4, 3, 20),
        (70, 3, 8),
    ];

    /// <summary>The best class that the player has reached on each difficulty, from easy to expert.</summary>
    static readonly (int Song, ClassType[] Best)[] records =
    [
        (1, [ClassType.ClassSS, ClassType.ClassS, ClassType.ClassA]),
        (2, [ClassType.ClassSS, ClassType.ClassSS, ClassType.ClassS, ClassType.ClassB]),
        (3, [ClassType.ClassS, ClassType.ClassA]),
        (4, []),
    ];

    /// <summary>Fills a newly created account with the sample contents.</summary>
    public static void Fill(Player player)
    {
        player.Rename("Lumi");
        player.MoveToRegion(1);
        player.Attend();
        AddStars(player);
        foreach (var (song, best) in records)
            AddRecords(player, song, best);
        foreach (int item in (int[])[1, 2, 9, 11, 21, 1001, 1002, 1004, 1007])
            player.Give(RewardType.RT_ITEM, item, 3);
        foreach (var (characterId, pieces) in ((int, int)[])[(107, 62), (8, 31), (5, 24), (135, 40), (7, 5)])
            player.Give(RewardType.RT_CHARACTER_PIECE, characterId, pieces);
        player.Give(RewardType.RT_ITEM, 13, 42);
        player.Put(
            new DailyProgress
            {
                MissionId = 1,
                Count = 2,
                Day = player.Now.Date,
            }
        );
        player.Put(
            new DailyProgress
            {
                MissionId = 2,
                Count = 30,
                Day = player.Now.Date,
            }
        );
        player.Put(
            new DailyProgress
            {
                MissionId = 6,
                Count = 1,
                Day = player.Now.Date,
            }
        );
        player.Put(new AchievementProgress { Id = 1, Count = 37 });
        AddAdventure(player);
        AddEvents(player);

        var account = player.Account;
        account.Level = 12;
        account.Exp = 164;
        account.Gold = 1_284_500;
        account.Cash = 2_360;
        account.ChargedCash = 360;
        account.PeakPoint = 2_150;
        account.QuickClearCount = 37;
        account.Stamina = new()
        {
            Value = 96,
            Max = 120,
            NextCharge = player.Now + new TimeSpan(0, 4, 12),
        };
    }

    /// <summary>Adds a season with four cleared stages and one win against the first rival.</summary>
    static void AddAdventure(Player player)
    {
        const int season = 1;
        const int firstRival = 101;
        const int secondRival = 102;
        player.Put(
            new Adventure
            {
                SeasonId = season,
                MyStageId = 4,
                LegendStageId = 201,
                Day = player.Now.Date,
            }
        );
        var stages = player.Server.GameData.GetOpenSeason(season, player.Now).Stages;
        foreach (var (stage, starCount) in new[] { (1, 3), (2, 3), (3, 2), (4, 3) })
            player.Put(
                new AdventureRecord
                {
                    SeasonId = season,
                    StageId = stage,
                    PosStageId = stage,
                    StarCount = starCount,
                    ClearYN = true,
                    ClearCount = 1,
                    TotalPlayCount = 1,
                    Score = stages.First(row => row.StageId == stage).StarScore[starCount - 1] + 4_190,
                }
            );
        player.Put(
            new AdventureRecord
            {
                SeasonId = season,
                StageId = firstRival,
                PosStageId = 6,
                RemainHp = 60,
                TotalPlayCount = 1,
                ClearCount = 1,
            }
        );
        player.Put(
            new AdventureRecord
            {
                SeasonId = season,
                StageId = secondRival,
                PosStageId = 10,
                RemainHp = 100,
            }
        );
        player.Put(
            new AdventureProgress
            {
                SeasonId = season,
                AchievementId = 1,
                Count = 4,
            }
        );
        player.Put(
            new AdventureProgress
            {
                SeasonId = season,
                AchievementId = 2,
                Count = 11,
            }
        );
    }

    /// <summary>Adds progress to all events, so that each has rewards to claim and missions to complete.</summary>
    static void AddEvents(Player player)
    {
        foreach (var (item, count) in ((int, int)[])[(2001, 23), (2002, 6), (2003, 1), (2011, 4)])
            player.Give(RewardType.RT_ITEM, item, count);
        foreach (var monthlyEvent in player.GetCurrentEvents())
        {
            var progress = player.GetEventProgress(monthlyEvent);
            foreach (var mission in monthlyEvent.GetMissions(player.Now.Date))
                progress.Counts[mission.Id] = mission.Row.Type switch
                {
                    GoalType.GT_EVENT_POINT_TOTAL => 420,
                    GoalType.GT_EVENT_COUNT_TOTAL or GoalType.GT_MG_ACHIEVE_COUNT => 12,
                    GoalType.GT_MG_PUZZLE_COUNT => 11,
                    _ => mission.Row.Number % 3 == 0 ? 0 : Math.Min(mission.Row.Count, 1),
                };
            progress.Visits = 3;
            progress.Pieces = "1100111000100010110100010";
            if (monthlyEvent.Type == PlayEventType.ATTEND)
                progress.Taken.Add(1);
            if (monthlyEvent.Type == PlayEventType.TRADE)
                progress.Trades[3] = 1;
            player.Put(progress);
            if (monthlyEvent.Type == PlayEventType.MARBLE)
                player.Put(
                    new Board
                    {
                        EventId = monthlyEvent.Id,
                        Position = 8,
                        Dice = 12,
                        Laps = 2,
                        LastThrow = player.Now,
                        Throws = 3,
                    }
                );
            if (monthlyEvent.Type == PlayEventType.CHARGE)
                AddPayments(player, monthlyEvent);
        }
    }

    static void AddPayments(Player player, MonthlyEvent monthlyEvent)
    {
        var payments = player.GetPayments(monthlyEvent);
        for (int day = 3; day > 0; day--)
        {
            payments.Days.AddDailyPayment(3000, player.Now.AddDays(-day));
            payments.Days.AddTotalPayment(3000);
        }
        foreach (var day in payments.Days.Where(static day => day.Day is 1 or 2))
            day.Status = RewardStatus.Claimed;
        player.Put(payments);
    }

    static void AddStars(Player player)
    {
        foreach (var star in player.GetAll<Star>())
            player.Remove<Star>(star.CharacterInvenId);
        int[] invenIds =
        [
            .. stars.Select(star => player.Give(RewardType.RT_CHARACTER, star.Id, 1).RewardCharacter!.InvenIds[0]),
        ];
        foreach (var (invenId, (_, grade, level)) in invenIds.Zip(stars))
        {
            var star = player.Find<Star>(invenId)!;
            star.Grade = grade;
            star.Level = level;
            star.SkillLevel = 3;
            player.Put(star);
        }
        player.Put(
            new Deck
            {
                Mode = DeckMode.Tour,
                Stars = [invenIds[0], invenIds[2], invenIds[1], invenIds[6]],
                Leader = 1,
            }
        );
        player.Put(
            new Preset
            {
                Sequence = 1,
                Name = "Lights",
                Stars = [invenIds[5], invenIds[3], invenIds[4], invenIds[8]],
                Leader = 2,
            }
        );
        player.Account.RepresentativeStar = invenIds[0];
    }

    static void AddRecords(Player player, int song, ClassType[] best)
    {
        player.Put(new OwnedSong { Id = song });
        foreach (var (index, reachedClass) in best.Index())
        {
            var chart = player.Server.GameData.GetChart(song, StageDifficulty.SD_EASY + index);
            int[] minScores =
            [
                chart.scoreBaseForC,
                chart.scoreBaseForB,
                chart.scoreBaseForA,
                chart.scoreBaseForS,
                chart.scoreBaseForSS,
            ];
            player.Put(
                new ChartRecord
                {
                    SongId = song,
                    Difficulty = chart.Difficulty,
                    Score = minScores[(int)reachedClass] + 4_190,
                    ClearCount = 6 - index,
                    Class = reachedClass,
                    AwesomePlus = 120,
                    Awesome = 30,
                    Good = 4,
                    ClearType = reachedClass >= ClassType.ClassS ? 1 : 0,
                }
            );
        }
        foreach (
            var mission in player.Server.GameData.Tables.QuickPlayManager.GetQuickPlayMissions(song).Take(best.Length)
        )
            player.Put(
                new SongMission
                {
                    SongId = song,
                    QuickMissionId = mission.SongMissionId,
                    Count = mission.GoalCount,
                    Status = true,
                }
            );
    }
}
