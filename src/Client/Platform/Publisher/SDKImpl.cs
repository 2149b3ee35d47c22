namespace Velmora;

/// <summary>
/// A service of a publisher, as far as every one of them hears of the game. By itself it does nothing.
/// </summary>
public abstract class SDKImpl
{
    public virtual bool Init() => true;

    public virtual void SetUsername(string name) { }

    public virtual void OpenOfferwall() { }

    public virtual void LogScreen(string title) { }

    public virtual void LogEvent(string logEvent, float value, Dictionary<string, object> parameters) { }

    public virtual void Restart() { }

    public virtual void Quit() { }

    public virtual bool IsValidPush() => true;

    public virtual bool IsValidPushNight() => true;

    public virtual void GetPriceLocalization(string[] productId, Action<string>? success, Action<string>? fail) { }

    public virtual void LogTrackingEvent(string category, string action) { }
}

/// <summary>Stands where there is no service.</summary>
public sealed class SDKEmpty : SDKImpl;

/// <summary>The publisher's service of the other phones, which has nothing to add.</summary>
public sealed class HalvexSDK_IOS : SDKImpl;
