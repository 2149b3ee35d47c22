using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// The way, step by step. A step that fails is the last one.
partial class LoginProcessor
{
    const string BlockedForATime = "T";

    string? reply; // to the last question

    /// <summary>A start straight into a scene has nobody yet who could read a notice.</summary>
    static bool CanTell => SceneManager.GetCurrentScene() != null;
    static SDKManager Publisher => SDKManager.GetInstance();

    IEnumerator<object?> Login()
    {
        yield return null; // from here on a step can end it
        yield return FindServer();
        yield return CheckMaintenance();
        yield return CheckVersion();
        yield return AskPublisher();
        yield return Authorize();
        yield return LoadPlayer();

        Publisher.SetUsername($"{ClientAuthInfo.Instance.Guid}");
        Publisher.EnterServer();
        IsLoginCompleted = true;
        queuedSuccesses.Enqueue(new(LoginSuccessType.LoginSuccess_Normal));
    }

    IEnumerator<object?> FindServer()
    {
        TellStep(1);
        yield return Require(WebProtocol.getServiceInfo, new WebRequest2().getServiceInfo());
        var probe = new EncryptionTestWWWContext();
        yield return probe.SendWebRequestRoutine();
        ProtocolTable.UseEncryption = probe.UseEncryption;
    }

    /// <summary>A maintenance that is still to come lets the player in.</summary>
    IEnumerator<object?> CheckMaintenance()
    {
        TellStep(2);
        yield return Require(WebProtocol.getInspectionStatus, new WebRequest2().getInspectionStatus());
        if (
            WebResponseProcessor.FindResult<GetInspectionStatusResponse>(WebProtocol.getInspectionStatus, reply)
                is not { Status: true } planned
            || !CanTell
        )
            yield break;
        var read = new Answer();
        MaintenancePopup
            .CreatePlanned(
                planned.StartDate,
                planned.EndDate,
                planned.UiStringId ?? "",
                planned.Url_etc ?? "",
                planned.Description ?? "",
                () => read.Yes()
            )
            .Open();
        yield return read;
    }

    IEnumerator<object?> CheckVersion()
    {
        if (ServiceInfo.Instance.VersionUp && CanTell)
        {
            var later = new Answer();
            NewCommonPopup
                .CreateTwoEx(
                    "BUNDLEALERT_UPDATE",
                    answer =>
                    {
                        if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                            ForcedUpdatePopup.GetUpdate();
                        else
                            later.Yes();
                    }
                )
                .Open();
            yield return later;
        }
        IsAppVersionChecked = true;
    }

    IEnumerator<object?> AskPublisher()
    {
        TellStep(3);
        Publisher.Init();
        var country = new Answer();
        Publisher.GetCountryCodeInfo(country.Yes, country.No);
        yield return country;
        if (country.Text == null)
        {
            End(isTold: false);
            yield break;
        }

        TellStep(4);
        ShowLoginButtonAction?.Invoke(true);
        var user = new Answer();
        Publisher.AutoLoginWithSNS(user.Yes, user.No);
        yield return user;
        IsHalvexLoginChecked = true;
        if (user.Text == null)
            End(isTold: false);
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
            TellStep(8);
            yield return Require(WebProtocol.checkApiToken, new WebRequest2().checkApiToken());
            if (WebResponseProcessor.FindResult<StatusResponse>(WebProtocol.checkApiToken, reply) is { Status: true })
                yield break;
        }
        TellStep(5);
        session.BlockType = "";
        yield return Require(WebProtocol.authLogin, new WebRequest2().authLogin());
        if (session.BlockType != "")
            End(
                session.BlockType == BlockedForATime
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
        TellStep(7);
        var request = new WebRequest2();
        var counted = LoginBatch.Add(request);
        var answer = new Answer();
        request.Request(answer.Yes, answer.No);
        yield return answer;
        if (answer.Text != null)
            counted?.Invoke();
        TellStep(11);
        if (VL2Util.userDataManager is not { User.Guid: not 0 })
            End(answer.IsTold);
    }

    void TellStep(int step) => OnPatchMessageAction?.Invoke(PatchProgressMessageType.CheckingVersion, step);

    /// <summary>Asks the server for one thing, without which there is no going on.</summary>
    IEnumerator<object?> Require(WebProtocol command, WebRequest2 request)
    {
        var answer = new Answer();
        request.Request(answer.Yes, answer.No);
        yield return answer;
        reply = answer.Text;
        if (WebResponseProcessor.FindResult(command, reply) == null)
            End(answer.IsTold);
    }

    /// <param name="isTold">A message leads the player on already: a second one would only cover it.</param>
    void End(bool isTold)
    {
        if (!isTold)
            End(LoginErrorType.LoginFail_GeneralFailure);
        IsLoginFailed = true;
        login!.Stop();
    }

    void End(LoginErrorType error)
    {
        Fail(error);
        login!.Stop();
    }

    /// <summary>What somebody says later: a text, or none.</summary>
    sealed class Answer : IPending
    {
        public bool Done { get; private set; }
        public string? Text { get; private set; }
        public bool IsTold { get; private set; }

        public void Yes(string text = "") => (Text, Done) = (text, true);

        public void No(string why) => Done = true;

        public void No(bool isTold) => (IsTold, Done) = (isTold, true);
    }
}
