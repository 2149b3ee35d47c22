using System.Globalization;
using System.Text.Json;

namespace Velmora;

/// <summary>The player as the publisher knows her.</summary>
public sealed record HXOnlineUser(
    long Id,
    string ChannelId,
    string ChannelUserId,
    string UserName,
    string Token,
    string ProductCode
)
{
    /// <summary>What the game's server checks at a login. It opens the account, so it is never logged.</summary>
    public string VL2Token =>
        $"{new BuildVersion().Device.ToUpperInvariant()}|||{ChannelUserId}|||{UserName}|||{Token}|||{ChannelId}";

    /// <summary>The number that her profile shows.</summary>
    public string GetCommonUserId() => ChannelUserId;

    /// <summary>Nobody when the answer to a login names no user, or brings no proof of her.</summary>
    public static HXOnlineUser? Read(JsonElement loginResult)
    {
        if (
            loginResult.ValueKind != JsonValueKind.Object
            || !loginResult.TryGetProperty("userinfo", out var user)
            || user.ValueKind != JsonValueKind.Object
        )
            return null;
        if (GetText(user, "token") == "")
            return null;
        _ = long.TryParse(
            GetText(user, "id"),
            NumberStyles.AllowLeadingSign,
            CultureInfo.InvariantCulture,
            out long id
        );
        // The game's fonts have no signs beyond the basic plane.
        var name = string.Concat(GetText(user, "username").Where(static letter => !char.IsSurrogate(letter)));
        return new(
            id,
            GetText(user, "channelid"),
            GetText(user, "channeluserid"),
            name,
            GetText(user, "token"),
            GetText(user, "productcode")
        );
    }

    /// <summary>A member as text, empty when it is missing.</summary>
    internal static string GetText(JsonElement json, string member) =>
        json.ValueKind == JsonValueKind.Object
        && json.TryGetProperty(member, out var value)
        && value.ValueKind != JsonValueKind.Null
            ? value.ToString()
            : "";
}
