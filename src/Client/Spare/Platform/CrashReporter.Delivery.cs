using System.Net;
using System.Net.Mail;
using System.Net.Mime;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Four ways out for a report. Each ends the game, whether the report arrives or not.
partial class CrashReporter
{
    const string ReportFile = "crash_report.txt";
    const string ScreenshotFile = "exception.png";
    const int MailPort = 587;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);
    static bool isCrashCaught;

    /// <summary>Hands a mail to its server.</summary>
    public Action<MailMessage> SendMail { get; init; } =
        mail =>
        {
            using var client = new SmtpClient(settings.MailServer, MailPort)
            {
                EnableSsl = true,
                Credentials = new NetworkCredential(settings.Account, settings.Password),
                Timeout = (int)timeout.TotalMilliseconds,
            };
            client.Send(mail);
        };

    static string GetPath(string file) => Path.Combine(Platform.Resources.PlayerFolder, file);

    IEnumerator<object?> Deliver(LogStruct crash, string log)
    {
        if (settings.Type is eCrashWriteType.EWRITEMAIL or eCrashWriteType.EWRITEGAv3)
        {
            if (isCrashCaught)
                yield break;
            isCrashCaught = true;
        }
        yield return Wait.EndOfFrame; // the picture shows what the player sees
        try
        {
            var report = MakeMassageHeader(log);
            switch (settings.Type)
            {
                case eCrashWriteType.EWRITESERVER:
                    yield return Platform.Http.Send(
                        new(settings.PostURL, "POST") { Body = Encoding.ASCII.GetBytes(report), Timeout = timeout }
                    );
                    break;
                case eCrashWriteType.EWRITEMAIL:
                    Log.TryRun(() => Write(report), "the crash report");
                    var sending = Task.Run(() => SendDebugToMail(crash, report, log));
                    yield return Wait.Until(() => sending.IsCompleted);
                    break;
                default:
                    Log.TryRun(() => Write(report), "the crash report");
                    break;
            }
        }
        finally
        {
            Debug.Log("Assert&Exception Occured");
            Platform.Device.Quit();
        }
    }

    static void Write(string report)
    {
        File.WriteAllText(GetPath(ReportFile), report);
        File.Delete(GetPath(ScreenshotFile));
        using var screenshot = GameHost.Current?.Snapshot();
        using var png = screenshot?.Encode(SKEncodedImageFormat.Png, 100);
        if (png != null)
            File.WriteAllBytes(GetPath(ScreenshotFile), png.ToArray());
    }

    /// <summary>What can't be sent is logged instead.</summary>
    void SendDebugToMail(LogStruct crash, string report, string log)
    {
        var screenshot = GetPath(ScreenshotFile);
        try
        {
            using var mail = new MailMessage
            {
                From = new(settings.Account, "CrashReporter"),
                Subject =
                    $"[{settings.ProjectName} CrashReport - {crash.Type} #{settings.BuildVersion} ] {ClientAuthInfo.Instance.Guid} #{Clock.Now}",
                Body = report,
            };
            foreach (
                var recipients in settings.MailingList.Split(
                    ';',
                    StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries
                )
            )
                mail.To.Add(recipients);
            if (File.Exists(screenshot))
            {
                var attachment = new Attachment(screenshot, "image/png")
                {
                    ContentId = $"{ScreenshotFile.Replace(".", "")}@crash",
                };
                (attachment.ContentDisposition!.Inline, attachment.ContentDisposition.DispositionType) = (
                    true,
                    DispositionTypeNames.Inline
                );
                mail.Attachments.Add(attachment);
            }
            SendMail(mail);
            Debug.Log("send finish");
        }
        catch (Exception error)
        {
            Debug.LogError($"Can't send crashreporter mail, smtp sending error : {error.Message}");
            Debug.LogError($"LogBuffer\n{log}");
            Debug.LogError($"Instead print\n{crash.StackTrace}");
        }
        File.Delete(screenshot);
    }
}
