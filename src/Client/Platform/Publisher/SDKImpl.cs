namespace Velmora;

/// <summary>Base class of the SDKs in <see cref="SDKManager"/>. By default, its operations do nothing.</summary>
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

/// <summary>Fills a slot of <see cref="SDKManager"/> for which there is no SDK.</summary>
public sealed class SDKEmpty : SDKImpl;

/// <summary>The publisher's SDK on iOS, where all of these operations do nothing.</summary>
public sealed class HalvexSDK_IOS : SDKImpl;
