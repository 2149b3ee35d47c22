using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Somebody has a star to be proud of. The player herself has the number 0, and no link to her own profile.
/// </summary>
public abstract record ChatCharacterContextBase(string Nickname, int Guid, CharacterData Star) : ChatContextBase
{
    public sealed override string ChatString =>
        Format(
            $"CHAT_{Key}_CONTEXT".UiLocalize(),
            MakeTouchUserName(Nickname, Guid),
            MakeTouchCharacterData(Star, StarName)
        );
    public sealed override string PreviewString =>
        Format($"CHAT_{Key}_PREVIEW_CONTEXT".UiLocalize(), Orrik.Host.Markup.Escape(Nickname), StarName);

    /// <summary>What she has come to, as the texts' keys call it.</summary>
    private protected abstract string Key { get; }

    private protected virtual int DisplayedGrade => Star.UserCharacter.Grade;

    string StarName => MakeCharacterName(Star.CharacterBase?.Name ?? "", DisplayedGrade);

    public static string MakeCharacterName(string name, int grade) => grade == 0 ? name : $"★{grade} {name}";

    /// <summary>A name that leads to the star as she is now.</summary>
    public static string MakeTouchCharacterData(CharacterData star, string name)
    {
        var character = star.UserCharacter;
        return $"[url=character|{character.CharacterId}|{character.Grade}|{(character.IsAwaken ? 1 : 0)}|{character.CostumeId}|{character.Level}|{character.SkillLevel}|{character.StatUpLevel}|{character.TypeLevel}|{character.SuperStatUpLevel}][u]{name}[/u][/url]";
    }

    /// <summary>The same for one of whom only the kind is known. Nothing opens for her.</summary>
    public static string MakeTouchCharacterName(string name, int characterBaseId, int grade) =>
        $"[url=character|{characterBaseId}][u]{MakeCharacterName(name, grade)}[/u][/url]";
}

public sealed record GetCharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "GET_CHARACTER";
}

public sealed record GetCharacterAwakenContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "AWAKEN_CHARACTER";
}

/// <summary>She is named as she was before.</summary>
public sealed record GetGrade6CharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "NOTICE_CHAR_CLASSUP_6";
    private protected override int DisplayedGrade => Star.UserCharacter.Grade - 1;
}

public sealed record Upgrade9CharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "NOTICE_CHAR_UPGRADE_9";
}

public sealed record UpgradeSuperStatUp9CharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "NOTICE_CHAR_UPGRADE_S9";
}
