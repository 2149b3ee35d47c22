namespace Velmora;

/// <summary>What the player wants to hear, and how loud.</summary>
public sealed partial class SoundSettingPopup : DataPopup
{
    public static SoundSettingPopup Create()
    {
        var popup = CreatePopup<SoundSettingPopup>();
        popup.Initialize(null);
        return popup;
    }

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}
