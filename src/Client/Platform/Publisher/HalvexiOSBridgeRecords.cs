/*
 * Holds the data for the publisher's plug-in for iOS: orders, payments, a player's identity and
 * the game's registration. HalvexiOSBridge.Purchase calls ToString on a PartnerPayInfoHelper and
 * sends the text, so the base record returns JSON there. It seals that override because each
 * derived record would otherwise get a generated ToString again. The settings don't take part in
 * this: they are a mutable object, shared through Instance.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>A record that the plug-in for iOS receives as JSON.</summary>
public abstract record JsonSerializableWrapperBase
{
    /// <summary>Returns the record as JSON.</summary>
    public sealed override string ToString() => Json.Write(this);
}

/// <summary>
/// Many neighbouring parameters have the same type, so the compiler doesn't notice swapped
/// arguments. Name them at the call.
/// </summary>
public sealed record PartnerPayInfoHelper(
    string RoleId,
    string RoleName,
    string ServerId,
    string ServerName,
    string OrderId,
    string ProductId,
    string ProductName,
    string CurrencyType,
    int ProductPrice,
    int ProductCount,
    string CallbackInfo,
    string CallbackURL,
    int OrderType
) : JsonSerializableWrapperBase;

/// <summary>
/// Each value is a text, even the amount and the time, so the caller decides their format.
/// </summary>
public sealed record OrderCreatingDataForSubmit(
    string OrderID,
    string ProductID,
    string ProductName,
    string ProductDes,
    string CurrencyType,
    string CurrencyAmount,
    string PayType,
    string RequestTime,
    string AppID,
    string ChannelID,
    string UserID,
    string RoleID,
    string RoleName,
    string ZoneID,
    string ZoneName,
    string Platform
) : JsonSerializableWrapperBase;

/// <summary>
/// Carries the amount as a number, unlike CurrencyAmount in the record for submission.
/// </summary>
public sealed record OrderCreatingDataForUpload(string OrderNo, string CurrencyType, float Amount)
    : JsonSerializableWrapperBase;

public sealed record PaymentDataForSubmit(string OrderID, string SuccessTime, string AppID, string Platform)
    : JsonSerializableWrapperBase;

public sealed record PaymentDataForUpload(string OrderNo, string PayType, string CurrencyType, float Amount)
    : JsonSerializableWrapperBase;

/// <summary>
/// ToString returns the player's personal data in readable form, so keep this record out of log
/// messages.
/// </summary>
public sealed record RealNameVerifyData(string Name, string IdNum, string PhoneNum) : JsonSerializableWrapperBase;

/// <summary>The IDs and keys with which the game is registered at the services of the plug-in for iOS.</summary>
public sealed record HalvexiOSBridgeSettings
{
    /// <summary>
    /// Only the reference is fixed: setting a property changes it for all users of Instance, but a
    /// copy made with "with" is separate.
    /// </summary>
    public static HalvexiOSBridgeSettings Instance { get; } = new();

    public string AppId { get; set; } = "";
    public string AppKey { get; set; } = "";
    /// <summary>
    /// The generated ToString of this record includes this value, so don't log the settings object.
    /// </summary>
    public string AppSecret { get; set; } = "";
    public string SfChannelAppId { get; set; } = "";
    public string SfChannelChannelId { get; set; } = "";
    public string RyAppKey { get; set; } = "";
    public string RyChannelId { get; set; } = "";
    public string Weixin { get; set; } = "";
    public string HbAppKey { get; set; } = "";
    public string HbChannelId { get; set; } = "";
    public string HbGameVersion { get; set; } = "";
    public string YdBusinessId { get; set; } = "";
    public string UniversalLink { get; set; } = "";
}
