namespace Velmora.Data;

/// <summary>The changes to how notes move and look.</summary>
public sealed partial class VLMEffectorManager() : TableManager("Effector"),
    IEffectorMapper, IEffectorStringMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyList<EffectorSet> GetEffectSet(int effectorId) => [];

    public string GetEffectorString(EffectorType type) => "";
}
