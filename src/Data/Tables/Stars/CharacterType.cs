using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
partial class NewCharacterBase
{
    /// <summary>
    /// The purpose of a star. Basic stars perform songs; most of the others are materials for improving them.
    /// </summary>
    [TypeConverter(typeof(CharacterTypeConverter)), TableTexts(unknownValue: -1, NullValue = CharacterType.MaxCharacterType, IsReadOnly = true)]
    public enum CharacterType
    {
        [Text("BASIC")] Basic,
        [Text("LEVEL_UP")] LevelUp,
        [Text("AWAKE")] Awake,
        [Text("SKILL_UP")] SkillUp,
        [Text("STAT_UP")] StatUp,
        [Text("STAT_UP2")] StatUp2,
        [Text("SUPER_STAT_UP")] SuperStatUp,
        [Text("CLASS_UP")] ClassUp,
        MaxCharacterType,
    }

    public sealed class CharacterTypeConverter : TableTextConverter<CharacterType>;
}
// csharpier-ignore-end
