using System.Globalization;
using System.Reflection;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Stands for a scene that has no screen yet: its name, what it was opened with, and buttons to go on.</summary>
[LoadingBlockDefinition(typeof(PlaceholderLoadingBlock))]
public class PlaceholderScene : SceneVL2
{
    static readonly Dictionary<int, string> names = typeof(GameDefine).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(static field => field is { IsLiteral: true, Name: ['E', 'N', 'U', 'M', '_', ..] })
        .ToDictionary(static field => (int)field.GetRawConstantValue()!, static field => field.Name["ENUM_SCENE_".Length..].Replace('_', ' '));

    public PlaceholderScene(int sceneId) : base(sceneId) { }

    /// <summary>For scenes with a number of their own.</summary>
    protected PlaceholderScene() { }

    protected override Type ConfigType => typeof(PlaceholderSceneConfig);

    /// <summary>How the scene of a number is called while players don't see it yet.</summary>
    public static string NameOf(int sceneId) =>
        names.TryGetValue(sceneId, out string? name) ? CultureInfo.InvariantCulture.TextInfo.ToTitleCase(name.ToLowerInvariant()) : $"Scene {sceneId}";
}

/// <summary>Lets a placeholder fail on the way, to see that the player comes back.</summary>
public sealed class PlaceholderSceneParam : SceneParam
{
    public bool Fails { get; init; }
}

/// <summary>What a placeholder was opened with, and when: a scene that is reopened from the history shows the old time.</summary>
public sealed class PlaceholderInitData(string openedWith) : SceneInitData
{
    public string OpenedWith => openedWith;
}

public sealed class PlaceholderLoadingBlock : SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        if (param is [PlaceholderSceneParam { Fails: true }]) throw new InvalidOperationException($"Scene {currentSceneId} was asked to fail.");
        string with = param.Length == 0 ? "nothing" : string.Join(", ", param.Select(static one => one?.GetType().Name ?? "null"));
        return new PlaceholderInitData($"Opened with {with} at {Clock.Now:HH:mm:ss}");
    }
}
