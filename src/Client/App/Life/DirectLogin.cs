using System.Text.Json;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Logs in, updates the files and fills the account without any screen, for a start straight into a scene. Whatever goes wrong ends that start.</summary>
sealed class DirectLogin : IPatchReporter
{
    readonly HeadlessFront front = new();
    readonly VL2DataManager tables = new();
    readonly VL2UserManager player = new();
    string reply = "";
    Exception? error;

    public IEnumerator<object?> Run()
    {
        var screens = WebRequest2.Front;
        WebRequest2.Front = front; // no screen could show a message yet
        try
        {
            yield return FindServer();
            yield return Authorize();
            yield return new Patcher { Reporter = this }.StartPatchProcessCo();
            Check();
            yield return OpenTables();
            Action? counted = null;
            yield return Ask(request => counted = LoginBatch.Add(request));
            counted?.Invoke();
        }
        finally
        {
            WebRequest2.Front = screens;
        }
        PlayerWiring.WireNotices(player, screens);
    }

    IEnumerator<object?> FindServer()
    {
        RawUserDataManager.Instance.InitializeLoginData();
        SDKManager.GetInstance().GetCountryCodeInfo(null, null); // songs lie in the nation's folder
        yield return Ask(static request => request.getServiceInfo());
        var probe = new EncryptionTestWWWContext();
        yield return probe.SendWebRequestRoutine();
        ProtocolTable.UseEncryption = probe.UseEncryption;
    }

    /// <summary>By the stored login, or by the publisher's.</summary>
    IEnumerator<object?> Authorize()
    {
        if (ClientAuthInfo.Instance.ApiToken != "")
        {
            yield return Ask(static request => request.checkApiToken());
            if (WebResponseProcessor.FindResult<StatusResponse>(WebProtocol.checkApiToken, reply) is { Status: true }) yield break;
        }
        string? answer = null;
        Machine.Publisher.LoginListener = text => answer = text;
        Machine.Publisher.Login("");
        while (answer == null) yield return null;
        SDKManager.GetInstance().ClearSDKInfolist();
        SDKManager.GetInstance().SetSDKInfo(JsonDocument.Parse(answer).RootElement.GetProperty("userinfo").GetProperty("token").GetString()!);
        yield return Ask(static request => request.authLogin());
        if (ClientAuthInfo.Instance.Guid == 0) throw new InvalidOperationException("The server opens no account.");
    }

    IEnumerator<object?> OpenTables()
    {
        tables.Open(loadFailed: problem =>
        {
            PatchManager.Instance.DeletePatchList(); // so that the next start mends them
            error = problem;
        });
        while (!tables.IsDone)
        {
            Check();
            yield return null;
        }
        JudgementManager.Instance.InitJudgementData();
        PlayerWiring.Wire(player, tables);
        GameWiring.Connect(tables, player);
    }

    IEnumerator<object?> Ask(Action<WebRequest2> add)
    {
        bool isOver = false;
        var request = new WebRequest2();
        add(request);
        request.Request(
            text => (reply, isOver) = (text, true),
            () => error = new InvalidOperationException("The server refuses the login."));
        while (!isOver)
        {
            Check();
            if (front.Shown is [.., var message]) throw new InvalidOperationException($"The login ended with {message}.");
            yield return null;
        }
        front.Shown.Clear();
    }

    void Check()
    {
        if (error != null) throw error;
    }

    void IPatchReporter.OnPatchError(PatchSystem.ErrorType errorType) => error ??= new InvalidOperationException($"The files can't be brought up to date: {errorType}.");
    void IPatchReporter.ShowStartPatchPopup(long downloadBytes, Action<bool> callback) => callback(true);
    void IPatchReporter.OnPatchSuccess() { }
    void IPatchReporter.OnPatchProgress(float progress) { }
    void IPatchReporter.OnPatchMessage(PatchProgressMessageType messageType, int step) { }
    void IPatchReporter.OnPatchComplete() { }
}
