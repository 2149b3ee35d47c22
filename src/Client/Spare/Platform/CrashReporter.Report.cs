using System.Runtime.InteropServices;
using Orrik.Host;

namespace Velmora;

// Creates the text of a report.
partial class CrashReporter
{
    const string Line = "------------------------------------------------------------------------------";
    const string Separator = $"\r\n\r\n{Line}\r\n";

    string userID = "";
    string userUID = "";
    string nickname = "";
    string teamname = "";

    public void SetUserInfomation(string userid, string useruid, string nickname, string teamname)
    {
        userID = userid;
        userUID = useruid;
        this.nickname = nickname;
        this.teamname = teamname;
    }

    /// <summary>Returns a title for an exception: the method at the top of its stack trace.</summary>
    public static string GetFirstFunctionName(string trace) =>
        $"[Exception] {trace[..Math.Max(0, trace.IndexOf(" (", StringComparison.Ordinal))]}";

    /// <summary>
    /// Returns the complete report with information about the player, the device and the memory. Values that the
    /// platform does not provide are 0 or empty.
    /// </summary>
    string MakeMassageHeader(string body)
    {
        var device = Platform.Device;
        long memory = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;
        // In the report, the nickname is called "TeamName", and the team "TeamIdent".
        return $"{Separator}UserInfomation\r\n\r\n"
            + $"UserID:{OrNone(userID)}, UID:{OrNone(userUID)}, "
            + $"TeamName:{OrNone(nickname)}, TeamIdent:{OrNone(teamname)}"
            + $"{Separator}System Infomation\r\n\r\n"
            + $"Model:{device.Model}, Name:{Environment.MachineName}, Type:{device.Kind}, Ident:{device.Id}\n"
            + $"System:{device.System}, Lang:{device.Language}, MemSize:{memory}, "
            + $"ProcCount:{Environment.ProcessorCount}, ProcType:x {RuntimeInformation.ProcessArchitecture}\n"
            + $"Screen:{Screen.PixelWidth}x{Screen.PixelHeight}, DPI:0dpi, FullScreen:False, , , "
            + "vmem: 0, Fill: 0 Max Texture: 0\n\n"
            + $"Scene {SceneManager.GetCurrentScene()?.GetType().Name}, Runtime {Environment.Version}"
            + $"{Separator}Memory Status\r\n\r\n"
            + $"Total:{GC.GetTotalMemory(forceFullCollection: true)}Bytes\r\n"
            + "Texture:0Bytes\r\nMash:0Bytes\r\nMaterial:0Bytes\r\nAnimation:0\r\nAudio:0\r\n"
            + $"{Separator}Log & Stack Trace\r\n\r\n{body}";

        static string OrNone(string text) => text == "" ? "none" : text;
    }
}
