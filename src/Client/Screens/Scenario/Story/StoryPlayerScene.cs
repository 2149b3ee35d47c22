using Orrik.Foundation;

namespace Velmora;

/// <summary>The stage on which a story is played. The way back never leads to it.</summary>
[Scene(GameDefine.ENUM_SCENE_STORY_PLAYER), LoadingBlockDefinition(typeof(StoryPlayerSceneLoadingBlock))]
public sealed class StoryPlayerScene : SceneVL2<StoryPlayerSceneConfig>;

public sealed class StoryPlayerSceneInitData : SceneInitData
{
    /// <summary>Null for a script without a quest.</summary>
    public MainQuestData? MainQuestData { get; init; }

    public string ScenarioResourceKey { get; init; } = "";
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
