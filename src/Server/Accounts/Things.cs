using System.Text.Json.Serialization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start

/// <summary>A star that the player owns. Training dates are 14 digits, or "0" for none.</summary>
[SnakeCase]
public sealed class Star : IThing
{
    public const string NoDate = "0";

    /// <summary>What every star wears until she gets something else.</summary>
    public const int OwnLook = 1;

    static string IThing.Kind => "star";
    long IThing.Id => CharacterInvenId;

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

    /// <summary>Until her result was taken.</summary>
    [JsonIgnore] public bool IsInClass => StaffTrainingEndDate is not ("" or NoDate);

    public int CostumeId { get; set; } = OwnLook;
}

/// <summary>Somebody who teaches the player's stars. Whom she teaches right now is 0 for nobody.</summary>
[SnakeCase]
public sealed class Teacher : IThing
{
    static string IThing.Kind => "teacher";
    long IThing.Id => StaffInvenId;

    public int StaffInvenId { get; set; }
    public int StaffId { get; set; }
    public int UseCount { get; set; }
    public int RenewCount { get; set; }
    public int CharacterInvenId { get; set; }
}

/// <summary>Pieces of a star.</summary>
[SnakeCase]
public sealed class Piece : IThing
{
    static string IThing.Kind => "piece";
    long IThing.Id => CharacterId;

    public int CharacterId { get; set; }
    public int Count { get; set; }
}

/// <summary>How many of an item the player has.</summary>
[SnakeCase]
public sealed class Item : IThing
{
    static string IThing.Kind => "item";
    long IThing.Id => ItemId;

    public int ItemId { get; set; }
    public int Count { get; set; }
}

/// <summary>A costume that the player owns.</summary>
public sealed class Costume : IThing
{
    static string IThing.Kind => "costume";
    long IThing.Id => CostumeId;

    public int CostumeId { get; set; }
}

/// <summary>A song that the player owns.</summary>
[SnakeCase]
public sealed class OwnedSong : IThing
{
    static string IThing.Kind => "song";
    long IThing.Id => SongId;

    public int SongId { get; set; }
}

/// <summary>Something that is given to the player, as the game reads it.</summary>
[SnakeCase]
public sealed class Reward
{
    public RewardType Type { get; set; }
    public int Id { get; set; }
    public int Value { get; set; }
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public NewStars? CharacterValue { get; set; }
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public NewTeacher? StaffValue { get; set; }

    /// <summary>The numbers of the stars that it brought.</summary>
    [SnakeCase]
    public sealed class NewStars
    {
        public int[] InvenId { get; set; } = [];
    }

    /// <summary>The number of the teacher that it brought.</summary>
    [SnakeCase]
    public sealed class NewTeacher
    {
        public int InvenId { get; set; }
    }
}
// csharpier-ignore-end

/// <summary>A quest of the story that the player has done.</summary>
[SnakeCase]
public sealed class ClearedQuest : IThing
{
    static string IThing.Kind => "cleared quest";
    long IThing.Id => MainQuestId;

    public int MainQuestId { get; set; }
}
