namespace Velmora.Data;

// Values that depend on other tables of the stars.
partial class NewCharacterBase
{
    static readonly VLMCharacterManager none = new();

    /// <summary>The tables to which this star belongs. Set when they are loaded.</summary>
    internal VLMCharacterManager Tables { get; set; } = none;

    public string Name => Tables.GetCharacterName(Id);

    public bool IsMaxLevel(int grade, int currentLevel) => currentLevel == Tables.GetMaxLevel(grade);

    public bool IsMaxSkillLevel(int currentLevel) => currentLevel == Tables.GetMaxSkillLevel();

    public bool IsMaxTypeLevel(int currentLevel) => currentLevel == Tables.GetMaxTypeLevel();

    /// <summary>Returns the score value of the star's notes, without boosts and costume.</summary>
    public int GetNote(int grade, int level, bool awaken)
    {
        int note = NoteValue;
        if (Tables.FindFormula(DefaultGrade, 1) is { } first && Tables.FindFormula(grade, level) is { } current)
            note += (int)(NoteLevelUpValue * (current.FormulaLevel - first.FormulaLevel));
        return awaken ? AddAwakeStatPercent(note) : note;
    }

    /// <summary>Adds the bonus of an awakened star to a value.</summary>
    public int AddAwakeStatPercent(int iStat) => iStat + (int)MathF.Round(AwakeBonusStat * 0.01f * iStat);

    /// <summary>Returns the progress within a level, from 0 to 1.</summary>
    public float GetExpRate(int grade, int level, int exp)
    {
        if (IsMaxLevel(grade, level))
            return 1;
        int requiredExp = Tables.GetMaxExp(level);
        return requiredExp == 0 ? 0 : (float)exp / requiredExp;
    }

    public int GetRemainExpToNextLevel(int grade, int level, int exp) =>
        IsMaxLevel(grade, level) ? 0 : Tables.GetMaxExp(level) - exp;
}
