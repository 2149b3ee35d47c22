using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets the player log in as a guest, or with an account of hers elsewhere. No service is connected yet.
/// </summary>
public sealed class LoginPopup : Popup
{
    static readonly string[] services = ["Facebook", "Google", "Naver"];

    readonly Column m_3Type = Column(Theme.ListGap);
    readonly Column m_4Type = Column(Theme.ListGap);
    readonly Column m_GeustLoginwarning = Column(TextDown);

    /// <summary>The one that is open, if any.</summary>
    public static LoginPopup? Inst
    {
        get => field is { Alive: true } ? field : null;
        private set;
    }

    /// <summary>Whether the player has logged out before: then she is asked first which kind she wants.</summary>
    public static void Show(bool isLogOut)
    {
        if (Inst != null)
            return;
        Inst = CreatePopup<LoginPopup>();
        if (isLogOut)
            Inst.Turn(Inst.m_3Type);
        Inst.Open();
    }

    protected override void Build()
    {
        m_3Type.With(
            Choice("LOGIN_GUEST", () => Turn(m_GeustLoginwarning)),
            Choice("LOGIN_ACCOUNT", () => Turn(m_4Type))
        );
        m_4Type.With(Choice("LOGIN_GUEST", () => Turn(m_GeustLoginwarning)));
        foreach (var service in services)
            m_4Type.With(Button(service, width: InnerWidth));
        m_GeustLoginwarning.With(
            Message("LOGIN_GUEST_WARNING".UiLocalize(), InnerWidth),
            Choice("COMMON_TEXT_OK", static () => { })
        );
        var card = PopupCard("people", Title("OPTION_ITEM_LOGIN".UiLocalize()), m_3Type, m_4Type, m_GeustLoginwarning);
        CloseButton(card).Then(Close);
        Turn(m_4Type);
        Dress(card);
    }

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    protected override void OnClose() { }

    static VL2ButtonDirection Choice(string key, Action clicked) =>
        Button(key.UiLocalize(), Look.Go, InnerWidth).Then(clicked);

    void Turn(Column page)
    {
        foreach (var one in (ReadOnlySpan<Column>)[m_3Type, m_4Type, m_GeustLoginwarning])
            one.SetActive(one == page);
    }
}
