using System.Globalization;
using System.Text.Json;

namespace Velmora;

/// <summary>The player's account at the publisher.</summary>
public sealed record HXOnlineUser(
    long Id,
    string ChannelId,
    string ChannelUserId,
    string UserName,
    string Token,
    string ProductCode
)
{
    /// <summary>
    /// The text with which the player logs in at the game server. It gives access to the account, so never log it.
    /// </summary>
    public string VL2Token =>
        string.Join(
            HalvexSDK.Separator,
            new BuildVersion().Device.ToUpperInvariant(),
            ChannelUserId,
            UserName,
            Token,
            ChannelId
        );

    /// <summary>Returns the ID that the player's profile shows.</summary>
    public string GetCommonUserId() => ChannelUserId;

    /// <summary>
    /// Reads the user from the result of a login. Returns null if the result contains no user or no token.
    /// </summary>
    public static HXOnlineUser? Read(JsonElement loginResult)
    {
        if (loginResult.ValueKind != JsonValueKind.Object || !loginResult.TryGetProperty("userinfo", out var user))
            return null;
        if (GetText(user, "token") == "")
            return null;
        _ = long.TryParse(
            GetText(user, "id"),
            NumberStyles.AllowLeadingSign,
            CultureInfo.InvariantCulture,
            out long id
        );
        // The game's fonts contain only characters of the Basic Multilingual Plane, so no emoji, for example.
        string name = string.Concat(GetText(user, "username").Where(static letter => !char.IsSurrogate(letter)));
        return new(
            id,
            GetText(user, "channelid"),
            GetText(user, "channeluserid"),
            name,
            GetText(user, "token"),
            GetText(user, "productcode")
        );
    }

    /// <summary>Returns a member of a JSON object as text, or an empty text if it is missing or null.</summary>
    internal static string GetText(JsonElement json, string member)
    {
        if (json.ValueKind != JsonValueKind.Object || !json.TryGetProperty(member, out var value))
            return "";
        return value.ToString(); // An empty text for null.
    }
}
