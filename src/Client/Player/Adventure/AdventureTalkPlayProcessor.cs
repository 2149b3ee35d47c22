using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The occasions for dialogues on the map of an adventure.</summary>
public enum AdventureTalkType
{
    /// <summary>Before a stage starts, or when the legend appears.</summary>
    Normal,

    /// <summary>When the legend escapes.</summary>
    Run,

    /// <summary>When the legend is defeated.</summary>
    Die,
}

/// <summary>A dialogue on the map of an adventure.</summary>
public sealed record AdventureTalk(int Season, int Stage, AdventureStageType StageType, AdventureTalkType TalkType);

/// <summary>Plays the story of the adventures: an intro for each season and dialogues on its map.</summary>
public sealed class AdventureTalkPlayProcessor
{
    const string SkipTalksKey = "ADVENTURE_NO_DIALOG";

    /// <summary>
    /// Plays a dialogue, then calls the second argument, even if the player leaves the dialogue early. Set by the
    /// scenario player; by default, each dialogue ends immediately.
    /// </summary>
    public static Action<AdventureTalk, Action> PlayTalk { get; set; } = static (_, ended) => ended();

    /// <summary>Whether the player has chosen to skip dialogues.</summary>
    public static bool SkipsTalks
    {
        get => new UserPrefsWrapBool(SkipTalksKey).Get(false);
        set => new UserPrefsWrapBool(SkipTalksKey).Set(value);
    }

    /// <summary>Opens the map of a season. The first time, plays the intro before it.</summary>
    public void StartIntro(int season)
    {
        var seen = GameStateManager.Instance.GetState<AdventureIntroHolder>();
        if (seen.Get(season))
        {
            MoveToMainScene();
            return;
        }
        WebRequest2.UI.OpenScene(
            GameDefine.ENUM_SCENE_STORY_PLAYER,
            param: new StoryPlayerSceneParam
            {
                ScenarioResourceKey = $"adventure_intro_s{season}",
                ShowSkipButton = true,
                ScenarioPlayEndEvent = () =>
                {
                    MoveToMainScene();
                    seen.Set(season, true);
                },
            }
        );
    }

    /// <summary>Plays a dialogue, unless the player skips them.</summary>
    /// <param name="talkEndEvent">Called when the dialogue has ended or was skipped.</param>
    public void StartTalk(
        int season,
        int stage,
        AdventureStageType type,
        AdventureTalkType talkType,
        Action? talkEndEvent
    )
    {
        if (SkipsTalks)
            OnEnded();
        else
            PlayTalk(new(season, stage, type, talkType), OnEnded);

        void OnEnded() => talkEndEvent?.Invoke();
    }

    /// <summary>Clears the list of intros that the player has seen, so that all of them are played again.</summary>
    public void ClearState() => GameStateManager.Instance.GetState<AdventureIntroHolder>().Clear();

    static void MoveToMainScene() => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_MAIN);

    /// <summary>Remembers the seasons whose intro the player has seen.</summary>
    public sealed class AdventureIntroHolder : PersistentState
    {
        public SerializableDictionary<int, bool> SeasonIdBool
        {
            get;
            set => field = value ?? [];
        } = [];

        public bool Get(int seasonId) => SeasonIdBool.TryGetValue(seasonId, out bool seen) && seen;

        public void Clear()
        {
            SeasonIdBool.Clear();
            Save();
        }

        public void Set(int seasonId, bool state)
        {
            SeasonIdBool[seasonId] = state;
            Save();
        }
    }
}
