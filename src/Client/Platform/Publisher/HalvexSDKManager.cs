/*
 * Forwards the game's SDK calls to the shared HalvexController and adapts its events, which carry
 * two texts, to the game's success and fail callbacks. Init has to run before a logout can be
 * handled, since it registers OnLogout. A login stores the token and the member ID before the
 * caller hears of it, while a logout restarts the game and blanks the stored session. Some
 * operations report success at once with an empty text, and others invoke neither callback.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// The publisher's SDK for logins, purchases and permissions. Features that this publisher doesn't offer do nothing.
/// </summary>
public sealed partial class HalvexSDKManager : SDKImpl, iCommonSDK, iHalvexSDK
{
    static HalvexController Controller => HalvexController.Instance;

    public bool IsLogin => Controller.IsLogin;
    public bool IsGuest => false;

    public override bool Init()
    {
        Controller.LogoutListener = OnLogout;
        return true;
    }

    public override void Quit() => Controller.Exit();

    public void GetCountryCodeInfo(Action<string>? success, Action<string>? fail)
    {
        // Set before the callback, which receives only an empty text and has to read the country
        // from RegNation.
        ClientAuthInfo.Instance.RegNation = "CN";
        success?.Invoke("");
    }

    public void AutoLoginWithSNS(Action<string>? success, Action<string>? fail) =>
        Controller.Login(
            CreateHandler(
                msg =>
                {
                    // Comes before the callback, so that the caller finds the new token and member
                    // ID in place. The controller must have set User by the time it reports
                    // success, because StoreLogin reads it without a null check.
                    StoreLogin(Controller.User!);
                    success?.Invoke(msg);
                },
                fail
            )
        );

    /// <summary>
    /// Despite its name, HasPermissions returns an array, and only an empty one counts as granted:
    /// a single entry makes the result false.
    /// </summary>
    public bool CheckPermissions(Constants.Android.Permission[] type) =>
        HalvexController.HasPermissions(type).Length == 0;

    public void GrantPermissions(Constants.Android.Permission[] type, Action<string>? success, Action<string>? fail)
    {
        // If nothing is missing, the player isn't asked, and the callback runs before this method
        // returns.
        if (CheckPermissions(type))
            success?.Invoke("");
        else
            Controller.GrantPermissions(type, CreateHandler(success, fail));
    }

    public void SetGameInfo(VL2UserManager userMgr) =>
        Controller.SetGameInfo(userMgr.User.Guid, userMgr.User.Asset.NickName, userMgr.User.Level);

    public void UpdateRegData()
    {
        Controller.UpdateRegData();
        Controller.UpdateRoleData();
    }

    public void EnterServer() => Controller.UpdateEnterServer();

    public void LevelUp(int level) => Controller.UpdateLevelUp(level);

    public void OpenCustomerCenter() => Controller.ShowCenter();

    public bool IsCenterExist() => Controller.IsCenterExist();

    public void ShowFloatView(bool show) => Controller.ShowFloatView(show);

    public SDKType GetSDKType() => SDKType.Halvex;

    /// <summary>
    /// The base class returns true for both push checks, so both overrides are needed to turn
    /// pushes off.
    /// </summary>
    public override bool IsValidPush() => false;

    public override bool IsValidPushNight() => false;

    public long GetId() => 0;

    public long GetServiceId() => 0;

    public void CheckPublisherPolicy(Action<string>? success, Action<string>? fail) => success?.Invoke("");

    public void Feed(Action<string>? success, Action<string>? fail) => success?.Invoke("");

    public void OpenTermsAndPolicy() { }

    public void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree) { }

    public void SetAdvertisePolicyLocal(bool adTermsAgree, bool adNightAgree) { }

    public void Unlink(Action<string>? success, Action<string>? fail) { }

    public void CopyId() { }

    public void ShowLeaderboard() { }

    public void ShowAchievements() { }

    public void UpdateLeaderboard(long score, string board) { }

    public void UpdataAchievements(string achievementId, double progress) { }

    /// <summary>
    /// Stores the token for the login at the game server. Deletes the stored session if it belongs to another user.
    /// </summary>
    static void StoreLogin(HXOnlineUser user)
    {
        // The token is replaced at each login, even if the session below is kept.
        SDKManager.GetInstance().SetSDKInfo(user.VL2Token);
        var authData = RawUserDataManager.Instance.GetObject<AuthData>();
        // The comparison needs the member ID that was saved earlier, so it is loaded first. If
        // "17" was saved and "17" logs in, the session stays; if "18" logs in, the keys are
        // blanked, guid becomes 0 and "18" is stored.
        authData.LoadFromPrefs();
        if (authData.MemberId == user.ChannelUserId)
            return;
        authData.Set(apiToken: "", secretKey: "", guid: 0, user.ChannelUserId);
    }

    void OnLogout(string msg)
    {
        Debug.Log($"#HalvexSDKManager - OnLogout : {msg}");
        // For a change of account, the reset is handed to the message as its callback instead of
        // running here. The text has to match exactly, or the game resets directly.
        if (msg == "switch account")
            WebRequest2.UI.ShowMessage("HX_LOGOUT_COMPLETE", LogoutReset);
        else
            LogoutReset();
    }

    /// <summary>
    /// Clears local data and the session in any case, whereas StoreLogin keeps the session if the
    /// same user returns.
    /// </summary>
    static void LogoutReset()
    {
        VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: true);
        RawUserDataManager.Instance.GetObject<AuthData>().Set(apiToken: "", secretKey: "", guid: 0, memberId: "");
    }

    /// <summary>
    /// Drops the second text of each event, so an operation whose result is in it, such as the
    /// purchase with a price, has to build its own handler. Either callback may be null.
    /// </summary>
    static HXEventHandler CreateHandler(Action<string>? success, Action<string>? fail) =>
        new((msg, _) => success?.Invoke(msg), (msg, _) => fail?.Invoke(msg));
}
