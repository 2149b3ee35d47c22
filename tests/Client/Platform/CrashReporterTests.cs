/*
 * Lets CrashReporter observe logged exceptions and checks how it reports them and whether it quits
 * the game. The constructor replaces the static device and resources, so that files go to a test
 * folder and a quit is only recorded. Start configures a reporter with a fake mail function, Crash
 * logs an exception, and RunFrames steps the host while the report is made. Dispose then undoes
 * the changes to the static platform.
 */
using System.Net.Mail;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class CrashReporterTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly MemoryDevice device = new();
    /// <summary>
    /// Read before the constructor replaces the static property, so Dispose can restore the earlier
    /// resources.
    /// </summary>
    readonly Resources resources = Platform.Resources;
    readonly GameHost host = GameHost.CreateForTests();
    readonly List<(string Subject, string Body, int Recipients, int Attachments)> mails = [];

    public CrashReporterTests()
    {
        Platform.Device = device;
        Platform.Resources = new FolderResources(folder.Path, folder.Path);
    }

    public void Dispose()
    {
        // The host has to go first, since disposing of it ends the reporter and the check of the
        // log's sink below relies on that.
        host.Dispose();
        Platform.Device = new MemoryDevice();
        Platform.Resources = resources;
        Platform.Http = new ScriptedHttp();
        Assert.Null(Log.Sink); // The reporter has stopped listening to the log.
        folder.Dispose();
    }

    [Fact]
    public void Without_an_exception_nothing_is_reported()
    {
        Start(eCrashWriteType.EWRITEMAIL);
        // Fifteen errors are more than the ten lines that a mail holds, yet errors alone must not
        // trigger a report.
        for (int i = 0; i < 15; i++)
            Debug.LogError($"line {i}");
        RunFrames();
        Assert.Empty(mails);
        Assert.False(device.HasQuit);
    }

    /// <summary>A mail contains the last ten lines of the log, so the exception may be missing.</summary>
    [Theory]
    [InlineData(2, "a@b.example;c@d.example", 2)]
    [InlineData(12, "a@b.example", 1)]
    [InlineData(12, "", 0)]
    public void An_exception_is_mailed_once_and_ends_the_game(int linesAfter, string mailingList, int recipients)
    {
        Start(eCrashWriteType.EWRITEMAIL, mailingList);
        Crash();
        for (int i = 0; i < linesAfter; i++)
            Debug.Log($"line {i}");
        RunFrames(untilQuit: true);
        // A second exception after the report must not cause another mail, which Assert.Single
        // checks after more frames.
        Debug.LogException(new InvalidOperationException("Another one"));
        RunFrames();
        var mail = Assert.Single(mails);
        Assert.StartsWith("[Peak CrashReport - Exception #2.0 ] ", mail.Subject);
        Assert.Contains($"Condition : line {linesAfter - 1}\r\nStack: ", mail.Body);
        Assert.Equal(linesAfter < 10, mail.Body.Contains("The stage broke"));
        // An empty mailing list gives a mail without recipients, which still reaches SendMail and
        // still ends the game.
        Assert.Equal((recipients, 1, true), (mail.Recipients, mail.Attachments, device.HasQuit));
        Assert.False(File.Exists(folder.File("exception.png")));
    }

    [Fact]
    public void The_game_also_ends_if_the_mail_cannot_be_sent()
    {
        List<string> errors = [];
        // Set before the reporter starts, so this sink has to keep receiving lines while the
        // reporter listens as well.
        Log.Sink = (level, text) => errors.Add(text);
        Start(eCrashWriteType.EWRITEMAIL, failsToSend: true);
        Crash();
        RunFrames(untilQuit: true);
        Assert.Contains("Can't send crashreporter mail, smtp sending error : No server", errors);
        Assert.Contains(
            errors,
            static text => text.StartsWith("Instead print\n   at ") && text.Contains(nameof(Crash))
        );
        Assert.True(device.HasQuit);
        // The host is disposed of early so that the reporter stops listening before the test
        // removes its own sink. Dispose requires the sink to be null and disposes of the host a
        // second time.
        host.Dispose();
        Log.Sink = null;
    }

    [Theory]
    [InlineData(eCrashWriteType.EWRITEFILE, true, 0)]
    [InlineData(eCrashWriteType.EWRITEGAv3, true, 0)]
    [InlineData(eCrashWriteType.EWRITESERVER, false, 1)]
    [InlineData(eCrashWriteType.EWRITEOFF, false, 0)]
    public void The_report_is_written_to_a_file_or_posted(eCrashWriteType type, bool isFile, int posted)
    {
        var http = new ScriptedHttp();
        Platform.Http = http;
        Start(type);
        Crash();
        // With reporting switched off the game never quits, so waiting for it would last until the
        // deadline of 30 seconds.
        RunFrames(untilQuit: type != eCrashWriteType.EWRITEOFF);
        Assert.Equal(
            (isFile, isFile, posted),
            (File.Exists(folder.File("crash_report.txt")), File.Exists(folder.File("exception.png")), http.Sent.Count)
        );
        Assert.Equal(type != eCrashWriteType.EWRITEOFF, device.HasQuit);
        // The user was set with an empty text, which the report shows as none.
        if (isFile)
            Assert.Contains("UserID:none, UID:7, TeamName:Lumi", File.ReadAllText(folder.File("crash_report.txt")));
    }

    /// <summary>Starts a reporter whose mails are recorded instead of sent.</summary>
    /// <param name="mailingList">The recipients, separated by semicolons.</param>
    /// <param name="failsToSend">Whether sending mails fails.</param>
    void Start(eCrashWriteType type, string mailingList = "a@b.example", bool failsToSend = false)
    {
        var reporter = new CrashReporter(
            new(type, "Peak", "2.0")
            {
                Account = "us@peak.example",
                MailingList = mailingList,
                PostURL = "http://reports",
            }
        )
        {
            SendMail = mail =>
            {
                // Throwing here takes the place of a mail server that can't be reached, and
                // nothing is added to the list.
                if (failsToSend)
                    throw new SmtpException("No server");
                // Plain values are copied out of the mail, so the checks don't depend on the mail
                // object after sending.
                mails.Add((mail.Subject, mail.Body, mail.To.Count, mail.Attachments.Count));
            },
        };
        reporter.SetUserInfomation("", "7", "Lumi", "");
        reporter.StartCrashReporter(Template.Create<RoutineTaskManager>());
    }

    /// <summary>
    /// TryRun catches the exception and logs it, so the reporter learns of it through the log and
    /// the test itself continues.
    /// </summary>
    static void Crash() => Log.TryRun(static () => throw new InvalidOperationException("The stage broke"), "the stage");

    /// <summary>Runs enough frames for a report.</summary>
    /// <param name="untilQuit">
    /// Whether to continue until the game has quit. Mails are sent in the background, which takes longer on a busy
    /// machine.
    /// </param>
    void RunFrames(bool untilQuit = false)
    {
        var deadline = DateTime.UtcNow.AddSeconds(30);
        // At least 80 frames run even if the game has quit, which gives an unwanted second report
        // time to appear. After the deadline the loop just ends, and the caller's check of HasQuit
        // fails instead of the test hanging.
        for (int i = 0; i < 80 || (untilQuit && !device.HasQuit && DateTime.UtcNow < deadline); i++)
        {
            host.Step();
            Thread.Sleep(1);
        }
    }
}
