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
            ["user", var guid] => ReadUser(guid, encodedMessage: ""),
            ["user", var guid, var encodedMessage, ..] => ReadUser(guid, encodedMessage),
            ["character", .. { Length: StarValueCount } values] => ReadStar(values),
            _ => null,
        };

    static UserLink? ReadUser(string guid, string encodedMessage)
    {
        int? number = ParseNumber(guid);
        string? message = DecodeMessage(encodedMessage);
        return number > 0 && message != null ? new(number.Value, message) : null;
    }

    static StarLink? ReadStar(string[] values)
    {
        int[] numbers = [.. values.Select(ParseNumber).OfType<int>()];
        if (numbers.Length != StarValueCount)
            return null;
        return new(
            Id: numbers[0],
            Grade: numbers[1],
            Awaken: numbers[2] != 0,
            CostumeId: numbers[3],
            Level: numbers[4],
            SkillLevel: numbers[5],
            StatUpLevel: numbers[6],
            TypeLevel: numbers[7],
            SuperStatUpLevel: numbers[8]
        );
    }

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
