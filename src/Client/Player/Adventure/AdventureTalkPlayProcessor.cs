using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>When a talk on the map takes place.</summary>
public enum AdventureTalkType
{
    /// <summary>Before a stage, or when the legend comes out.</summary>
    Normal,

    /// <summary>The legend flees.</summary>
    Run,

    /// <summary>She is beaten.</summary>
    Die,
}

/// <summary>A talk on the map of an adventure.</summary>
public sealed record AdventureTalk(int Season, int Stage, AdventureStageType StageType, AdventureTalkType TalkType);

/// <summary>Tells the story of the adventures: an intro for each season, and talks on its map.</summary>
public sealed class AdventureTalkPlayProcessor
{
    const string SkipTalksKey = "ADVENTURE_NO_DIALOG";

    /// <summary>
    /// Plays a talk and calls back when it has ended or was left. The player of stories sets it; without one each talk
    /// ends at once.
    /// </summary>
    public static Action<AdventureTalk, Action> PlayTalk { get; set; } = static (_, ended) => ended();

    /// <summary>Players can do without talks.</summary>
    public static bool SkipsTalks
    {
        get => new UserPrefsWrapBool(SkipTalksKey).Get(false);
        set => new UserPrefsWrapBool(SkipTalksKey).Set(value);
    }

    /// <summary>Goes to the map of a season, the first time through its intro.</summary>
    public void StartIntro(int season)
    {
        var seen = GameStateManager.Instance.GetState<AdventureIntroHolder>();
        if (seen.Get(season))
            MoveToMainScene();
        else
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

    /// <summary>Without talks all goes on at once.</summary>
    public void StartTalk(
        int season,
        int stage,
        AdventureStageType type,
        AdventureTalkType talkType,
        Action? talkEndEvent
    )
    {
        void Ended() => talkEndEvent?.Invoke();
        if (SkipsTalks)
            Ended();
        else
            PlayTalk(new(season, stage, type, talkType), Ended);
    }

    /// <summary>All intros come again.</summary>
    public void ClearState() => GameStateManager.Instance.GetState<AdventureIntroHolder>().Clear();

    static void MoveToMainScene() => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_MAIN);

    /// <summary>The seasons whose intro the player has seen.</summary>
    public sealed class AdventureIntroHolder : PersistentState
    {
        public SerializableDictionary<int, bool> SeasonIdBool
        {
            get;
            set => field = value ?? [];
        } = [];

        public bool Get(int seasonId) => SeasonIdBool.TryGetValue(seasonId, out var seen) && seen;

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
