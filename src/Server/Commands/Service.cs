using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the addresses of the server, its maintenance, and data about the use of the game.</summary>
static class ServiceCommands
{
    const int MaxEntries = 100;
    const int MaxTextLength = 1000;
    const int MaxLoggedLength = 1000;

    [Command("service.getServiceInfo", AllowsAnonymous = true)]
    static GetServiceInfoResponse GetServiceInfo(Call call, string device, string version) =>
        new()
        {
            ApiUrl = call.Server.GetUrl(RpcRoute.Path),
            FileServerUrl = call.Server.GetUrl(""),
            FileManageVer = "VL2/Patch",
            EventUrl = PageRoutes.GetUrl(call.Server, "events"),
            ChatServerIp = call.Server.Address.Host,
            ChatServerPort = call.Server.Sockets.Port,
            PrivacyUrl = PageRoutes.GetUrl(call.Server, "privacy"),
            PolicyUrl = PageRoutes.GetUrl(call.Server, "terms"),
            CustomerServiceUrl = PageRoutes.GetUrl(call.Server, "help"),
            StoreGuideUrl = PageRoutes.GetUrl(call.Server, "store"),
            CoolingOffUrl = PageRoutes.GetUrl(call.Server, "giving-back"),
            VersionUp = call.Server.VersionUp,
            CouponYN = true,
            RestoredFrom = call.Server.RestoredFrom ?? default,
        };

    [Command("service.getInspectionStatus", AllowsAnonymous = true)]
    static GetInspectionStatusResponse GetInspectionStatus(Call call, string device, string version)
    {
        if (call.Server.Maintenance is not { } maintenance)
            return new();
        return new()
        {
            Status = !maintenance.IsOver,
            StartDate = GameServer.ToLocalTime(maintenance.Start),
            EndDate = GameServer.ToLocalTime(maintenance.End),
            UiStringId = "MAINTENANCE_PLANNED",
        };
    }

    /// <summary>
    /// Returns the options of the game that the server controls. The first one lets the game ask new players about
    /// their skill.
    /// </summary>
    [Command("service.getAbTestList")]
    static GetAbTestListResponse GetAbTestList(Call call) =>
        new()
        {
            ABTestInfoList =
            [
                new() { Type = "SURVEY_COMPETENCE", Value = CanJudgeOwnSkill(call.Player) ? "1" : "0" },
                new() { Type = "NO_USE_START_NOTICE", Value = "1" },
                new() { Type = "STAR_COMBINATION_GOLD_COST", Value = $"{StarGrowthCommands.CombinationCost}" },
            ],
        };

    /// <summary>
    /// Whether the player has an idea of their skill, and the answer still helps them. The first song of the story
    /// plays itself, so they need two. Once they have played a song of their choice, the game remembers its difficulty
    /// instead.
    /// </summary>
    static bool CanJudgeOwnSkill(Player player)
    {
        var quests = player.Server.GameData.Tables.MainQuestManager;
        int storySongs = player
            .GetAll<ClearedQuest>()
            .Count(cleared => quests.GetMainQuest(cleared.MainQuestId)?.MainQuestType == MainQuestType.INGAME);
        return storySongs > 1 && player.Account.QuickClearCount == 0;
    }

    [Command("service.getAbTestUserDataList")]
    static GetAbTestUserDataListResponse GetAbTestUserDataList(Player player) =>
        new()
        {
            GetAbTestUserDataList =
            [
                .. (player.Find<AbTestUserData>(0) ?? new()).Values.Select(static entry => new GetAbTestUserData
                {
                    Key = entry.Key,
                    Data = entry.Value,
                }),
            ],
        };

    [Command("service.setAbTestUserData")]
    static StatusResponse SetAbTestUserData(Player player, string key, string value)
    {
        var userData = player.Find<AbTestUserData>(0) ?? new();
        userData.Values[key] = value;
        if (userData.Values.Count > MaxEntries || key.Length > MaxTextLength || value.Length > MaxTextLength)
            throw CommandException.InvalidRequest("There are too many test values, or one of them is too long.");
        player.Put(userData);
        return new() { Status = true };
    }

    [Command("service.setFileDownLoadTime")]
    static void SetFileDownLoadTime(
        Player player,
        string network,
        string type,
        string ip,
        string fileName,
        int fileSize,
        int downloadTime
    )
    {
        player.Server.Log.LogInformation(
            "{Guid} fetched {Size} bytes in {Time} ms.",
            player.Guid,
            fileSize,
            downloadTime
        );
    }

    /// <summary>
    /// Logs which step of a flow the player has reached, such as "start" in "tutorial". For purchases, the step is the
    /// ID of the package. The detail may be the publisher's result, which contains private data, so it isn't logged.
    /// </summary>
    [Command("common.setActionFlow")]
    static void SetActionFlow(Player player, string flow, string detail, string step)
    {
        var loggedCharacters = $"{flow}/{step}".Where(static c => char.IsLetterOrDigit(c) || c is '/' or ' ');
        player.Server.Log.LogInformation(
            "{Guid} reached the step {Step}.",
            player.Guid,
            new string([.. loggedCharacters.Take(MaxLoggedLength)])
        );
    }

    /// <summary>The player's data for A/B tests, such as the answers to a survey.</summary>
    sealed class AbTestUserData : IAccountRecord
    {
        static string IAccountRecord.Kind => "notes";
        long IAccountRecord.Id => 0;

        public Dictionary<string, string> Values { get; set; } = [];
    }
}
