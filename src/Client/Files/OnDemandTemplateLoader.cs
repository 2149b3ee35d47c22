using Orrik.Host;

namespace Velmora;

/// <summary>
/// Finds the templates that differ from theme to theme. They are classes that name the path "Templates/BUNDLE/NAME".
/// </summary>
public static class OnDemandTemplateLoader
{
    public static Template? LoadObjectFromAssetBundle(string bundleName, string assetName) =>
        Template.Find($"Templates/{bundleName}/{assetName}");
}
