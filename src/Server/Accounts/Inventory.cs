using System.Text.Json.Serialization;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>A star that the player owns.</summary>
public sealed class Star : UserCharacter, IAccountRecord
{
    /// <summary>The costume of a star for which the player hasn't chosen another one.</summary>
    public const int DefaultCostumeId = 1;

    public Star() => (Level, SkillLevel, TypeLevel, CostumeId) = (1, 1, 1, DefaultCostumeId);

    static string IAccountRecord.Kind => "star";
    long IAccountRecord.Id => CharacterInvenId;

    /// <summary>Whether the star is taking lessons. Ends when the player collects the result.</summary>
    [JsonIgnore]
    public bool IsInClass => StaffTrainingEndDate is not ("" or NoDate);
}

/// <summary>
/// A teacher for the player's stars. <see cref="UserStaff.CharacterInvenId"/> is the star that the teacher currently
/// trains, or 0.
/// </summary>
public sealed class Teacher : UserStaff, IAccountRecord
{
    static string IAccountRecord.Kind => "teacher";
    long IAccountRecord.Id => StaffInvenId;
}

/// <summary>Pieces of a star, which the player can collect and exchange for the star.</summary>
public sealed class StarPieces : UserCharacterPiece, IAccountRecord
{
    static string IAccountRecord.Kind => "piece";
    long IAccountRecord.Id => CharacterId;
}

/// <summary>How many of an item the player has.</summary>
public sealed class Item : UserItem, IAccountRecord
{
    static string IAccountRecord.Kind => "item";
    long IAccountRecord.Id => Id;
}

/// <summary>A costume that the player owns.</summary>
public sealed class Costume : IAccountRecord
{
    static string IAccountRecord.Kind => "costume";
    long IAccountRecord.Id => CostumeId;

    public int CostumeId { get; set; }
}

/// <summary>A song that the player owns.</summary>
public sealed class OwnedSong : GetQuickSongListResponse.SongId, IAccountRecord
{
    static string IAccountRecord.Kind => "song";
    long IAccountRecord.Id => Id;
}

/// <summary>A quest of the story that the player has completed.</summary>
public sealed class ClearedQuest : MainQuestRecord, IAccountRecord
{
    static string IAccountRecord.Kind => "cleared quest";
    long IAccountRecord.Id => MainQuestId;
}
