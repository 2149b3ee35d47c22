using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets the player log in as a guest or with an account of another service. No service is connected yet.
/// </summary>
public sealed class LoginPopup : Popup
{
    static readonly string[] services = ["Facebook", "Google", "Naver"];

    // The pages: the choice between a guest and an account, the services, and a warning for guests.
    readonly Column m_3Type = Column(Theme.ListGap);
    readonly Column m_4Type = Column(Theme.ListGap);
    readonly Column m_GeustLoginwarning = Column(TextGap);

    /// <summary>The open popup, or null.</summary>
    public static LoginPopup? Inst
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    /// <summary>Opens the popup, unless it is already open.</summary>
    /// <param name="isLogOut">
    /// Whether the player has logged out before. In that case, they first choose between a guest and an account.
    /// </param>
    public static void Show(bool isLogOut)
    {
        if (Inst != null)
            return;
        Inst = CreatePopup<LoginPopup>();
        if (isLogOut)
            Inst.ShowPage(Inst.m_3Type);
        Inst.Open();
    }

    protected override void Build()
    {
        m_3Type.With(
            CreateButton("LOGIN_GUEST", () => ShowPage(m_GeustLoginwarning)),
            CreateButton("LOGIN_ACCOUNT", () => ShowPage(m_4Type))
        );
        m_4Type.With(CreateButton("LOGIN_GUEST", () => ShowPage(m_GeustLoginwarning)));
        foreach (string service in services)
            m_4Type.With(Button(service, width: ContentWidth));
        m_GeustLoginwarning.With(
            Message("LOGIN_GUEST_WARNING".UiLocalize(), ContentWidth),
            CreateButton("COMMON_TEXT_OK", static () => { })
        );
        var card = PopupCard("people", Title("OPTION_ITEM_LOGIN".UiLocalize()), m_3Type, m_4Type, m_GeustLoginwarning);
        CloseButton(card).OnClick(Close);
        ShowPage(m_4Type);
        SetContent(card);
    }

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    protected override void OnClose() { }

    static VL2ButtonDirection CreateButton(string key, Action clicked) =>
        Button(key.UiLocalize(), ButtonStyles.Primary, ContentWidth).OnClick(clicked);

    void ShowPage(Column page)
    {
        foreach (var other in (ReadOnlySpan<Column>)[m_3Type, m_4Type, m_GeustLoginwarning])
            other.SetActive(other == page);
    }
}
