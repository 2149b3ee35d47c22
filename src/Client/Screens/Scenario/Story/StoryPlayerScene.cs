using Orrik.Foundation;

namespace Velmora;

/// <summary>The scene in which stories are played. The player never returns to it by going back.</summary>
[Scene(GameDefine.ENUM_SCENE_STORY_PLAYER), LoadingBlockDefinition(typeof(StoryPlayerSceneLoadingBlock))]
public sealed class StoryPlayerScene : SceneVL2<StoryPlayerSceneConfig>;

/// <summary>The quest or the script to play in <see cref="StoryPlayerScene"/>.</summary>
public sealed class StoryPlayerSceneInitData : SceneInitData
{
    /// <summary>The quest, or null for a script without one.</summary>
    public MainQuestData? MainQuestData { get; init; }

    public string ScenarioResourceKey { get; init; } = "";

    /// <summary>Whether to show only the end of the quest, because its story was already played.</summary>
    public bool ForEndProcess { get; init; }
    public bool ShowSkipButton { get; init; }
    public Action? ScenarioPlayEndEvent { get; init; }
}

public sealed class StoryPlayerSceneLoadingBlock : VL2SceneLoadingBlock
{
    const int FirstQuest = 1;

    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var request = param is [StoryPlayerSceneParam given, ..] ? given : new() { MainQuestEpisodeId = FirstQuest };
        bool isQuest = request.ScenarioResourceKey == "";
        return new StoryPlayerSceneInitData
        {
            MainQuestData = isQuest
                ? userDataManager.MainQuestManager.GetMainQuestData(request.MainQuestEpisodeId)
                : null,
            ScenarioResourceKey = request.ScenarioResourceKey,
            ForEndProcess = isQuest && request.ForEndProcess,
            ShowSkipButton = isQuest || request.ShowSkipButton,
            ScenarioPlayEndEvent = request.ScenarioPlayEndEvent,
        };
    }
}
