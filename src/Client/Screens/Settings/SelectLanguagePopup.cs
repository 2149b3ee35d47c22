using Orrik.Foundation;

namespace Velmora;

/// <summary>Lets the player choose a language.</summary>
public sealed partial class SelectLanguagePopup : DataPopup
{
    Action<LanguageDefine.Languages>? onSetLanguage;

    public static SelectLanguagePopup Create(Action<LanguageDefine.Languages> onSetLanguage)
    {
        var popup = CreatePopup<SelectLanguagePopup>();
        popup.onSetLanguage = onSetLanguage;
        popup.Initialize(null);
        return popup;
    }

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}
