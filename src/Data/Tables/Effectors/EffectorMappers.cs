namespace Velmora.Data;

public interface IEffectorMapper
{
    IReadOnlyList<EffectorSet> GetEffectSet(int effectorId);
}

public interface IEffectorStringMapper
{
    string GetEffectorString(EffectorType type);
}
