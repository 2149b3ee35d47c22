namespace Velmora;

/// <summary>
/// Where a service for statistics would hear what players see. This edition has none: nothing leaves the game.
/// </summary>
public static class FA
{
    public static void LogScreen(string title) { }

    public static void LogEvent(string name, string action, string label, long value) { }

    /// <summary>A package was paid for and has arrived.</summary>
    public static void Transaction(string productId, decimal amount, string currency) { }
}

/// <summary>Where a service would hear what came of its advertisements. There is none here either.</summary>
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

/// <summary>The achievements of a store. This edition has none, so no screen offers them.</summary>
public static class GPGSAchievementBridge
{
    public static bool IsSupported() => false;

    public static void ShowAchievement() { }

    public static void CompleteAchievement(string key) { }
}
