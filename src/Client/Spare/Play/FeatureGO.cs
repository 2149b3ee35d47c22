namespace Velmora;

/// <summary>Placeholder for an object with features. It has none, so every request fails.</summary>
public sealed class FeatureGO
{
    public T GetFeature<T>() => throw new NotImplementedException();
}
