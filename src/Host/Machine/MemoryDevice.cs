namespace Orrik.Host;

/// <summary>A device for tests, which records what the game asks of it.</summary>
public sealed class MemoryDevice : IDevice
{
    public string Kind { get; init; } = "desktop";
    public string Model { get; init; } = "Test machine";
    public string System { get; init; } = "Test system";
    public string Language { get; init; } = "zh";
    public string Id { get; init; } = "00000000000000000000000000000001";
    public string Clipboard { get; set; } = "";

    public Rotation Rotation { get; } = new();

    /// <summary>The permissions that the player has not granted.</summary>
    public HashSet<string> DeniedPermissions { get; } = [];

    /// <summary>The player's answer to requests for permissions. Null if there is no answer yet.</summary>
    public bool? PermissionAnswer { get; set; } = true;

    /// <summary>What is written on keys that differ from an English keyboard.</summary>
    public Dictionary<Key, string> KeyNames { get; } = [];

    public List<string> OpenedUrls { get; } = [];
    public List<string> ShownMessages { get; } = [];
    public bool HasQuit { get; private set; }

    public string GetKeyName(Key key) => KeyNames.GetValueOrDefault(key, key.ToString());

    public bool OpenUrl(string url, bool allowMail = false)
    {
        OpenedUrls.Add(url);
        return true;
    }

    public bool HasPermission(string name) => !DeniedPermissions.Contains(name);

    public void RequestPermissions(IReadOnlyCollection<string> names, Action<bool> answer)
    {
        if (PermissionAnswer is not { } isAllowed)
            return;
        if (isAllowed)
            DeniedPermissions.ExceptWith(names);
        answer(isAllowed);
    }

    public void ShowMessage(string title, string text) => ShownMessages.Add(text);

    public void Quit() => HasQuit = true;
}
