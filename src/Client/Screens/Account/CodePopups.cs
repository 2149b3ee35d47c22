namespace Velmora;

// Popups in which a code is typed. Who opens them closes them once the code was good.

/// <summary>Takes a coupon, a friend's code or a transfer code.</summary>
public sealed partial class CouponInputPopup : Popup
{
    COUPON_TYPE type;

    public enum COUPON_TYPE { CT_SETTING, CT_FRIEND, CT_TRANSFER, MAX }

    /// <summary>Hears what was typed.</summary>
    public Action<string>? OnCloseCallback { get; set; }

    public static CouponInputPopup Create(COUPON_TYPE type, Action<string> onCloseCallback)
    {
        var popup = CreatePopup<CouponInputPopup>();
        popup.OnCloseCallback = onCloseCallback;
        popup.ShowType(type);
        return popup;
    }

    public void ShowType(COUPON_TYPE type) => this.type = type;

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}

/// <summary>Shows the player's own transfer code, and takes that of another account.</summary>
public sealed partial class TransferCodePopup : Popup
{
    /// <summary>Hears what was typed.</summary>
    public Action<string>? OnCloseCallback { get; set; }

    public static TransferCodePopup Create(Action<string> onCloseCallback)
    {
        var popup = CreatePopup<TransferCodePopup>();
        popup.OnCloseCallback = onCloseCallback;
        return popup;
    }

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}

/// <summary>Takes the code of an account in another edition.</summary>
public sealed partial class MigrationCodeInputPopup : Popup
{
    public static MigrationCodeInputPopup Create() => CreatePopup<MigrationCodeInputPopup>();

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }
}
