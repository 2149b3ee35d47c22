namespace Velmora;

/// <summary>Stands where features are asked for and there are none.</summary>
public sealed class FeatureGO
{
    public T GetFeature<T>() => throw new NotImplementedException();
}
