using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The way, step by step. A step that fails is the last one.
partial class LoginProcessor
{
    const string TemporaryBlock = "T";

    string? reply; // to the last question

    /// <summary>A start straight into a scene has nobody yet who could read a notice.</summary>
    static bool CanShowPopups => SceneManager.GetCurrentScene() != null;
    static SDKManager Publisher => SDKManager.GetInstance();

    IEnumerator<object?> Login()
    {
        yield return null; // from here on a step can end it
        yield return FindServer();
        yield return CheckMaintenance();
        yield return CheckVersion();
        yield return LoginAtPublisher();
        yield return Authorize();
        yield return LoadPlayer();

        Publisher.SetUsername($"{ClientAuthInfo.Instance.Guid}");
        Publisher.EnterServer();
        IsLoginCompleted = true;
        queuedSuccesses.Enqueue(new(LoginSuccessType.LoginSuccess_Normal));
    }

    IEnumerator<object?> FindServer()
    {
        NotifyStep(1);
        yield return SendRequired(WebProtocol.getServiceInfo, new WebRequest2().getServiceInfo());
        var probe = new EncryptionTestWWWContext();
        yield return probe.SendWebRequestRoutine();
        ProtocolTable.UseEncryption = probe.UseEncryption;
    }

    /// <summary>A maintenance that is still to come lets the player in.</summary>
    IEnumerator<object?> CheckMaintenance()
    {
        NotifyStep(2);
        yield return SendRequired(WebProtocol.getInspectionStatus, new WebRequest2().getInspectionStatus());
        if (
            WebResponseProcessor.FindResult<GetInspectionStatusResponse>(WebProtocol.getInspectionStatus, reply)
                is not { Status: true } planned
            || !CanShowPopups
        )
            yield break;
        var confirmation = new PendingResult();
        MaintenancePopup
            .CreatePlanned(
                planned.StartDate,
                planned.EndDate,
                planned.UiStringId ?? "",
                planned.Url_etc ?? "",
                planned.Description ?? "",
                () => confirmation.Succeed()
            )
            .Open();
        yield return confirmation;
    }

    IEnumerator<object?> CheckVersion()
    {
        if (ServiceInfo.Instance.VersionUp && CanShowPopups)
        {
            var postponement = new PendingResult();
            NewCommonPopup
                .CreateTwoEx(
                    "BUNDLEALERT_UPDATE",
                    choice =>
                    {
                        if (choice == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                            ForcedUpdatePopup.GetUpdate();
                        else
                            postponement.Succeed();
                    }
                )
                .Open();
            yield return postponement;
        }
        IsAppVersionChecked = true;
    }

    IEnumerator<object?> LoginAtPublisher()
    {
        NotifyStep(3);
        Publisher.Init();
        var country = new PendingResult();
        Publisher.GetCountryCodeInfo(country.Succeed, country.Fail);
        yield return country;
        if (country.Text == null)
        {
            EndWithError(isMessageOpen: false);
            yield break;
        }

        NotifyStep(4);
        ShowLoginButtonAction?.Invoke(true);
        var user = new PendingResult();
        Publisher.AutoLoginWithSNS(user.Succeed, user.Fail);
        yield return user;
        IsHalvexLoginChecked = true;
        if (user.Text == null)
            EndWithError(isMessageOpen: false);
        else
        {
            IsAdvertisePolicy = true;
            ShowLoginButtonAction?.Invoke(false);
        }
    }

    /// <summary>With the keys of the last time, or with new ones.</summary>
    IEnumerator<object?> Authorize()
    {
        var session = ClientAuthInfo.Instance;
        if (session.ApiToken != "")
        {
            NotifyStep(8);
            yield return SendRequired(WebProtocol.checkApiToken, new WebRequest2().checkApiToken());
            if (WebResponseProcessor.FindResult<StatusResponse>(WebProtocol.checkApiToken, reply) is { Status: true })
                yield break;
        }
        NotifyStep(5);
        session.BlockType = "";
        yield return SendRequired(WebProtocol.authLogin, new WebRequest2().authLogin());
        if (session.BlockType != "")
            EndWithError(
                session.BlockType == TemporaryBlock
                    ? LoginErrorType.LoginFail_TemporaryBannedUser
                    : LoginErrorType.LoginFail_PermanentBannedUser
            );
        else
            VL2WebViewPopupLauncher.CachePopup(VL2WebViewPopupLauncher.WebViewType.Event);
    }

    /// <summary>Whatever the server refuses of it, the player goes on once her account is there.</summary>
    IEnumerator<object?> LoadPlayer()
    {
        yield return Wait.Until(() => IsTablePrepared);
        NotifyStep(7);
        var request = new WebRequest2();
        var onReplied = LoginBatch.Add(request);
        var result = new PendingResult();
        request.Request(result.Succeed, result.Fail);
        yield return result;
        if (result.Text != null)
            onReplied?.Invoke();
        NotifyStep(11);
        if (VL2Util.userDataManager is not { User.Guid: not 0 })
            EndWithError(result.IsMessageOpen);
    }

    void NotifyStep(int step) => OnPatchMessageAction?.Invoke(PatchProgressMessageType.CheckingVersion, step);

    /// <summary>Asks the server for one thing, without which there is no going on.</summary>
    IEnumerator<object?> SendRequired(WebProtocol command, WebRequest2 request)
    {
        var result = new PendingResult();
        request.Request(result.Succeed, result.Fail);
        yield return result;
        reply = result.Text;
        if (WebResponseProcessor.FindResult(command, reply) == null)
            EndWithError(result.IsMessageOpen);
    }

    /// <param name="isMessageOpen">A message leads the player on already: a second one would only cover it.</param>
    void EndWithError(bool isMessageOpen)
    {
        if (!isMessageOpen)
            EndWithError(LoginErrorType.LoginFail_GeneralFailure);
        IsLoginFailed = true;
        currentLogin!.Stop();
    }

    void EndWithError(LoginErrorType error)
    {
        Fail(error);
        currentLogin!.Stop();
    }

    /// <summary>What somebody says later: a text, or none.</summary>
    sealed class PendingResult : IPending
    {
        public bool IsDone { get; private set; }
        public string? Text { get; private set; }
        public bool IsMessageOpen { get; private set; }

        public void Succeed(string text = "") => (Text, IsDone) = (text, true);

        public void Fail(string error) => IsDone = true;

        public void Fail(bool isMessageOpen) => (IsMessageOpen, IsDone) = (isMessageOpen, true);
    }
}
