using Orrik.Host;

namespace Velmora;

/// <summary>Provides the theme that the player has selected for the lobby.</summary>
public interface IUserThemeMapper
{
    string GetCurrentThemeKey();
}

/// <summary>
/// Creates a theme-dependent part of a layout below its object. If the player's theme does not contain the part, it
/// comes from the default theme.
/// </summary>
public sealed class TemplateAttacherFromAB : Component
{
    const string DefaultTheme = "theme_default";

    public static IUserThemeMapper? UserThemeMapper { get; set; }

    public string TemplateName { get; set; } = "";

    protected override void Created()
    {
        string theme = UserThemeMapper?.GetCurrentThemeKey() ?? DefaultTheme;
        var template =
            OnDemandTemplateLoader.LoadObjectFromAssetBundle(theme, TemplateName)
            ?? OnDemandTemplateLoader.LoadObjectFromAssetBundle(DefaultTheme, TemplateName);
        template?.Create(Object);
    }
}
