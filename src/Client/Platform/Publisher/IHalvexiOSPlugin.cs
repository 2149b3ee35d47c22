/*
 * Separates HalvexiOSBridge from the native code, so that the bridge also works where there is no
 * plug-in. Requests return nothing, and their results arrive as texts at HalvexiOSBridge.OnEvent.
 * The bridge therefore registers the listener for a login or purchase before it calls the method
 * here.
 */
namespace Velmora;

/// <summary>The publisher's native plug-in for iOS. The parameters "payInfo" and "data" are JSON objects.</summary>
public interface IHalvexiOSPlugin
{
    bool IsInited { get; }
    bool IsLogined { get; }
    bool IsRealNameVerified { get; }
    string SdkVersion { get; }

    void Initialize();
    /// <summary>
    /// Answered by a LOGINSUCCESS, LOGINFAILED or LOGINUICLOSED event. After the last one, the
    /// bridge drops its listener without calling it.
    /// </summary>
    void Login();
    void SwitchAccount();
    void ShowUserCenter();
    /// <summary>
    /// Answered by a PAYSUCCESS or PAYFAILED event.
    /// </summary>
    void Purchase(string payInfo);
    void SetRegisterWithAccount(string account);
    void SetLoginWithAccount(string account);
    void SubmitOrderCreatingData(string data);
    void SubmitPaymentData(string data);
    void UploadOrderCreatingData(string data);
    void UploadPaymentData(string data);
    void RequestRealNameVerify(string data);
    void SetEvent(string desc);
    void SetDebugMode(bool flag);
    void ShowFloatingWindow();
    void HideFloatingWindow();
}

/// <summary>Replaces the plug-in on other platforms, and does nothing.</summary>
public sealed class NullHalvexiOSPlugin : IHalvexiOSPlugin
{
    /// <summary>
    /// The three states stay false even after Initialize or Login, so don't wait for them to
    /// change.
    /// </summary>
    public bool IsInited => false;
    public bool IsLogined => false;
    public bool IsRealNameVerified => false;
    public string SdkVersion => "";

    public void Initialize() { }

    /// <summary>
    /// Triggers no event, so the listener from HalvexiOSBridge.Login stays registered until another
    /// login replaces it.
    /// </summary>
    public void Login() { }

    public void SwitchAccount() { }

    public void ShowUserCenter() { }

    public void Purchase(string payInfo) { }

    public void SetRegisterWithAccount(string account) { }

    public void SetLoginWithAccount(string account) { }

    public void SubmitOrderCreatingData(string data) { }

    public void SubmitPaymentData(string data) { }

    public void UploadOrderCreatingData(string data) { }

    public void UploadPaymentData(string data) { }

    public void RequestRealNameVerify(string data) { }

    public void SetEvent(string desc) { }

    public void SetDebugMode(bool flag) { }

    public void ShowFloatingWindow() { }

    public void HideFloatingWindow() { }
}
