namespace Velmora;

/// <summary>How the player wants the game to behave.</summary>
public sealed partial class SettingPopup : DataPopup
{
    public static SettingPopup Create()
    {
        var popup = CreatePopup<SettingPopup>();
        popup.Initialize(null);
        return popup;
    }

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}
