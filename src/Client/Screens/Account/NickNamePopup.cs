namespace Velmora;

/// <summary>Lets the player choose her name, the first one or another.</summary>
public sealed partial class NickNamePopup : DataPopup
{
    NickNamePopupParam param = new();

    public static NickNamePopup Create(NickNamePopupParam param)
    {
        var popup = CreatePopup<NickNamePopup>();
        popup.param = param;
        popup.Initialize(param);
        return popup;
    }

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() => param.OnSetNickNameComplete?.Invoke(param.BeforeNickName);
}

public sealed class NickNamePopupParam : PopupParam
{
    /// <summary>Empty for the first name.</summary>
    public string BeforeNickName { get; init; } = "";

    /// <summary>Hears the new name once the server has taken it.</summary>
    public Action<string>? OnSetNickNameComplete { get; init; }

    /// <summary>Where the player lives from now on, 0 to stay.</summary>
    public int SelectRegionId { get; init; }

    public bool ShowCloseButton { get; init; }

    /// <summary>The ticket for another name lies in a mail, not among the player's items.</summary>
    public bool HasTicket { get; init; }
}
