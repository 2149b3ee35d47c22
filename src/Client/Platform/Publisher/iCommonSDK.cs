namespace Velmora;

/// <summary>
/// The operations that all publishers offer. The callbacks receive a text whose format depends on the operation. Some
/// operations never call them.
/// </summary>
public interface iCommonSDK
{
    SDKType GetSDKType();
    bool IsValidPush();
    bool IsValidPushNight();
    void AutoLoginWithSNS(Action<string>? success, Action<string>? fail);
    void CheckPublisherPolicy(Action<string>? success, Action<string>? fail);
    void Purchase(string storeInAppId, Action<string>? success, Action<string>? fail);
    void Purchase(string storeInAppId, string userPayload, Action<string>? success, Action<string>? fail);
    void FinishPurchase(string tId, string pId, Action<string>? success, Action<string>? fail);
    void RetryUnfinishedPurchase(Action<string>? success, Action<string>? fail);
    void OpenTermsAndPolicy();
    void OpenCustomerCenter();
    void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree);
    void SetAdvertisePolicyLocal(bool adTermsAgree, bool adNightAgree);
    void Unlink(Action<string>? success, Action<string>? fail);
    void CopyId();
    long GetId();
    long GetServiceId();
    void Feed(Action<string>? success, Action<string>? fail);
    void ShowLeaderboard();
    void ShowAchievements();
    void UpdateLeaderboard(long score, string board);
    void UpdataAchievements(string achievementId, double progress);
    void GetCountryCodeInfo(Action<string>? success, Action<string>? fail);
    bool CheckPermissions(Constants.Android.Permission[] type);
    void GrantPermissions(Constants.Android.Permission[] type, Action<string>? success, Action<string>? fail);
}

/// <summary>The operations that only this publisher offers.</summary>
public interface iHalvexSDK
{
    void UpdateRegData();
    void EnterServer();
    void LevelUp(int level);
    void SetGameInfo(VL2UserManager userMgr);

    /// <summary>Buys a package for real money.</summary>
    /// <param name="storeInAppId">ID of the product at the publisher.</param>
    /// <param name="userPayload">ID of the package in the game.</param>
    /// <param name="price">In hundredths of the currency.</param>
    /// <param name="cpServerURL">URL of the game server that the publisher notifies of the payment.</param>
    void Purchase(
        string storeInAppId,
        string userPayload,
        string productName,
        float price,
        string cpServerURL,
        Action<string>? success,
        Action<string>? fail
    );
    void FinishPurchase(string tId, string pId, float currencyAmount, Action<string>? success, Action<string>? fail);
    bool IsCenterExist();
    void ShowFloatView(bool show);
}
