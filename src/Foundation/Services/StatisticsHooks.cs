namespace Orrik.Foundation;

/// <summary>Reports events to an analytics service. This edition has none, so nothing is sent.</summary>
public static class FA
{
    public static void LogScreen(string title) { }

    public static void LogEvent(string name, string action, string label, long value) { }

    /// <summary>Reports a package that was paid for and delivered.</summary>
    public static void Transaction(string productId, decimal amount, string currency) { }
}

/// <summary>
/// Reports events to a service that measures the success of advertisements. This edition has none, so nothing is sent.
/// </summary>
public static class AppsflyerInstance
{
    public static void SetGUID(int guid) { }

    public static void TrackRichEvent(string key) { }

    public static void CompleteRegistration() { }

    public static void UserLv3Event() { }

    public static void UserLv30Event() { }

    public static void RetentionDay2Event() { }

    public static void RankmodeInEvent() { }

    public static void SupercastingTicketEvent() { }

    public static void OnPerformGacha(int cost) { }

    public static void OnIngameContinue(int cost) { }

    public static void OnBuyCharacterInventory(int cost) { }

    public static void OnBuyPackageSpentCreditEvent(int cost, int contentsId) { }

    public static void OnBuyPackagePurchaseEvent(string revenue, string currencyCode, int contentsId) { }

    public static void PurchaseEvent(string revenue, string currencyCode, string contentsType, string contentsId) { }

    public static void SpentCreditEvent(int price, string contentsType, string contentsId) { }
}

/// <summary>The achievements of an app store. This edition has none, so no screen offers them.</summary>
public static class GPGSAchievementBridge
{
    public static bool IsSupported() => false;

    public static void ShowAchievement() { }

    public static void CompleteAchievement(string key) { }
}
