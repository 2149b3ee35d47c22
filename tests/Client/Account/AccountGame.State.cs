/*
 * Turns the client's data about a player into lines of text that tests can compare. GetState joins
 * the output of the Describe methods, each of which covers one area and reads it from the managers
 * of the given player, partly guided by the game tables in PlayerFixture. Many lists are sorted by
 * ID or as text, so that a different order in the managers doesn't look like a difference in the
 * data. GetSummary is a short, readable selection that always looks at the current Player.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

// Describes the client's data about the player as text, to compare them.
partial class AccountGame
{
    /// <summary>Returns the values that a player notices after a song.</summary>
    public List<(string Name, string Value)> GetSummary()
    {
        var account = Player.User;
        // The record is null if the stage has none. The summary then shows "none", and the class
        // name below becomes an empty text.
        var record = GetStage(song: 1, StageDifficulty.SD_EASY).UserStage.Record;
        var className = $"{record?.Class}".Replace("Class", "");
        // An empty place in the deck gives null, which is written as nothing between two spaces:
        // 5, null, 7 becomes "5  7".
        var deckExp = Player.DeckManager.GetDeck().Select(static star => star?.CharacterData?.UserCharacter.Exp);
        // These counts aren't capped at the goal, unlike those in DescribeMissions.
        var missions = Player
            .QuestManager.CreateDailyMissionDataList()
            .Select(static mission => $"{mission.CurrentCount}/{mission.GoalCount}");
        return
        [
            ("level / exp", $"{account.Level} / {account.Asset.Exp}"),
            ("gold", $"{account.Asset.Gold:N0}"),
            ("stamina", $"{account.Stamina} of {account.Asset.MaxStamina}"),
            ("song record", record == null ? "none" : $"{record.Score:N0}  {className}"),
            ("deck exp", Join(deckExp)),
            ("daily missions", Join(missions)),
        ];
    }

    /// <summary>
    /// Returns all data of the player, with one line for each item. The lines are equal if the data are equal.
    /// </summary>
    public List<string> GetState() => GetState(Player);

    /// <summary>
    /// Takes the player as a parameter, so that two separate sets of client data can be compared.
    /// DescribeAccount has to stay first, because tests find its changing values by their position.
    /// </summary>
    public static List<string> GetState(VL2UserManager player) =>
        [
            .. DescribeAccount(player),
            .. DescribeStars(player),
            .. DescribeDecks(player.DeckManager),
            .. DescribeInventory(player),
            .. DescribePurchases(player.ShopManager),
            DescribeFriends(player),
            .. DescribeSongs(player.QuickPlayManager),
            .. DescribeEvents(player.EventManager),
            .. DescribeMissions(player.QuestManager),
            .. DescribeAdventure(player.AdventureManager),
        ];

    // Some tests ignore the first two lines or parts of them, because these values change over time.
    static IEnumerable<string> DescribeAccount(VL2UserManager player)
    {
        var account = player.User;
        // Quests in other states don't appear, so a quest that is merely started makes no
        // difference to this line.
        var completedQuests = player
            .MainQuestManager.GetMainQuestDataList()
            .Where(static quest => quest.UserMainQuest!.State == StageState.ST_COMPLETED)
            .Select(static quest => quest.MainQuestBase.MainQuestID);
        // The names come from the tables and the states from the player. The line therefore
        // follows the order of the tables and leaves out whatever isn't unlocked.
        var unlockedFeatures = PlayerFixture
            .Tables.MenuContentsLoader.GetAllMenuContents()
            .Select(static feature => feature.ContentsName)
            .Where(name => player.MenuContentsManager.GetMenuContentsState(name) == MenuState.ST_UNLOCK);
        yield return Json.Write(account.Asset);
        yield return $"stamina {account.Stamina}, in contests {account.PvpStamina}, in adventures {account.ActionPoint}";
        yield return $"purchased gems: {account.ChargedPrismPoint}";
        yield return $"completed quests: {Join(completedQuests)}";
        yield return $"unlocked features: {Join(unlockedFeatures)}";
    }

    static IEnumerable<string> DescribeStars(VL2UserManager player)
    {
        var stars = player.CharacterManager.GetCharacterList().Select(static star => star.UserCharacter);
        // Sorted by inventory ID, which tells apart two stars with the same character ID. Lessons
        // are given only as present or absent, so their end time can't make two states differ.
        foreach (var star in stars.OrderBy(static star => star.CharacterInvenId))
            yield return $"star {star.CharacterInvenId}: {star.CharacterId}, "
                + $"grade {star.Grade}, level {star.Level}, exp {star.Exp}, "
                + $"skill {star.SkillLevel} {star.SkillExp}, type {star.TypeLevel} {star.TypeExp}, "
                + $"boosts {star.StatUpLevel} and {star.SuperStatUpLevel}, awakened {star.IsAwaken}, "
                + $"costume {star.CostumeId}, has lessons {star.GetTrainingEnd() != null}";
        // The IDs are sorted too, so it doesn't matter which tour a star is on or in which place.
        yield return $"stars on tours: {Join(player.TourManager.GetFilteredCharacterInvenIds().Order())}";
    }

    static IEnumerable<string> DescribeDecks(VLUDeckManager decks)
    {
        yield return $"deck: {JoinStars(decks.GetDeck())}, leader {decks.GetLeaderType()}";
        // Preset IDs start at 1 and run up to the capacity inclusive. Each of them is expected to
        // have data, even if its deck is empty.
        for (int id = 1; id <= decks.GetPresetTotalCapacity(); id++)
        {
            var preset = decks.GetPresetData(id)!;
            yield return $"preset {preset.PresetName}: {JoinStars(preset.Deck)}, leader {preset.LeaderType}";
        }

        // The order of the deck is kept, so two stars that have swapped places count as a
        // difference.
        static string JoinStars(IEnumerable<DeckListItem?> deck) => Join(deck.Select(static star => star?.InvenId));
    }

    static IEnumerable<string> DescribeInventory(VL2UserManager player)
    {
        // An item with a count of 0 is left out, so one that has been used up equals one that the
        // player has never had.
        var items = player.ItemManager.GetItemDataList().Select(static item => item.UserItem);
        foreach (var item in items.Where(static item => item.Count > 0).OrderBy(static item => item.Id))
            yield return Json.Write(item);
        foreach (var teacher in player.StaffManager.StaffList.OrderBy(static teacher => teacher.StaffInvenId))
            yield return Json.Write(teacher);

        var castings = player.GachaManager;
        foreach (var scout in castings.CreateCharacterPieceScoutList().OrderBy(static scout => scout.PieceId))
            yield return $"pieces of star {scout.PieceId}: {scout.PieceCount}";
        // Castings keep the order of the client's list. Without a free status, the count stays
        // blank instead of becoming 0.
        foreach (var casting in castings.CreateFreeStarCastingList())
            yield return $"free draws of casting {casting.GachaBase.Id}: {casting.UserGachaFreeStatus?.Count}";

        var costumes = player.CharacterCollectionManager.GetMyCostumes();
        yield return $"costumes: {Join(costumes.Select(static costume => costume.CostumeId))}";
    }

    static IEnumerable<string> DescribePurchases(VLUShopManager shop)
    {
        // A record with a count of 0 is skipped, so it equals a package without a record.
        foreach (var package in shop.GetUserPackageCycleRecordList().Where(static package => package.Count > 0))
            yield return $"package {package.PackageId}: {package.Count} of {package.LimitCount}";
        foreach (var pass in shop.GetUserFlatRateRecordList())
            yield return $"pass {pass.PackageId}: {pass.RemainDay} days";
    }

    static string DescribeFriends(VL2UserManager player)
    {
        // The lists aren't sorted, so the same friends in another order give a different line. An
        // empty list leaves nothing after its colon.
        var social = player.SocialManager;
        var blocked = player.ChatManager.GetBlockList().Select(static entry => entry.Guid);
        return $"friends: {JoinIds(social.GetMyFriendList())}, "
            + $"sent requests: {JoinIds(social.GetSendRequestList())}, "
            + $"received requests: {JoinIds(social.GetReceivedRequestList())}, "
            + $"blocked: {Join(blocked)}";

        static string JoinIds(IEnumerable<FriendInfo> players) => Join(players.Select(static player => player.Guid));
    }

    /// <summary>
    /// Describes the songs and their records. The judgements of the best plays are missing, because the client loads
    /// them from the server before each play.
    /// </summary>
    static IEnumerable<string> DescribeSongs(VLUQuickPlayManager quickPlay)
    {
        // Goes through the songs of the tables in their order. OfType drops those for which the
        // player has no entry, and the array is needed because the songs are gone through twice
        // below.
        var songs = PlayerFixture
            .Tables.SongManager.GetAllSongBaseList()
            .Select(song => quickPlay.GetUserSong(song.SongId))
            .OfType<UserQuickPlaySong>()
            .ToArray();
        foreach (var song in songs)
        {
            // A negative clear count is shown as 0, so -1 and 0 count as equal.
            yield return $"{song}, cleared {Math.Max(0, song.ClearCount)}";
            // Stages without a record give no line.
            foreach (var (difficulty, stage) in song.UserStages)
                if (stage.Record is { } record)
                    yield return $"best of song {song.SongId}, {difficulty}: "
                        + $"{record.Score}, {record.Class}, {record.ClearType}, cleared {record.ClearCount}";
        }

        // The records of all these songs are mixed and sorted as JSON text. Ordinal comparison
        // keeps the order independent of the machine's culture.
        var missions = songs.SelectMany(song => quickPlay.GetQuickPlayMissionRecords(song.SongId)).Select(Json.Write);
        foreach (var mission in missions.Order(StringComparer.Ordinal))
            yield return mission;
    }

    static IEnumerable<string> DescribeEvents(VLUEventManager events)
    {
        foreach (var entry in events.GetEventList())
        {
            // The list entry only supplies the ID; points, puzzle, missions and trades come from
            // the event itself.
            var running = events.GetEvent(entry.EventId)!;
            // An exclamation mark stands for a mission whose status is set: "12:3!" is mission 12
            // with a count of 3.
            var missions = running
                .GetCurrentPlayEventList(GoalType.MAX_GOAL_TYPE)
                .Select(static mission =>
                    $"{mission.EventDetailId}:{mission.CurrentGoalCount}{(mission.Status ? "!" : "")}"
                );
            yield return $"event {running.EventType}: "
                + $"{running.GetCurrentPlayEventPoint(GoalType.GT_EVENT_POINT_TOTAL)} points, "
                + $"puzzle {running.PuzzleData}, missions {Join(missions)}, "
                + $"trades {Join(running.Trades.Select(static trade => trade.UserCount))}";
        }
    }

    static IEnumerable<string> DescribeMissions(VLUQuestManager quests)
    {
        // There may be no next song to unlock. The null is then dropped by OfType below.
        var nextSong = quests.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_LOBBY);
        IEnumerable<QuestDataBase?> missions =
        [
            .. quests.CreateDailyMissionDataList(),
            .. quests.CreateAchievementDataList(QuestType.Achievement),
            .. quests.CreateAchievementDataList(QuestType.AdventureMission),
            nextSong,
        ];
        foreach (var mission in missions.OfType<QuestDataBase>())
        {
            // Progress beyond the goal is cut off: 7 of 5 is written as "5 of 5", so a surplus
            // that only one side has counted isn't a difference.
            int count = Math.Min(mission.CurrentCount, mission.GoalCount);
            yield return $"{mission.QuestType} {mission.Id}, {mission.GoalType} {mission.GoalSubType}: "
                + $"{count} of {mission.GoalCount}, {mission.Status}";
        }

        // Sorted as text, so task 10 comes before task 2. That is enough here, as the order only
        // has to be the same on both sides.
        var groupTasks = quests
            .GetCollectionGroupQuestRewardRecordList(0)
            .Select(static task => $"task {task.QuestId} of group {task.GroupId}, rewarded {task.Status}");
        foreach (var task in groupTasks.Order(StringComparer.Ordinal))
            yield return task;
        // Only missions that have reached their goal are listed, so differing progress in
        // unfinished ones isn't noticed.
        foreach (var mission in quests.CreateCollectionGroupQuestDataList(0))
            if (mission.CurrentCount >= mission.GoalCount)
                yield return $"completed group mission: {mission.Id}";
    }

    static IEnumerable<string> DescribeAdventure(VLUAdventureManager adventure)
    {
        // Without a season, both counts are left blank.
        var season = adventure.GetCurrentSeasonAsset();
        yield return $"beaten legends: {season?.LegendKillCount}, rivals: {season?.RivalKillCount}";
        yield return $"position in the adventure: {adventure.GetUserPositionStage()}, "
            + $"cleared stages: {adventure.GetCurrentSeasonStageClearCount()}, "
            + $"stars: {adventure.GetCurrentSeasonTotalStarCount(AdventureStageType.MaxStageType)}";
        // Stages come from the tables, in their order, and those without a record of the player
        // are skipped.
        foreach (var stage in PlayerFixture.Tables.AdventureManager.GetStageBase(AdventureStageType.MaxStageType))
            if (adventure.GetStageRecord(stage.StageId) is AdventureStageRecord record)
                yield return $"stage {record.StageId} at position {record.PosStageId}: "
                    + $"{record.StarCount} stars, score {record.Score}, cleared {record.ClearYN}, hp {record.RemainHp}, "
                    + $"attempts {record.PlayCount} of {record.TotalPlayCount}";
    }

    /// <summary>
    /// Null values become empty texts, and an empty sequence gives an empty string.
    /// </summary>
    static string Join<T>(IEnumerable<T> values) => string.Join(' ', values);

    /// <summary>Returns the running event of a type.</summary>
    public HXEvent GetEvent(PlayEventType type) =>
        Player.EventManager.GetEvent(
            Player.EventManager.GetEventList().Single(entry => entry.EventType == type).EventId
        )!;
}
