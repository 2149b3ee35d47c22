using Orrik.Host;

namespace Velmora;

/// <summary>
/// Finds templates that depend on the theme. Component classes declare them with paths of the form
/// "Templates/BUNDLE/NAME".
/// </summary>
public static class OnDemandTemplateLoader
{
    public static Template? LoadObjectFromAssetBundle(string bundleName, string assetName) =>
        Template.Find($"Templates/{bundleName}/{assetName}");
}
