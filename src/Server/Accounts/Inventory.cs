using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start
/// <summary>A star that the player owns. Training dates are 14 digits, or "0" for none.</summary>
[SnakeCase]
public sealed class Star : IAccountRecord
{
    public const string NoDate = "0";

    /// <summary>The costume of a star for which the player hasn't chosen another one.</summary>
    public const int DefaultCostumeId = 1;

    static string IAccountRecord.Kind => "star";
    long IAccountRecord.Id => CharacterInvenId;

    public int CharacterInvenId { get; set; }
    public int CharacterId { get; set; }
    public int Grade { get; set; }
    public int Level { get; set; } = 1;
    public int Exp { get; set; }
    public int SkillLevel { get; set; } = 1;
    public int SkillExp { get; set; }
    public int TypeLevel { get; set; } = 1;
    public int TypeExp { get; set; }
    public int StatUpLevel { get; set; }
    public int SuperStatUpLevel { get; set; }
    [YesNo] public bool IsAwakening { get; set; }
    [YesNo] public bool IsLocking { get; set; }
    public string StaffTrainingStartDate { get; set; } = NoDate;
    public string StaffTrainingEndDate { get; set; } = NoDate;

    /// <summary>Whether the star is taking lessons. Ends when the player collects the result.</summary>
    [JsonIgnore] public bool IsInClass => StaffTrainingEndDate is not ("" or NoDate);

    public int CostumeId { get; set; } = DefaultCostumeId;
}

/// <summary>
/// A teacher for the player's stars. <see cref="CharacterInvenId"/> is the star that the teacher currently trains, or
/// 0.
/// </summary>
[SnakeCase]
public sealed class Teacher : IAccountRecord
{
    static string IAccountRecord.Kind => "teacher";
    long IAccountRecord.Id => StaffInvenId;

    public int StaffInvenId { get; set; }
    public int StaffId { get; set; }
    public int UseCount { get; set; }
    public int RenewCount { get; set; }
    public int CharacterInvenId { get; set; }
}

/// <summary>Pieces of a star, which the player can collect and exchange for the star.</summary>
[SnakeCase]
public sealed class StarPieces : IAccountRecord
{
    static string IAccountRecord.Kind => "piece";
    long IAccountRecord.Id => CharacterId;

    public int CharacterId { get; set; }
    public int Count { get; set; }
}

/// <summary>How many of an item the player has.</summary>
[SnakeCase]
public sealed class Item : IAccountRecord
{
    static string IAccountRecord.Kind => "item";
    long IAccountRecord.Id => ItemId;

    public int ItemId { get; set; }
    public int Count { get; set; }
}

/// <summary>A costume that the player owns.</summary>
public sealed class Costume : IAccountRecord
{
    static string IAccountRecord.Kind => "costume";
    long IAccountRecord.Id => CostumeId;

    public int CostumeId { get; set; }
}

/// <summary>A song that the player owns.</summary>
[SnakeCase]
public sealed class OwnedSong : IAccountRecord
{
    static string IAccountRecord.Kind => "song";
    long IAccountRecord.Id => SongId;

    public int SongId { get; set; }
}

/// <summary>A reward in the form that the game expects.</summary>
[SnakeCase]
public sealed class Reward
{
    public RewardType Type { get; set; }
    public int Id { get; set; }
    public int Value { get; set; }
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public NewStars? CharacterValue { get; set; }
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public NewTeacher? StaffValue { get; set; }

    /// <summary>The inventory IDs of the stars that the player has got.</summary>
    [SnakeCase]
    public sealed class NewStars
    {
        public int[] InvenId { get; set; } = [];
    }

    /// <summary>The inventory ID of the teacher that the player has got.</summary>
    [SnakeCase]
    public sealed class NewTeacher
    {
        public int InvenId { get; set; }
    }
}
// csharpier-ignore-end

/// <summary>A quest of the story that the player has completed.</summary>
[SnakeCase]
public sealed class ClearedQuest : IAccountRecord
{
    static string IAccountRecord.Kind => "cleared quest";
    long IAccountRecord.Id => MainQuestId;

    public int MainQuestId { get; set; }
}
