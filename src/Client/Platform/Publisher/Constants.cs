using Orrik.Foundation;

namespace Velmora;

/// <summary>Names that the game shares with the machine.</summary>
public static class Constants
{
    public static class Android
    {
        /// <summary>What a phone asks its owner for.</summary>
        public enum Permission
        {
            READ_CALENDAR,
            WRITE_CALENDAR,
            CAMERA,
            READ_CONTACTS,
            WRITE_CONTACTS,
            GET_ACCOUNTS,
            ACCESS_FINE_LOCATION,
            ACCESS_COARSE_LOCATION,
            RECORD_AUDIO,
            READ_PHONE_STATE,
            CALL_PHONE,
            READ_CALL_LOG,
            WRITE_CALL_LOG,
            ADD_VOICEMAIL,
            USE_SIP,
            PROCESS_OUTGOING_CALLS,
            BODY_SENSORS,
            SEND_SMS,
            RECEIVE_SMS,
            READ_SMS,
            RECEIVE_WAP_PUSH,
            RECEIVE_MMS,
            READ_EXTERNAL_STORAGE,
            WRITE_EXTERNAL_STORAGE,
        }
    }
}

/// <summary>Names that the game shares with its publisher.</summary>
public static class HalvexSDK
{
    /// <summary>Between the fields of a text.</summary>
    public const string Separator = "|||";

    /// <summary>Kinds of notices. Their names travel as they stand.</summary>
    public enum SetDataKEY
    {
        submitReg,
        submitLogin,
        submitPayment,
        submitEvent,
        roleDataUpdate,
        enterServer,
        createrole,
        levelup,
        loginGameRole,
        orderCreateData,
    }

    /// <summary>Why a payment failed.</summary>
    public enum eResaonCode
    {
        NONE,
        PAY_FAIL_AUTHERROR,
        PAY_FAIL_CANCEL,
    }

    /// <summary>
    /// Where the publisher tells the game's server of payments. It knows the live server's address itself.
    /// </summary>
    public static string GetPaySyncURL() =>
        ServiceInfo.Instance.TargetServerType == GameDefine.ServerType.LIVE
            ? ""
            : ClientAuthInfo.Instance.URL.Replace("VL2/rpc", ":vl2_Cp/cpServer");
}
