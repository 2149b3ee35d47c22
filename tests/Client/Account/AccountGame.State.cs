using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Tests;

// Describes the client's data about the player as text, to compare them.
partial class AccountGame
{
    /// <summary>Returns the values that a player notices after a song.</summary>
    public List<(string Name, string Value)> GetSummary()
    {
        var (account, missions) = (Player.User, Player.QuestManager.CreateDailyMissionDataList());
        var record = GetStage(song: 1, StageDifficulty.SD_EASY).UserStage.Record;
        return
        [
            ("level / exp", $"{account.Level} / {account.Asset.Exp}"),
            ("gold", $"{account.Asset.Gold:N0}"),
            ("stamina", $"{account.Stamina} of {account.Asset.MaxStamina}"),
            ("song record", record == null ? "none" : $"{record.Score:N0}  {$"{record.Class}"["Class".Length..]}"),
            (
                "deck exp",
                string.Join(
                    ' ',
                    Player.DeckManager.GetDeck().Select(static star => star?.CharacterData?.UserCharacter.Exp)
                )
            ),
            (
                "daily missions",
                string.Join(' ', missions.Select(static mission => $"{mission.CurrentCount}/{mission.GoalCount}"))
            ),
        ];
    }

    /// <summary>
    /// Returns all data of the player, with one line for each item. The lines are equal if the data are equal.
    /// </summary>
    public List<string> GetState() => StateOf(Player);

    public static List<string> StateOf(VL2UserManager player)
    {
        var unlockedFeatures = PlayerFixture
            .Tables.SongManager.GetAllSongBaseList()
            .Select(feature => player.QuickPlayManager.GetUserSong(feature.SongId))
            .OfType<UserQuickPlaySong>();
        return
        [
            Json.Write(player.User.Asset),
            $"stamina {player.User.Stamina}, in contests {player.User.PvpStamina}, in adventures {player.User.ActionPoint}, charged gems {player.User.ChargedPrismPoint}",
            .. player
                .CharacterManager.GetCharacterList()
                .Select(static star => star.UserCharacter)
                .OrderBy(static star => star.CharacterInvenId)
                .Select(static star =>
                    $"star {star.CharacterInvenId}: {star.CharacterId}, grade {star.Grade}, level {star.Level}, exp {star.Exp}, skill {star.SkillLevel} {star.SkillExp}, type {star.TypeLevel} {star.TypeExp}, costume {star.CostumeId}, boosts {star.StatUpLevel} and {star.SuperStatUpLevel}, awakened {star.IsAwaken}, in class {star.GetTrainingEnd() != null}"
                ),
            $"on tour {string.Join(' ', player.TourManager.GetFilteredCharacterInvenIds().Order())}",
            $"deck {string.Join(' ', player.DeckManager.GetDeck().Select(static star => star?.InvenId))}, led by {player.DeckManager.GetLeaderType()}",
            .. Enumerable
                .Range(1, player.DeckManager.GetPresetTotalCapacity())
                .Select(id => player.DeckManager.GetPresetData(id)!)
                .Select(static preset =>
                    $"deck {preset.PresetName}: {string.Join(' ', preset.Deck.Select(static star => star?.InvenId))}, led by {preset.LeaderType}"
                ),
            $"story {string.Join(' ', player.MainQuestManager.GetMainQuestDataList().Where(static quest => quest.UserMainQuest!.State == StageState.ST_COMPLETED).Select(static star => star.MainQuestBase.MainQuestID))}",
            .. player
                .ItemManager.GetItemDataList()
                .Select(static item => item.UserItem)
                .Where(static item => item.Count > 0)
                .OrderBy(static item => item.Id)
                .Select(Json.Write),
            .. player.StaffManager.StaffList.OrderBy(static teacher => teacher.StaffInvenId).Select(Json.Write),
            .. player
                .GachaManager.CreateCharacterPieceScoutList()
                .OrderBy(static scout => scout.PieceId)
                .Select(static scout => $"pieces of star {scout.PieceId}: {scout.PieceCount}"),
            .. player
                .GachaManager.CreateFreeStarCastingList()
                .Select(static casting =>
                    $"free castings {casting.GachaBase.Id}: {casting.UserGachaFreeStatus?.Count}"
                ),
            $"costumes {string.Join(' ', player.CharacterCollectionManager.GetMyCostumes().Select(static costume => costume.CostumeId))}",
            .. player
                .ShopManager.GetUserPackageCycleRecordList()
                .Where(static package => package.Count > 0)
                .Select(static bought => $"package {bought.PackageId}: {bought.Count} of {bought.LimitCount}"),
            .. player
                .ShopManager.GetUserFlatRateRecordList()
                .Select(static pass => $"pass {pass.PackageId}: {pass.RemainDay} days"),
            $"friends {Names(player.SocialManager.GetMyFriendList())}; asked {Names(player.SocialManager.GetSendRequestList())}; asking {Names(player.SocialManager.GetReceivedRequestList())}; "
                + $"blocked {string.Join(' ', player.ChatManager.GetBlockList().Select(static player => player.Guid))}",
            .. unlockedFeatures.Select(static song => $"{song}, cleared {Math.Max(0, song.ClearCount)}"),
            // How the notes of the best play were judged is the server's to know: the game asks for it before a play.
            .. from song in unlockedFeatures
            from stage in song.UserStages
            let record = stage.Value.Record
            where record != null
            select $"best of song {song.SongId}, {stage.Key}: {record.Score}, {record.Class}, {record.ClearType}, cleared {record.ClearCount}",
            .. unlockedFeatures
                .SelectMany(song => player.QuickPlayManager.GetQuickPlayMissionRecords(song.SongId))
                .Select(Json.Write)
                .Order(StringComparer.Ordinal),
            .. from entry in player.EventManager.GetEventList()
            let running = player.EventManager.GetEvent(entry.EventId)!
            select $"event {running.EventType}: {running.GetCurrentPlayEventPoint(GoalType.GT_EVENT_POINT_TOTAL)} points, pieces {running.PuzzleData}, missions "
                + string.Join(
                    ' ',
                    running
                        .GetCurrentPlayEventList(GoalType.MAX_GOAL_TYPE)
                        .Select(static mission =>
                            $"{mission.EventDetailId}:{mission.CurrentGoalCount}{(mission.Status ? "!" : "")}"
                        )
                )
                + $" trades {string.Join(' ', running.Trades.Select(static trade => trade.UserCount))}",
            .. Missions(player.QuestManager.CreateDailyMissionDataList()),
            .. Missions(player.QuestManager.CreateAchievementDataList(QuestType.Achievement)),
            .. Missions(player.QuestManager.CreateAchievementDataList(QuestType.AdventureMission)),
            $"open {string.Join(' ', PlayerFixture.Tables.MenuContentsLoader.GetAllMenuContents().Select(static task => task.ContentsName).Where(menu => player.MenuContentsManager.GetMenuContentsState(menu) == MenuState.ST_UNLOCK))}",
            $"legends beaten {player.AdventureManager.GetCurrentSeasonAsset()?.LegendKillCount}, rivals {player.AdventureManager.GetCurrentSeasonAsset()?.RivalKillCount}",
            $"in the adventure on {player.AdventureManager.GetUserPositionStage()}, cleared {player.AdventureManager.GetCurrentSeasonStageClearCount()}, stars {player.AdventureManager.GetCurrentSeasonTotalStarCount(AdventureStageType.MaxStageType)}",
            .. PlayerFixture
                .Tables.AdventureManager.GetStageBase(AdventureStageType.MaxStageType)
                .Select(stage => player.AdventureManager.GetStageRecord(stage.StageId))
                .OfType<AdventureStageRecord>()
                .Select(static record =>
                    $"stage {record.StageId} on {record.PosStageId}: {record.StarCount}, {record.Score}, {record.ClearYN}, hp {record.RemainHp}, tries {record.PlayCount} of {record.TotalPlayCount}"
                ),
            .. Missions([
                player.QuestManager.CreateSongUnlockMissionData(SongUnlockMissionDisplayType.NEXT_SONG_LOBBY),
            ]),
            .. player
                .QuestManager.GetCollectionGroupQuestRewardRecordList(0)
                .Select(static task => $"task {task.QuestId} of group {task.GroupId}, rewarded {task.Status}")
                .Order(StringComparer.Ordinal),
            .. player
                .QuestManager.CreateCollectionGroupQuestDataList(0)
                .Where(static mission => mission.CurrentCount >= mission.GoalCount)
                .Select(static mission => $"done in a group: {mission.Id}"),
        ];
    }

    static string Names(IEnumerable<FriendInfo> values) =>
        string.Join(' ', values.Select(static player => player.Guid));

    /// <summary>Returns the running event of a type.</summary>
    public HXEvent GetEvent(PlayEventType type) =>
        Player.EventManager.GetEvent(
            Player.EventManager.GetEventList().Single(entry => entry.EventType == type).EventId
        )!;

    static IEnumerable<string> Missions(IEnumerable<QuestDataBase?> missions) =>
        missions
            .OfType<QuestDataBase>()
            .Select(static mission =>
                $"{mission.QuestType} {mission.Id}, {mission.GoalType} {mission.GoalSubType}: {Math.Min(mission.CurrentCount, mission.GoalCount)} of {mission.GoalCount}, {mission.Status}"
            );
}
