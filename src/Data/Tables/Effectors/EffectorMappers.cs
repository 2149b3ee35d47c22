namespace Velmora.Data;

/// <summary>Finds the effects that change how notes move and look.</summary>
public interface IEffectorMapper
{
    IReadOnlyList<EffectorSet> GetEffectSet(int effectorId);
}

/// <summary>Finds the descriptions of the effects that change how notes move and look.</summary>
public interface IEffectorStringMapper
{
    string GetEffectorString(EffectorType type);
}
