namespace Velmora;

/// <summary>Selects the packages that the popup offers.</summary>
public sealed class MultiPackagePopupParam : PopupParam
{
    public required IReadOnlyList<int> PackageIdList { get; init; }
}
