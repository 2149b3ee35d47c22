namespace Velmora;

/// <summary>The kinds of publisher SDKs.</summary>
public enum SDKType
{
    PlexhallPlus,
    Halvex,
    Max,
}

/// <summary>
/// Gives access to the services of the publisher. Of its two slots, the first contains the publisher's SDK, and the
/// second contains an SDK that does nothing.
/// </summary>
public sealed class SDKManager
{
    static readonly SDKManager instance = new();

    readonly List<SDKInfo> logins = [];
    readonly SDKImpl[] slots = [new HalvexSDKManager(), new SDKEmpty()];

    SDKManager() { }

    public static SDKManager GetInstance() => instance;

    public bool IsLogin => Publisher.IsLogin;
    public bool IsGuest => Publisher.IsGuest;

    HalvexSDKManager Publisher => (HalvexSDKManager)slots[0];

    /// <summary>Stores the token of a login, unless it is already stored.</summary>
    public void SetSDKInfo(string accesstoken)
    {
        if (!logins.Exists(login => login.Accesstoken == accesstoken))
            logins.Add(new(accesstoken));
    }

    public int GetSDKInfolistCount() => logins.Count;

    /// <summary>Returns a stored login. The game only uses the first one.</summary>
    public SDKInfo GetSDKInfo(int index) => logins[index];

    public void Remove(SDKInfo info) => logins.Remove(info);

    /// <summary>Removes all stored logins.</summary>
    public void ClearSDKInfolist() => logins.Clear();

    // These operations call the SDKs of both slots.
    public void Init() => ForEachSDK(static sdk => sdk.Init());

    public void Restart() => ForEachSDK(static sdk => sdk.Restart());

    public void Quit() => ForEachSDK(static sdk => sdk.Quit());

    public void SetUsername(string name) => ForEachSDK(sdk => sdk.SetUsername(name));

    public void LogEvent(string logEvent, float value, Dictionary<string, object> parameters) =>
        ForEachSDK(sdk => sdk.LogEvent(logEvent, value, parameters));

    // These operations call the SDK of one slot, whose index is the parameter "type". Those with GetCommonSDK() only
    // work for the first slot. For the second one, they throw an InvalidCastException.
    public void LogScreen(int type, string title) => slots[type].LogScreen(title);

    public void OpenOfferwall(int type) => slots[type].OpenOfferwall();

    public void CheckPublisherPolicy(int type, Action<string>? success, Action<string>? fail) =>
        GetCommonSDK(type).CheckPublisherPolicy(success, fail);

    public void ShowLeaderboard(int type) => GetCommonSDK(type).ShowLeaderboard();

    public void ShowAchievements(int type) => GetCommonSDK(type).ShowAchievements();

    public void Feed(int type, Action<string>? success, Action<string>? fail) => GetCommonSDK(type).Feed(success, fail);

    // These operations call the publisher's SDK.
    public SDKType GetSDKType() => Publisher.GetSDKType();

    public void AutoLoginWithSNS(Action<string>? success, Action<string>? fail) =>
        Publisher.AutoLoginWithSNS(success, fail);

    public void GetCountryCodeInfo(Action<string>? success, Action<string>? fail) =>
        Publisher.GetCountryCodeInfo(success, fail);

    public void OpenTermsAndPolicy() => Publisher.OpenTermsAndPolicy();

    public void OpenCustomerCenter() => Publisher.OpenCustomerCenter();

    public bool IsCenterExist() => Publisher.IsCenterExist();

    public void ShowFloatView(bool show) => Publisher.ShowFloatView(show);

    public void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree) =>
        Publisher.SetAdvertisePolicy(adTermsAgree, adNightAgree);

    public bool IsVaildPush() => Publisher.IsValidPush();

    public bool IsValidPushNight() => Publisher.IsValidPushNight();

    public bool CheckPermissions(params Constants.Android.Permission[] type) => Publisher.CheckPermissions(type);

    public void GrantPermissions(Constants.Android.Permission[] type, Action<string>? success, Action<string>? fail) =>
        Publisher.GrantPermissions(type, success, fail);

    /// <summary>Passes ID, name and level of the player to the publisher.</summary>
    public void SetGameInfo(VL2UserManager user) => Publisher.SetGameInfo(user);

    public void UpdateRegData() => Publisher.UpdateRegData();

    public void EnterServer() => Publisher.EnterServer();

    public void LevelUp(int level) => Publisher.LevelUp(level);

    public void Purchase(string storeInAppId, Action<string>? success, Action<string>? fail) =>
        Publisher.Purchase(storeInAppId, success, fail);

    public void Purchase(string storeInAppId, string userPayload, Action<string>? success, Action<string>? fail) =>
        Publisher.Purchase(storeInAppId, userPayload, success, fail);

    /// <summary>Buys a package for real money.</summary>
    /// <param name="storeInAppId">ID of the product at the publisher.</param>
    /// <param name="userPayload">ID of the package in the game.</param>
    /// <param name="price">In hundredths of the currency.</param>
    public void Purchase(
        string storeInAppId,
        string userPayload,
        string productName,
        float price,
        Action<string>? success,
        Action<string>? fail
    ) => Publisher.Purchase(storeInAppId, userPayload, productName, price, HalvexSDK.GetPaySyncURL(), success, fail);

    public void FinishPurchase(string tId, string pId, Action<string>? success, Action<string>? fail) =>
        Publisher.FinishPurchase(tId, pId, success, fail);

    public void FinishPurchase(
        string tId,
        string pId,
        float currencyAmount,
        Action<string>? success,
        Action<string>? fail
    ) => Publisher.FinishPurchase(tId, pId, currencyAmount, success, fail);

    public void RetryUnfinishedPurchase(Action<string>? success, Action<string>? fail) =>
        Publisher.RetryUnfinishedPurchase(success, fail);

    // These operations do nothing: this edition has no leaderboards, no achievements, no advertising and no app store.
    public void UpdateLeaderboard(int type, long score, string board) { }

    public void UpdataAchievements(int type, string achievementId, double progress) { }

    public void SetAdvertisePolicyLocal(bool adTermsAgree, bool adNightAgree) { }

    public void GetPriceLocalization(string[] productId, Action<string>? success, Action<string>? fail) { }

    public void LogTrackingEvent(string category, string action) { }

    void ForEachSDK(Action<SDKImpl> action) => Array.ForEach(slots, action);

    iCommonSDK GetCommonSDK(int type) => (iCommonSDK)slots[type];
}

/// <summary>A login at the publisher, identified by its access token.</summary>
public sealed record SDKInfo(string Accesstoken);
