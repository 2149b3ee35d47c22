using System.Globalization;
using System.Text;

namespace Velmora;

/// <summary>The target of a link in the chat.</summary>
public abstract record ChatLink
{
    const int StarValueCount = 9;

    /// <summary>Parses a link. Returns null if it is invalid.</summary>
    public static ChatLink? Parse(string? link) =>
        link?.Split('|') switch
        {
            ["url", var address] => new PageLink(address),
            ["webview", var type] => new WebViewLink(type),
            ["user", var guid, ..] user
                when ParseNumber(guid) is { } number and > 0
                    && DecodeMessage(user.Length > 2 ? user[2] : "") is { } message => new UserLink(number, message),
            ["character", .. { Length: StarValueCount } values]
                when values.Select(ParseNumber).OfType<int>().ToArray() is { Length: StarValueCount } star =>
                new StarLink(
                    star[0],
                    star[1],
                    star[2] != 0,
                    star[3],
                    star[4],
                    star[5],
                    star[6],
                    TypeLevel: star[7],
                    SuperStatUpLevel: star[8]
                ),
            _ => null,
        };

    static int? ParseNumber(string text) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : null;

    static string? DecodeMessage(string text)
    {
        var bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text, bytes, out int length)
            ? Encoding.UTF8.GetString(bytes, 0, length)
            : null;
    }
}

/// <summary>Leads to the profile of a player.</summary>
/// <param name="Message">The message that contains the link, or an empty string.</param>
public sealed record UserLink(int Guid, string Message) : ChatLink;

/// <summary>Leads to the details of a star, as she was when the link was created.</summary>
public sealed record StarLink(
    int Id,
    int Grade,
    bool Awaken,
    int CostumeId,
    int Level,
    int SkillLevel,
    int StatUpLevel,
    int TypeLevel,
    int SuperStatUpLevel
) : ChatLink;

/// <summary>Leads to a page outside the game.</summary>
public sealed record PageLink(string Address) : ChatLink;

/// <summary>Leads to a page inside the game. No such page exists yet.</summary>
public sealed record WebViewLink(string Type) : ChatLink;
