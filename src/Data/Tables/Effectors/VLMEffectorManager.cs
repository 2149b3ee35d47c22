/*
 * Loads the effects and their descriptions and joins them on request. GetEffectSet turns the five
 * column pairs of a row into a list and takes each description from GetEffectorString.
 */
namespace Velmora.Data;

/// <summary>The tables of the effects that change how notes move and look.</summary>
public sealed class VLMEffectorManager() : TableManager("Effector"), IEffectorMapper, IEffectorStringMapper
{
    readonly GameTable<EffectorType, EffectorStringBase> texts = new("Effector/effector_", static row => row.Type);
    /// <summary>
    /// Has no key, so GetEffectSet goes through all rows and can combine several with the same ID.
    /// </summary>
    readonly GameTable<EffectorBase> effectors = new("Effector/effector");

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [texts, effectors];
    }

    /// <summary>
    /// Gives five entries per matching row, in column order and without skipping unused pairs: two
    /// rows give ten. An unknown ID gives an empty list.
    /// </summary>
    public IReadOnlyList<EffectorSet> GetEffectSet(int effectorId) =>
        [
            .. from row in effectors.Rows
            where row.EffectorId == effectorId
            from effect in new (EffectorType Type, int SkillId)[]
            {
                (row.type1, row.SkillId1),
                (row.type2, row.SkillId2),
                (row.type3, row.SkillId3),
                (row.type4, row.SkillId4),
                (row.type5, row.SkillId5),
            }
            select new EffectorSet
            {
                type = effect.Type,
                SkillId = effect.SkillId,
                Desription = GetEffectorString(effect.Type),
            },
        ];

    public string GetEffectorString(EffectorType type) => texts.Find(type)?.Description ?? "";
}
