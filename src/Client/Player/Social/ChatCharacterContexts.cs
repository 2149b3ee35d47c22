using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A chat line that announces the achievement of a player with one of their stars.</summary>
/// <param name="Guid">ID of the player. 0 stands for this player, whose name is not a link.</param>
public abstract record ChatCharacterContextBase(string Nickname, int Guid, CharacterData Star) : ChatContextBase
{
    public sealed override string ChatString =>
        Format(
            $"CHAT_{Key}_CONTEXT".UiLocalize(),
            MakeTouchUserName(Nickname, Guid),
            MakeTouchCharacterData(Star, StarName)
        );
    public sealed override string PreviewString =>
        Format($"CHAT_{Key}_PREVIEW_CONTEXT".UiLocalize(), Markup.Escape(Nickname), StarName);

    /// <summary>Name of the achievement, which is part of the keys of its texts.</summary>
    private protected abstract string Key { get; }

    /// <summary>The grade that is displayed with the name of the star.</summary>
    private protected virtual int DisplayedGrade => Star.UserCharacter.Grade;

    string StarName => MakeCharacterName(Star.CharacterBase?.Name ?? "", DisplayedGrade);

    /// <summary>Returns the name of a star with her grade. A grade of 0 is omitted.</summary>
    public static string MakeCharacterName(string name, int grade) => grade == 0 ? name : $"★{grade} {name}";

    /// <summary>Returns a link that shows the star as she is now.</summary>
    public static string MakeTouchCharacterData(CharacterData star, string name)
    {
        var character = star.UserCharacter;
        string values = string.Join(
            '|',
            character.CharacterId,
            character.Grade,
            character.IsAwaken ? 1 : 0,
            character.CostumeId,
            character.Level,
            character.SkillLevel,
            character.StatUpLevel,
            character.TypeLevel,
            character.SuperStatUpLevel
        );
        return $"[url=character|{values}][u]{name}[/u][/url]";
    }

    /// <summary>
    /// Returns the underlined name of a star of whom only the ID is known. Nothing opens when the player touches it.
    /// </summary>
    public static string MakeTouchCharacterName(string name, int characterBaseId, int grade) =>
        $"[url=character|{characterBaseId}][u]{MakeCharacterName(name, grade)}[/u][/url]";
}

/// <summary>Announces that a player has obtained a star.</summary>
public sealed record GetCharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "GET_CHARACTER";
}

/// <summary>Announces that a player has awakened a star.</summary>
public sealed record GetCharacterAwakenContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "AWAKEN_CHARACTER";
}

/// <summary>
/// Announces that a player has raised a star to grade 6. Her name is displayed with the previous grade.
/// </summary>
public sealed record GetGrade6CharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "NOTICE_CHAR_CLASSUP_6";
    private protected override int DisplayedGrade => Star.UserCharacter.Grade - 1;
}

/// <summary>Announces that a player has given a star all boosts.</summary>
public sealed record Upgrade9CharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "NOTICE_CHAR_UPGRADE_9";
}

/// <summary>Announces that a player has given a star all super boosts.</summary>
public sealed record UpgradeSuperStatUp9CharacterContext(string Nickname, int Guid, CharacterData Star)
    : ChatCharacterContextBase(Nickname, Guid, Star)
{
    private protected override string Key => "NOTICE_CHAR_UPGRADE_S9";
}
