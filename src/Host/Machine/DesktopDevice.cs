using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SDL;
using static SDL.SDL3;

namespace Orrik.Host;

/// <summary>The desktop computer that the game runs on.</summary>
/// <param name="secrets">Stores the random ID of the device.</param>
/// <param name="quit">Ends the program after the current frame.</param>
public sealed unsafe class DesktopDevice(IPreferences secrets, Action quit) : IDevice
{
    const string IdKey = "device_id";
    const ushort RumbleStrength = 0x9000; // The maximum is 0xFFFF.
    const uint RumbleMilliseconds = 250;

    /// <summary>
    /// The game controllers that were opened, by their SDL ID. A controller that could not be opened has the value 0.
    /// </summary>
    readonly Dictionary<SDL_JoystickID, nint> controllers = [];

    public string Model => $"PC {RuntimeInformation.OSArchitecture}";
    public string System => RuntimeInformation.OSDescription;
    public string Language => CultureInfo.InstalledUICulture.TwoLetterISOLanguageName;

    public Rotation Rotation { get; } = new();

    public string Id
    {
        get
        {
            if (!secrets.Has(IdKey))
                secrets.SetString(IdKey, Guid.NewGuid().ToString("N"));
            return secrets.GetString(IdKey);
        }
    }

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public string GetKeyName(Key key) =>
        SDL_GetKeyName(SDL_GetKeyFromScancode((SDL_Scancode)key, SDL_Keymod.SDL_KMOD_NONE, key_event: true)) ?? "";

    public bool OpenUrl(string url, bool allowMail = false)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var uri) || !IsAllowed(uri, allowMail))
        {
            Log.Warn($"The address '{url.Split('?')[0]}' is not opened, because it is not a web page.");
            return false;
        }
        Log.Info($"Opening {uri.GetLeftPart(UriPartial.Path)}");
        if (SDL_OpenURL(uri.AbsoluteUri))
            return true;
        Log.Error($"The system can't open the address: {SDL_GetError()}");
        return false;
    }

    public void PrepareVibration()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD))
            return;
        using var connected = SDL_GetGamepads();
        for (int i = 0; i < (connected?.Count ?? 0); i++)
            controllers.TryAdd(connected![i], (nint)SDL_OpenGamepad(connected[i]));
    }

    public void Vibrate()
    {
        foreach (nint controller in controllers.Values)
            if (controller != 0)
                SDL_RumbleGamepad((SDL_Gamepad*)controller, RumbleStrength, RumbleStrength, RumbleMilliseconds);
    }

    public void ShowMessage(string title, string text)
    {
        if (!SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, WrapLines(text), null))
            Log.Error($"The system can't show a message: {SDL_GetError()}");
    }

    public void Quit() => quit();

    /// <summary>
    /// Breaks lines of more than 80 characters at spaces. SDL doesn't, so a long message would be wider than the
    /// screen.
    /// </summary>
    internal static string WrapLines(string text) => Regex.Replace(text, "(?=.{81})(.{1,80}) ", "$1\n");

    static bool IsAllowed(Uri uri, bool allowMail) =>
        uri.Scheme is "http" or "https" || (allowMail && uri.Scheme == "mailto");
}
