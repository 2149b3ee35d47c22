/*
 * Each method looks up its target with Find and changes the record in place, within the limits
 * from GrowthTables or the star's table row where it applies one. Several then report the progress
 * to userQuestMapper. Materials go last, and they go even if the target is not found. The attempts
 * at super boosts are kept apart from the records, by inventory ID, and only serve to calculate a
 * rate.
 */
using Velmora.Data;

namespace Velmora;

// Applies improvements that the server has accepted. Stars that were used as material are removed.
partial class VLUCharacterManager
{
    readonly Dictionary<int, int> characterSuperStatUpTryCount = [];
    /// <summary>
    /// One value for all stars, unlike the counts above: each update replaces it.
    /// </summary>
    int maxSuperStatUpTryCount = 1;

    public void LevelUpCharacter(int targetInvenId, int addExp, IReadOnlyList<int> materials)
    {
        AddExpToCharacter(targetInvenId, addExp);
        RemoveMaterials(materials);
    }

    /// <summary>Adds experience to a star. Returns null if the player doesn't own her.</summary>
    public AddExpToCharacterResult? AddExpToCharacter(int invenId, int addExp)
    {
        if (Find(invenId) is not { } owned)
            return null;
        var star = owned.Record;
        // The old values are kept because the next assignment overwrites the record, and the
        // result reports both states.
        int prevLevel = star.Level;
        int prevExp = star.Exp;
        (star.Level, star.Exp) = GrowthTables.AddStarExp(star.Grade, prevLevel, prevExp, addExp);
        // A gain over several levels leads to one check with the final level: from 3 to 6, only 6
        // is reported.
        if (star.Level > prevLevel)
            userQuestMapper.CheckQuest(
                QuestEvents.StarLevelReached(star.CharacterId, owned.Row.Element, star.Grade, star.Level)
            );
        return new(prevLevel, prevExp, star.Level, star.Exp, addExp);
    }

    public void AddSkillExpToCharacter(int invenId, int addSkillExp)
    {
        if (Find(invenId)?.Record is not { } star)
            return;
        int prevLevel = star.SkillLevel;
        (star.SkillLevel, star.SkillExp) = GrowthTables.AddSkillExp(prevLevel, star.SkillExp, addSkillExp);
        // Both conditions are needed: the check is for arriving at the maximum, and a star who is
        // already there must not report it again.
        if (star.SkillLevel > prevLevel && star.SkillLevel == GrowthTables.GetMaxSkillLevel())
            userQuestMapper.CheckQuest(QuestEvents.MaxSkillLevelReached);
    }

    public void AddTypeExpToCharacter(int invenId, int addTypeExp)
    {
        if (Find(invenId)?.Record is not { } star)
            return;
        int prevLevel = star.TypeLevel;
        (star.TypeLevel, star.TypeExp) = GrowthTables.AddTypeExp(prevLevel, star.TypeExp, addTypeExp);
        if (star.TypeLevel > prevLevel && star.TypeLevel == GrowthTables.GetMaxTypeLevel())
            userQuestMapper.CheckQuest(QuestEvents.MaxTypeLevelReached);
    }

    /// <summary>Raises the skill of a star by one level for each material.</summary>
    public void skillUpCharacter(int targetInvenId, IReadOnlyList<int> materials)
    {
        // At level 4 with 3 materials and a maximum of 5, she ends at 5, and all 3 materials are
        // still removed.
        if (Find(targetInvenId)?.Record is { } star)
            star.SkillLevel = Math.Min(star.SkillLevel + materials.Count, GrowthTables.GetMaxSkillLevel());
        RemoveMaterials(materials);
    }

    public void StatUpCharacter(int targetInvenId, IReadOnlyList<int> materials)
    {
        if (Find(targetInvenId) is { } target)
        {
            var star = target.Record;
            int newLevel = star.StatUpLevel + materials.Count;
            // The stored level stops at StatUpCount, while the quest check below gets the sum
            // before that limit.
            star.StatUpLevel = Math.Min(newLevel, target.Row.StatUpCount);
            userQuestMapper.CheckQuest(QuestEvents.StarBoosted(star.CharacterId, newLevel));
        }
        RemoveMaterials(materials);
    }

    public void SuperStatUpCharacter(int targetInvenId, int materialInvenId)
    {
        // A call raises the level by one at most, and SuperStatUpCount of her row is the limit.
        if (Find(targetInvenId) is { Record: var star, Row: var row })
            star.SuperStatUpLevel = Math.Min(star.SuperStatUpLevel + 1, row.SuperStatUpCount);
        RemoveCharacter(materialInvenId);
    }

    /// <summary>Raises a star to the next grade, where she starts at level 1.</summary>
    public void evolutionCharacter(int targetInvenId, IReadOnlyList<int> materials)
    {
        if (Find(targetInvenId)?.Record is { } star)
        {
            // No limit is checked here; IsEnableClassUp is the method that tells whether a higher
            // grade is open.
            star.Grade++;
            star.Level = 1;
            star.Exp = 0;
        }
        RemoveMaterials(materials);
    }

    public void awakeUpCharacter(int targetInvenId)
    {
        if (Find(targetInvenId)?.Record is not { } star)
            return;
        star.IsAwaken = true;
        // Only a star in the default costume changes clothes, so a costume that the player chose
        // stays on.
        if (star.CostumeId == CharacterDataFactory.DefaultCostumeId)
            SetCharacterCostume(targetInvenId, CharacterDataFactory.AwakenedCostumeId);
        userQuestMapper.CheckQuest(QuestEvents.StarAwakened(star.CharacterId));
    }

    /// <summary>
    /// Stores the number of failed attempts at a super boost. The last attempt always succeeds, so the maximum is one
    /// less.
    /// </summary>
    public void UpdateSuperStatUpTryCount(int invenId, int tryCount, int maxTryCount)
    {
        characterSuperStatUpTryCount[invenId] = tryCount;
        // With a maxTryCount of 5 this stores 4, so 2 failures give a rate of 0.5 and 4 failures
        // give 1.
        maxSuperStatUpTryCount = maxTryCount - 1;
    }

    public int GetSuperStatUpTryCount(int invenId) => characterSuperStatUpTryCount.GetValueOrDefault(invenId);

    /// <summary>
    /// A maxTryCount of 1 leaves a maximum of 0, for which the rate is 0 and not a division by
    /// zero.
    /// </summary>
    public float GetSuperStatUpTryCountRate(int invenId) =>
        maxSuperStatUpTryCount > 0 ? (float)GetSuperStatUpTryCount(invenId) / maxSuperStatUpTryCount : 0;

    void RemoveMaterials(IReadOnlyList<int> materials)
    {
        foreach (int invenId in materials)
            RemoveCharacter(invenId);
    }
}
