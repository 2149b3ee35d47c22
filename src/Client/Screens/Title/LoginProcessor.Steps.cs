using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The steps of a login. If one of them fails, the login ends.
partial class LoginProcessor
{
    const string TemporaryBlock = "T";

    /// <summary>Time of the copy of the accounts about which the player already knows.</summary>
    static DateTime reportedCopy;

    /// <summary>The reply to the last request.</summary>
    string? reply;

    /// <summary>
    /// Whether popups can be shown. No scene is open yet if the game starts directly with a certain scene.
    /// </summary>
    static bool CanShowPopups => SceneManager.GetCurrentScene() != null;
    static SDKManager Publisher => SDKManager.GetInstance();

    IEnumerator<object?> Login()
    {
        // Lets StartLogin store this routine first, because a step that fails stops the stored routine.
        yield return null;
        yield return FindServer();
        yield return ReportRestoredAccounts();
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

    /// <summary>Tells the player if the server goes on with an older copy of the accounts.</summary>
    IEnumerator<object?> ReportRestoredAccounts()
    {
        var service = WebResponseProcessor.FindResult<GetServiceInfoResponse>(WebProtocol.getServiceInfo, reply);
        var copyTime = service?.RestoredFrom ?? default;
        if (copyTime == default || copyTime == reportedCopy || !CanShowPopups)
            yield break;
        reportedCopy = copyTime;
        var confirmation = new PendingResult();
        var texts = StringAccessor.Popup.GetPopupString("ACCOUNTS_RESTORED");
        NewCommonPopup
            .CreateOneEx(
                texts.Title,
                texts.Text.Fill(copyTime),
                texts.PositiveButtonText,
                enableCloseButton: false,
                _ => confirmation.Succeed()
            )
            .Open();
        yield return confirmation;
    }

    /// <summary>Announces a planned maintenance. Until it starts, the player can continue.</summary>
    IEnumerator<object?> CheckMaintenance()
    {
        NotifyStep(2);
        yield return SendRequired(WebProtocol.getInspectionStatus, new WebRequest2().getInspectionStatus());
        var maintenance = WebResponseProcessor.FindResult<GetInspectionStatusResponse>(
            WebProtocol.getInspectionStatus,
            reply
        );
        if (maintenance is not { Status: true } || !CanShowPopups)
            yield break;
        var confirmation = new PendingResult();
        MaintenancePopup
            .CreatePlanned(
                maintenance.StartDate,
                maintenance.EndDate,
                maintenance.UiStringId,
                maintenance.Url_etc,
                maintenance.Description,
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

    /// <summary>
    /// Uses the API token of the previous login if the server still accepts it. Otherwise, requests a new one.
    /// </summary>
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
        {
            bool isTemporary = session.BlockType == TemporaryBlock;
            EndWithError(
                isTemporary
                    ? LoginErrorType.LoginFail_TemporaryBannedUser
                    : LoginErrorType.LoginFail_PermanentBannedUser
            );
        }
        else
            VL2WebViewPopupLauncher.CachePopup(VL2WebViewPopupLauncher.WebViewType.Event);
    }

    /// <summary>
    /// Loads the player's data. Even if the server rejects some of the commands, the login succeeds if the account was
    /// loaded.
    /// </summary>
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

    /// <param name="step">The number of the step. The numbers don't follow the order of the steps.</param>
    void NotifyStep(int step) => OnPatchMessageAction?.Invoke(PatchProgressMessageType.CheckingVersion, step);

    /// <summary>Sends a command to the server and stores the reply. Without a valid result, the login ends.</summary>
    IEnumerator<object?> SendRequired(WebProtocol command, WebRequest2 request)
    {
        var result = new PendingResult();
        request.Request(result.Succeed, result.Fail);
        yield return result;
        reply = result.Text;
        if (WebResponseProcessor.FindResult(command, reply) == null)
            EndWithError(result.IsMessageOpen);
    }

    /// <param name="isMessageOpen">
    /// Whether a message is already open whose button restarts, updates or quits the game. Another message would only
    /// cover it.
    /// </param>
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

    /// <summary>The result of an asynchronous call: a text, or a failure.</summary>
    sealed class PendingResult : IPending
    {
        public bool IsDone { get; private set; }
        public string? Text { get; private set; }
        public bool IsMessageOpen { get; private set; }

        public void Succeed(string text = "")
        {
            Text = text;
            IsDone = true;
        }

        public void Fail(string error) => IsDone = true;

        public void Fail(bool isMessageOpen)
        {
            IsMessageOpen = isMessageOpen;
            IsDone = true;
        }
    }
}
