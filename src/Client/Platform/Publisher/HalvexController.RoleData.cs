/*
 * Sends the player's progress to the publisher as key and text pairs. SetGameInfo stores the
 * role's ID, name and level, which the role reports and Pay read later, so it has to run first;
 * until then these fields are empty. Role reports pass through ReportRole, which builds the JSON,
 * and then UpdateDataToHalvex, which logs and sends it.
 */
using System.Globalization;
using Orrik.Foundation;

namespace Velmora;

// Reports about the player's progress in the game, which the publisher calls a role.
partial class HalvexController
{
    const string CurrencyType = "CNY";
    const string ZoneId = "1";
    const string ZoneName = "none";

    (string Guid, string Name, string Level) gameInfo = ("", "", "");

    public void SetGameInfo(int guid, string name, int level) =>
        gameInfo = (guid.ToString(CultureInfo.InvariantCulture), name, level.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Does nothing until a login has set User, which remains set after a logout.
    /// </summary>
    public void UpdateRegData()
    {
        if (User != null)
            UpdateDataToHalvex(HalvexSDK.SetDataKEY.submitReg, User.ChannelUserId);
    }

    /// <summary>Reports that the player has created an account in the game.</summary>
    public void UpdateRoleData() => ReportRole(HalvexSDK.SetDataKEY.createrole);

    public void UpdateEnterServer()
    {
        publisher.SetRoleData(gameInfo.Guid, gameInfo.Name, gameInfo.Level, ZoneId, ZoneName);
        ReportRole(HalvexSDK.SetDataKEY.enterServer);
    }

    /// <summary>
    /// Reports only a changed level: with "11" stored, 12 is stored and sent, and a second call
    /// with 12 returns early.
    /// </summary>
    public void UpdateLevelUp(int level)
    {
        string text = level.ToString(CultureInfo.InvariantCulture);
        if (text == gameInfo.Level)
            return;
        // Must precede ReportRole, which reads the level from gameInfo.
        gameInfo.Level = text;
        ReportRole(HalvexSDK.SetDataKEY.levelup);
    }

    public void UpdateDataToHalvex(HalvexSDK.SetDataKEY key, string data)
    {
        Debug.Log($"#HalvexController - SetData [value:{key} data:{data}]");
        publisher.SetData(key.ToString(), data);
    }

    void ReportRole(HalvexSDK.SetDataKEY key) =>
        UpdateDataToHalvex(
            key,
            new HXJSONObject()
                .Put("roleId", gameInfo.Guid)
                .Put("roleName", gameInfo.Name)
                .Put("roleLevel", gameInfo.Level)
                .Put("zoneId", ZoneId)
                .Put("zoneName", ZoneName)
                .Put("balance", "0")
                .Put("vip", "1")
                .Put("partyName", "NoParty")
                .Put("roleCTime", "")
                .Put("roleLevelMTime", "-1")
                .ToString()
        );
}
