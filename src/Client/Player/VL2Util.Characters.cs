namespace Velmora;

// Kinds of characters, and the characters that nicknames and chat messages may contain.
partial class VL2Util
{
    public static bool IsCharEng(char letter) => char.IsAsciiLetter(letter);

    public static bool IsCharNum(char letter) => char.IsAsciiDigit(letter);

    public static bool IsCharKor(char letter) => letter is >= '\uAC00' and <= '\uD7A3';

    public static bool IsCharKorJamo(char letter) =>
        letter is >= '\u1100' and <= '\u11FF' or >= '\u3131' and <= '\u318F';

    public static bool IsCharKana(char letter) =>
        letter is >= '\u3041' and <= '\u3096' or >= '\u30A0' and <= '\u30FC' or >= '\u31F0' and <= '\u31FF';

    public static bool IsCharCJKUnified(char letter) => letter is >= '\u4E00' and <= '\u9FD5';

    public static bool IsCharASC(char letter) => letter is >= ' ' and <= '~';

    public static bool IsCharL1(char letter) => letter is >= '\u0080' and <= '\u00AF' or >= '\u00E0' and <= '\u00EE';

    /// <summary>
    /// Whether a nickname may contain a character: ASCII letters, ASCII digits and whatever the tables permit.
    /// </summary>
    public static bool IsCharPermittedForNick(char letter) =>
        char.IsAsciiLetterOrDigit(letter) || tableDataManager?.ConfigManager.IsCharPermittedForNick(letter) == true;

    /// <summary>
    /// Whether a chat message may contain a character: printable ASCII, some Latin-1 characters and whatever the tables
    /// permit.
    /// </summary>
    public static bool IsCharPermittedForChat(char letter) =>
        IsCharASC(letter) || IsCharL1(letter) || tableDataManager?.ConfigManager.IsCharPermittedForChat(letter) == true;
}
