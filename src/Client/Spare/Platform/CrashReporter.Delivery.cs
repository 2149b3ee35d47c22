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
    const string PictureFile = "exception.png";
    const int MailPort = 587;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);
    static bool isCrashCaught;

    /// <summary>Hands a mail to its server.</summary>
    public Action<MailMessage> SendMail { get; init; } =
        mail =>
        {
            using var client = new SmtpClient(settings.MailServer, MailPort)
            {
                EnableSsl = true,
                Credentials = new NetworkCredential(settings.Account, settings.Password),
                Timeout = (int)patience.TotalMilliseconds,
            };
            client.Send(mail);
        };

    static string PathOf(string file) => Path.Combine(Machine.Resources.PlayerFolder, file);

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
                    yield return Machine.Http.Send(
                        new(settings.PostURL, "POST") { Body = Encoding.ASCII.GetBytes(report), Timeout = patience }
                    );
                    break;
                case eCrashWriteType.EWRITEMAIL:
                    Log.Guard(() => Write(report), "the crash report");
                    var sending = Task.Run(() => SendDebugToMail(crash, report, log));
                    yield return Wait.Until(() => sending.IsCompleted);
                    break;
                default:
                    Log.Guard(() => Write(report), "the crash report");
                    break;
            }
        }
        finally
        {
            Debug.Log("Assert&Exception Occured");
            Machine.Device.Quit();
        }
    }

    static void Write(string report)
    {
        File.WriteAllText(PathOf(ReportFile), report);
        File.Delete(PathOf(PictureFile));
        using var picture = GameHost.Current?.Snapshot();
        using var packed = picture?.Encode(SKEncodedImageFormat.Png, 100);
        if (packed != null)
            File.WriteAllBytes(PathOf(PictureFile), packed.ToArray());
    }

    /// <summary>What can't be sent is logged instead.</summary>
    void SendDebugToMail(LogStruct crash, string report, string log)
    {
        var picture = PathOf(PictureFile);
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
                var recipient in settings.MailingList.Split(
                    ';',
                    StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries
                )
            )
                mail.To.Add(recipient);
            if (File.Exists(picture))
            {
                var inline = new Attachment(picture, "image/png")
                {
                    ContentId = $"{PictureFile.Replace(".", "")}@crash",
                };
                (inline.ContentDisposition!.Inline, inline.ContentDisposition.DispositionType) = (
                    true,
                    DispositionTypeNames.Inline
                );
                mail.Attachments.Add(inline);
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
        File.Delete(picture);
    }
}
