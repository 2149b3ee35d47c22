using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Identifies this build of the game.</summary>
public sealed record GetServiceInfoRequest([SortOrder(0)] string Device, [SortOrder(1)] string Version) : Request;

public sealed record SetFileDownLoadTimeRequest(
    [SortOrder(1)] string Network,
    [SortOrder(2)] string Type,
    [SortOrder(3)] string IP,
    [SortOrder(4)] string FileName,
    [SortOrder(5)] int FileSize,
    [SortOrder(6)] int DownloadTime
) : PerUserRequest;

/// <summary>
/// Logs a step of the player on the server, such as "tutorial", "ingame" and "start" for the start of a tutorial play.
/// </summary>
public sealed record SetActionFlowRequest(
    [SortOrder(1)] string Log1,
    [SortOrder(2)] string Log2,
    [SortOrder(3)] string Log3
) : PerUserRequest;

public sealed record SetAbTestUserDataRequest([SortOrder(1)] string Key, [SortOrder(2)] string Value) : PerUserRequest;

// Commands for the configuration of the services, and for statistics.
partial class WebRequest2
{
    static readonly BuildVersion buildVersion = new();

    public WebRequest2 getServiceInfo() =>
        Add(WebProtocol.getServiceInfo, new GetServiceInfoRequest(buildVersion.Device, buildVersion.Version));

    public WebRequest2 getInspectionStatus() =>
        Add(WebProtocol.getInspectionStatus, new GetServiceInfoRequest(buildVersion.Device, buildVersion.Version));

    public WebRequest2 getAbTestList() => Add(WebProtocol.getAbTestList, new Request());

    public WebRequest2 setAbTestUserData(string key, string data) =>
        Add(WebProtocol.setAbTestUserData, new SetAbTestUserDataRequest(key, data));

    public WebRequest2 getAbTestUserDataList() => Add(WebProtocol.getAbTestUserDataList);

    public WebRequest2 setActionFlow(string log1, string log2, string log3) =>
        Add(WebProtocol.setActionFlow, new SetActionFlowRequest(log1, log2, log3));

    public WebRequest2 setFileDownLoadTime(
        string network,
        string type,
        string ip,
        string fileName,
        int fileSize,
        int downloadTime
    ) =>
        Add(
            WebProtocol.setFileDownLoadTime,
            new SetFileDownLoadTimeRequest(network, type, ip, fileName, fileSize, downloadTime)
        );
}

partial class WebResponseProcessor
{
    /// <summary>Stores the addresses of the services.</summary>
    static void getServiceInfo(GetServiceInfoResponse reply)
    {
        var session = ClientAuthInfo.Instance;
        session.URL = reply.ApiUrl;

        var patches = PatchManager.Instance;
        patches.FileServerUrl = reply.FileServerUrl;
        patches.RemoteRoot = reply.FileManageVer;

        var service = ServiceInfo.Instance;
        service.ChatServerIp = reply.ChatServerIp;
        service.ChatServerPort = reply.ChatServerPort;
        service.EventUrl = reply.EventUrl;
        service.PrivacySummaryUrl = reply.PrivacyUrl;
        service.PoliciesUrl = reply.PolicyUrl;
        service.TargetServerType = reply.ServiceType;
        service.VersionUp = reply.VersionUp;
        service.Coupon = reply.CouponYN;

        // The settings can also contain these addresses. They take precedence.
        if (VL2Settings.CustomerServiceUrl == "")
            VL2Settings.CustomerServiceUrl = reply.CustomerServiceUrl;
        if (VL2Settings.StoreGuideUrl == "")
            VL2Settings.StoreGuideUrl = reply.StoreGuideUrl;
        if (VL2Settings.CoolingOffUrl == "")
            VL2Settings.CoolingOffUrl = reply.CoolingOffUrl;
    }

    static void getAbTestList(GetAbTestListResponse reply) =>
        ServiceInfo.ReplaceEntries(
            ServiceInfo.Instance.ABTestInfoDic,
            reply.ABTestInfoList.Select(static test => (test.Type, test.Value))
        );

    static void getAbTestUserDataList(GetAbTestUserDataListResponse reply) =>
        ServiceInfo.ReplaceEntries(
            ServiceInfo.Instance.ABTestUserDataDic,
            reply.GetAbTestUserDataList.Select(static entry => (entry.Key, entry.Data))
        );

    static void setAbTestUserData(SetAbTestUserDataRequest request) =>
        ServiceInfo.Instance.ABTestUserDataDic[request.Key] = request.Value;

    // The caller reads these results if it needs them.
    static void getConfig() { }

    static void getInspectionStatus() { }

    static void setFileDownLoadTime() { }

    static void setActionFlow() { }
}
