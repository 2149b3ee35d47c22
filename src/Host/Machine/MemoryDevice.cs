namespace Orrik.Host;

/// <summary>A machine that only remembers what was asked of it.</summary>
public sealed class MemoryDevice : IDevice
{
    public string Kind { get; init; } = "desktop";
    public string Model { get; init; } = "Test machine";
    public string System { get; init; } = "Test system";
    public string Language { get; init; } = "zh";
    public string Id { get; init; } = "00000000000000000000000000000001";
    public string Clipboard { get; set; } = "";

    public Rotation Rotation { get; } = new();

    /// <summary>What the player hasn't allowed.</summary>
    public HashSet<string> Refused { get; } = [];

    /// <summary>What she says when she is asked for it; null while she is still thinking.</summary>
    public bool? Allows { get; set; } = true;
    public int SettingsOpened { get; private set; }

    public List<string> Opened { get; } = [];
    public List<string> Told { get; } = [];
    public bool HasQuit { get; private set; }

    public bool Open(string address, bool allowMail = false)
    {
        Opened.Add(address);
        return true;
    }

    public bool HasPermission(string name) => !Refused.Contains(name);

    public void AskPermissions(IReadOnlyCollection<string> names, Action<bool> answer)
    {
        if (Allows is not { } isAllowed)
            return;
        if (isAllowed)
            Refused.ExceptWith(names);
        answer(isAllowed);
    }

    public void OpenSettings() => SettingsOpened++;

    public void Tell(string title, string text) => Told.Add(text);

    public void Quit() => HasQuit = true;
}
