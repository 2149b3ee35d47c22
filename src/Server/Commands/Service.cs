using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>Commands for the addresses of the server, its maintenance, and data about the use of the game.</summary>
static class ServiceCommands
{
    const int MaxEntries = 100;
    const int MaxTextLength = 1000;
    const int MaxLoggedLength = 1000;

    [Command("service.getServiceInfo", AllowsAnonymous = true)]
    static object GetServiceInfo(Call call, string device, string version) =>
        new
        {
            service_type = 0,
            api_url = call.Server.GetUrl(RpcRoute.Path),
            file_server_url = call.Server.GetUrl(""),
            file_manage_ver = "VL2/Patch",
            event_url = PageRoutes.GetUrl(call.Server, "events"),
            chat_server_ip = call.Server.Address.Host,
            chat_server_port = call.Server.Sockets.Port,
            privacy_url = PageRoutes.GetUrl(call.Server, "privacy"),
            policy_url = PageRoutes.GetUrl(call.Server, "terms"),
            customer_service_url = PageRoutes.GetUrl(call.Server, "help"),
            store_guide_url = PageRoutes.GetUrl(call.Server, "store"),
            cooling_off_url = PageRoutes.GetUrl(call.Server, "giving-back"),
            version_up = call.Server.VersionUp,
            coupon_yn = true,
            mqtt_host = "",
            mqtt_port = 0,
            mqtt_enable = false,
            mqtt_username = "",
            mqtt_password = "",
        };

    [Command("service.getInspectionStatus", AllowsAnonymous = true)]
    static object GetInspectionStatus(Call call, string device, string version)
    {
        var maintenance = call.Server.Maintenance;
        return new
        {
            status = maintenance is { IsOver: false },
            start_date = FormatTime(maintenance?.Start),
            end_date = FormatTime(maintenance?.End),
            ui_string_id = maintenance == null ? "" : "MAINTENANCE_PLANNED",
            description2 = "",
            url_etc = "",
        };

        static string FormatTime(DateTimeOffset? time) =>
            time is { } moment ? GameServer.ToLocalTime(moment).FormatDateTime() : "";
    }

    /// <summary>
    /// Returns the options of the game that the server controls. The first one lets the game ask new players about
    /// their skill.
    /// </summary>
    [Command("service.getAbTestList")]
    static object GetAbTestList(Call call) =>
        new
        {
            ab_test_list = new[]
            {
                new { type = "SURVEY_COMPETENCE", value = "1" },
                new { type = "NO_USE_START_NOTICE", value = "1" },
                new { type = "STAR_COMBINATION_GOLD_COST", value = $"{StarGrowthCommands.CombinationCost}" },
            },
        };

    [Command("service.getAbTestUserDataList")]
    static object GetAbTestUserDataList(Player player) =>
        new
        {
            ab_test_list = (player.Find<AbTestUserData>(0) ?? new()).Values.Select(static entry => new
            {
                ab_key = entry.Key,
                ab_data = entry.Value,
            }),
        };

    [Command("service.setAbTestUserData")]
    static object SetAbTestUserData(Player player, string key, string value)
    {
        var userData = player.Find<AbTestUserData>(0) ?? new();
        userData.Values[key] = value;
        if (userData.Values.Count > MaxEntries || key.Length > MaxTextLength || value.Length > MaxTextLength)
            throw CommandException.InvalidRequest("There are too many test values, or one of them is too long.");
        player.Put(userData);
        return new { status = true };
    }

    [Command("service.setFileDownLoadTime")]
    static object SetFileDownLoadTime(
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
        return new { };
    }

    /// <summary>
    /// Logs which step of a flow the player has reached, such as "start" in "tutorial". For purchases, the step is the
    /// ID of the package. The detail may be the publisher's result, which contains private data, so it isn't logged.
    /// </summary>
    [Command("common.setActionFlow")]
    static object SetActionFlow(Player player, string flow, string detail, string step)
    {
        var loggedCharacters = $"{flow}/{step}".Where(static c => char.IsLetterOrDigit(c) || c is '/' or ' ');
        player.Server.Log.LogInformation(
            "{Guid} reached the step {Step}.",
            player.Guid,
            new string([.. loggedCharacters.Take(MaxLoggedLength)])
        );
        return new { };
    }

    /// <summary>The player's data for A/B tests, such as the answers to a survey.</summary>
    sealed class AbTestUserData : IAccountRecord
    {
        static string IAccountRecord.Kind => "notes";
        long IAccountRecord.Id => 0;

        public Dictionary<string, string> Values { get; set; } = [];
    }
}
