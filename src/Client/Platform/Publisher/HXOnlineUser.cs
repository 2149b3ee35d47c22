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
    public static HXOnlineUser? Read(JsonElement answer)
    {
        if (
            answer.ValueKind != JsonValueKind.Object
            || !answer.TryGetProperty("userinfo", out var user)
            || user.ValueKind != JsonValueKind.Object
        )
            return null;
        if (Text(user, "token") == "")
            return null;
        _ = long.TryParse(Text(user, "id"), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long id);
        // The game's fonts have no signs beyond the basic plane.
        var name = string.Concat(Text(user, "username").Where(static letter => !char.IsSurrogate(letter)));
        return new(
            id,
            Text(user, "channelid"),
            Text(user, "channeluserid"),
            name,
            Text(user, "token"),
            Text(user, "productcode")
        );
    }

    /// <summary>A member as text, empty when it is missing.</summary>
    internal static string Text(JsonElement answer, string member) =>
        answer.ValueKind == JsonValueKind.Object
        && answer.TryGetProperty(member, out var value)
        && value.ValueKind != JsonValueKind.Null
            ? value.ToString()
            : "";
}
