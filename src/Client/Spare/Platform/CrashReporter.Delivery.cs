/*
 * Delivers one crash in the way that settings.Type selects. Deliver runs as a routine: it waits
 * for the end of the frame, builds the report text, and then either posts it or writes it to the
 * player folder together with a screenshot. For mail, a background task then sends both through
 * SendMail, which can be replaced at construction. The file names are fixed, so a new crash
 * overwrites the files of the previous one.
 */
using System.Net;
using System.Net.Mail;
using System.Net.Mime;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

// Delivers a report by mail, to a server or as a file. Afterwards the game quits, even if the delivery has failed.
partial class CrashReporter
{
    const string ReportFile = "crash_report.txt";
    const string ScreenshotFile = "exception.png";
    const int MailPort = 587;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);
    /// <summary>
    /// Shared by all reporters, and reset by StartCrashReporter.
    /// </summary>
    static bool isCrashCaught;

    /// <summary>Sends a mail. By default, it is sent through the mail server of the settings.</summary>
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
            // A later crash leaves before the try block is entered, so its finally block can't
            // quit the game while the first delivery is still running.
            if (isCrashCaught)
                yield break;
            isCrashCaught = true;
        }

        // Wait for a complete frame, so that the screenshot shows what the player sees.
        yield return Wait.EndOfFrame;
        try
        {
            string report = MakeMassageHeader(log);
            switch (settings.Type)
            {
                case eCrashWriteType.EWRITESERVER:
                    yield return Platform.Http.Send(
                        new(settings.PostURL, "POST") { Body = Encoding.ASCII.GetBytes(report), Timeout = timeout }
                    );
                    break;
                case eCrashWriteType.EWRITEMAIL:
                    // Must come before the task starts, because SendDebugToMail picks up the
                    // screenshot from the disk.
                    Log.TryRun(() => Write(report), "the crash report");
                    // SmtpClient.Send blocks, so it runs on another thread while the routine polls
                    // the task. IsCompleted is also true for a task that has failed, so the wait
                    // ends either way.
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
        // Without this, a crash for which no snapshot can be taken would be mailed with the
        // picture of an earlier one. Deleting a file that doesn't exist is not an error.
        File.Delete(GetPath(ScreenshotFile));
        using var screenshot = GameHost.Current?.Snapshot();
        using var png = screenshot?.Encode(SKEncodedImageFormat.Png, 100);
        if (png != null)
            File.WriteAllBytes(GetPath(ScreenshotFile), png.ToArray());
    }

    /// <summary>
    /// Sends the report with the screenshot by mail. If that fails, the details of the crash are logged instead.
    /// </summary>
    void SendDebugToMail(LogStruct crash, string report, string log)
    {
        string screenshot = GetPath(ScreenshotFile);
        string title = $"{settings.ProjectName} CrashReport - {crash.Type} #{settings.BuildVersion}";
        try
        {
            // Built inside the try block, because an empty or malformed sender or recipient
            // already throws here and not only when sending.
            using var mail = new MailMessage
            {
                From = new(settings.Account, "CrashReporter"),
                Subject = $"[{title} ] {ClientAuthInfo.Instance.Guid} #{Clock.Now}",
                Body = report,
            };
            // Blank entries and spaces are dropped: "one; two;" gives "one" and "two".
            var recipients = settings.MailingList.Split(
                ';',
                StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries
            );
            foreach (string recipient in recipients)
                mail.To.Add(recipient);
            if (File.Exists(screenshot))
            {
                // The content ID becomes "exceptionpng@crash".
                var attachment = new Attachment(screenshot, "image/png")
                {
                    ContentId = $"{ScreenshotFile.Replace(".", "")}@crash",
                };
                attachment.ContentDisposition!.Inline = true;
                attachment.ContentDisposition.DispositionType = DispositionTypeNames.Inline;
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
        // The attachment keeps the file open until the mail is disposed at the end of the try
        // block, so the file can only be deleted after it. This also happens when sending has
        // failed; the text report stays.
        File.Delete(screenshot);
    }
}
