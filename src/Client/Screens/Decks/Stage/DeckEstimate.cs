using Velmora.Data;

namespace Velmora;

/// <summary>Estimates what a deck can achieve on a stage.</summary>
public static class DeckEstimate
{
    const float SkillWeight = 0.65f;
    const float PerformancePerSkillLevel = 0.007f;

    /// <summary>Estimates the score. Returns 0 for a stage without a chart.</summary>
    public static float GetScore(IEnumerable<DeckListItem?> deck, ICommonStageBase stage)
    {
        if (stage.CurrentPattern?.NoteCountBase is not { } counts)
            return 0;
        var (performanceStep, comboMultiplier) = GetPerformanceBonuses(stage.Difficulty);
        float noteTotal = 0;
        float skillTotal = 0;
        float multiplierBonus = 0;
        float baseMultiplier = 1;
        foreach (var item in deck)
        {
            if (item?.CharacterData is not { } star)
                continue;
            int level = star.GetSkillLevel();
            int noteCount = GetNoteCount(item.GetProperty());
            noteTotal += item.GetNote() * noteCount;
            multiplierBonus += level * PerformancePerSkillLevel;
            if (star.SkillData is not { } skill)
                continue;
            switch (skill.InvokeObjectType)
            {
                case SkillInvokeObjectType.Score:
                    skillTotal += skill.GetInvokeEffectValue(level) * GetTriggerCount(skill, level);
                    break;
                case SkillInvokeObjectType.PerformanceTap when counts.TapNoteCount > 0:
                case SkillInvokeObjectType.PerformanceSlide when counts.SlideNoteCount > 0:
                case SkillInvokeObjectType.PerformanceLong when counts.LongNoteCount > 0:
                case SkillInvokeObjectType.PerformanceFlick when counts.FlickNoteCount > 0:
                case SkillInvokeObjectType.PerformanceAll:
                    multiplierBonus += performanceStep;
                    break;
                case SkillInvokeObjectType.Combo:
                    baseMultiplier = comboMultiplier;
                    break;
            }
        }
        return skillTotal * SkillWeight + noteTotal * (multiplierBonus + baseMultiplier);

        int GetNoteCount(PropertyType property) =>
            property switch
            {
                PropertyType.Tap => counts.TapNoteCount,
                PropertyType.Long => counts.LongNoteCount,
                PropertyType.Slide => counts.SlideNoteCount,
                PropertyType.Flick => counts.FlickNoteCount,
                _ => 0,
            };

        // Returns how often the skill is triggered during the song.
        int GetTriggerCount(SkillData skill, int level)
        {
            if (skill.InvokeConditionType == SkillInvokeConditionType.None)
                return 1;
            int intervalSeconds = skill.GetInvokeConditionValue(level);
            return intervalSeconds > 0 ? (stage.Song?.PlayTime ?? 0) / intervalSeconds : 0;
        }
    }

    /// <summary>Returns the grade that an estimated score achieves on a chart.</summary>
    public static ClassType GetGrade(float score, SongPatternBase pattern) => pattern.GetClassType((int)score);

    /// <summary>
    /// Returns the HP that the skills of a deck add at the start of a play. Skills that the stage disables add nothing.
    /// The skill of the leader has its leader effect for this mode.
    /// </summary>
    public static int GetTotalHpBonus(StarDeckData deck, StageModeType mode, HandicapType handicap) =>
        deck.Select((item, index) => GetHpBonus(item?.CharacterData, index == deck.LeaderIndex, mode, handicap)).Sum();

    static int GetHpBonus(CharacterData? star, bool isLeader, StageModeType mode, HandicapType handicap)
    {
        if (
            star?.SkillData
            is not {
                InvokeObjectType: SkillInvokeObjectType.Hp,
                InvokeEffectType: SkillInvokeEffectType.Increase
            } skill
        )
            return 0;
        if (handicap == (isLeader ? HandicapType.LEADERSKILL : HandicapType.SKILL))
            return 0;
        int level = star.GetSkillLevel();
        return isLeader ? skill.GetLeaderEffect(mode, level).Value : skill.GetInvokeEffectValue(level);
    }

    /// <summary>
    /// Returns two parts of the multiplier for note values: the bonus for each performance skill, and the base value,
    /// which applies instead of 1 if a star has a combo skill.
    /// </summary>
    static (float PerformanceStep, float ComboMultiplier) GetPerformanceBonuses(StageDifficulty difficulty) =>
        difficulty switch
        {
            StageDifficulty.SD_EASY => (0.01f, 1.1f),
            StageDifficulty.SD_NORMAL => (0.015f, 1.12f),
            StageDifficulty.SD_HARD => (0.02f, 1.15f),
            StageDifficulty.SD_EXPERT => (0.025f, 1.2f),
            StageDifficulty.SD_SC => (0.1f, 2),
            _ => (0, 1),
        };
}
