using Orrik.Host;

namespace Velmora;

/// <summary>Tells which theme the player has chosen for the lobby.</summary>
public interface IUserThemeMapper
{
    string GetCurrentThemeKey();
}

/// <summary>Puts what the player's theme shows at this place below its object.</summary>
public sealed class TemplateAttacherFromAB : Component
{
    const string DefaultTheme = "theme_default";

    public static IUserThemeMapper? UserThemeMapper { get; set; }

    public string TemplateName { get; set; } = "";

    protected override void Created()
    {
        var theme = UserThemeMapper?.GetCurrentThemeKey() ?? DefaultTheme;
        (
            OnDemandTemplateLoader.LoadObjectFromAssetBundle(theme, TemplateName)
            ?? OnDemandTemplateLoader.LoadObjectFromAssetBundle(DefaultTheme, TemplateName)
        )?.Create(Object);
    }
}
