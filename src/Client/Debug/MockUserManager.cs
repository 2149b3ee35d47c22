/*
 * Builds the fixed data that a play needs when no player is logged in. The list of stars is
 * created once per instance, while each call of GetStageData makes a new user stage, stage and
 * song. The table records are filled through Mocker.MockField, which finds a property by name and
 * silently skips one that is absent or can't be written.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Provides four stars and a stage for plays without a logged-in player.</summary>
public sealed class MockUserManager : Singleton<MockUserManager>
{
    readonly List<IVLCharacter?> equippedCharacters =
    [
        new StandaloneCharacter(2, "00002_noa_a", ElementType.EL_DANCE),
        new StandaloneCharacter(135, "00135_rue_a", ElementType.EL_SESSION),
        new StandaloneCharacter(220, "00220_ivy_a", ElementType.EL_VOCAL),
        new StandaloneCharacter(70, "00070_fern_a", ElementType.EL_SUPPORT),
    ];

    public int HP => 100;

    /// <summary>
    /// Hands out the list itself, not a copy, so a caller's change shows up in later calls.
    /// </summary>
    public List<IVLCharacter?> GetEquippedCharacters() => equippedCharacters;

    /// <summary>Returns a stage that is not in any table.</summary>
    public StageData GetStageData() => new(GetUserStage(), GetStageBase());

    public static UserStage GetUserStage() => new();

    static StageBase GetStageBase()
    {
        var song = new SongBase();
        Mocker.MockField(song, nameof(SongBase.SpriteName), "oblivion");

        var stage = new StageBase();
        // The nameof expressions make a renamed property a compile error, where a plain string
        // would just leave the value unset.
        Mocker.MockField(stage, nameof(StageBase.StageId), 1);
        Mocker.MockField(stage, nameof(StageBase.PlanetId), 1);
        Mocker.MockField(stage, nameof(StageBase.Sequence), 1);
        Mocker.MockField(stage, nameof(StageBase.Difficulty), StageDifficulty.SD_NORMAL);
        Mocker.MockField(stage, nameof(StageBase.Song), song);
        return stage;
    }

    /// <summary>A star with the same values for all types of notes and without a skill.</summary>
    sealed class StandaloneCharacter(int characterIdx, string spriteName, ElementType elementType) : IVLCharacter
    {
        /// <summary>
        /// All four stars return 0 here, so it can't tell them apart; CharacterIdx can.
        /// </summary>
        public int CharacterInvenIdx => 0;
        public int CharacterIdx => characterIdx;
        public int DefaultGrade => 3;
        public ElementType Element => elementType;
        public PropertyType Property => PropertyType.Balance;
        public SkillData? Skill => null;
        public int SkillLevel => 1;

        public int GetPerformanceValue(StatType statType) => 100;

        public float GetElementMatchBonusRate() => 0;

        public float AddLeaderSkillGauge() => 0;

        public CharacterFullImgBase FullImgBase { get; } = new(spriteName, new CostumeBase());
        public CharacterDotImageBase DotImgBase { get; } = new("", spriteName);
    }
}
