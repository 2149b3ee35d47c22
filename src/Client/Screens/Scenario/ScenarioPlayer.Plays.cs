using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// From a script into a play of its quest's song.
partial class ScenarioPlayer
{
    const string JudgmentMode = "STORY";

    static readonly int[] defaultDeck = [5, 1, 135, 107];

    /// <summary>Lets these four play, as they are.</summary>
    public void SetupDummyDeck(int[] ids) =>
        VL2Util.User.DeckManager.SetDummyCharacter(ids, StatType.TapNote, useOriginalDeck: false, useMaxLevel: false);

    /// <summary>Starts the play; the story goes on meanwhile. Who sets the deck before it starts it herself.</summary>
    [SequenceAction("PLAY_INGAME")]
    public void ExternalEnterIngame()
    {
        if (
            MainQuestData is not { MainQuestBase.MainQuestID: var questId }
            || VL2Util.User.MainQuestManager.GetStageData(questId) is not { StageBase: { Song: { } song } chart } stage
        )
        {
            LogWarning("There is no song to play");
            CancelSequence(); // its next rows would wait for the play for ever
            return;
        }
        DownloadManager.Inst?.SavePatternLoadInfo(chart.SongId, chart.Difficulty);
        IngameBridgeData.m_FolderName = song.SpriteName;
        new WebRequest2()
            .mainQuestPreview(questId)
            .getJudgment(JudgmentMode, 1)
            .SendWithReply(isAllowed =>
            {
                if (isOver)
                    return;
                if (isAllowed)
                    OpenPlay(questId, stage);
                else
                    CancelSequence();
            });
    }

    /// <summary>Lets four stars play at their highest level. Without any, the story has its own.</summary>
    [SequenceAction("SETUP_DUMMY_DECK")]
    void SetupDummyDeck(string stars, string leader)
    {
        if (stars == "")
        {
            SetupDummyDeck(defaultDeck);
            return;
        }
        int[] ids =
        [
            .. stars
                .Split(',')
                .Select(static cell => int.TryParse(cell, CultureInfo.InvariantCulture, out int id) ? id : 0),
        ];
        if (ids.Length != StarDeckPresetData.Slots)
            throw new InvalidDataException("Deck-length should be 4");
        var leaderType = new StatTypeConverter().DoConvertFrom(leader);
        if (leaderType == StatType.MaxStatType)
            throw new InvalidDataException("Leader type should be set");
        VL2Util.User.DeckManager.SetDummyCharacter(ids, leaderType, useOriginalDeck: false, useMaxLevel: true);
    }

    [SequenceAction("PLAY_INGAME_TUTORIAL")]
    IEnumerator<object?>? PlayInGameTutorial(string templatePath) =>
        FindTemplate(templatePath) == null ? null : InGameTutorialPopup.Open(templatePath);

    static void OpenPlay(int questId, StageData stage) =>
        WebRequest2.UI.OpenScene(
            GameDefine.ENUM_SCENE_INGAME_LOADING,
            param: new IngameLoadingSceneParam
            {
                StageKey = new()
                {
                    StageMode = StageModeType.MainQuest,
                    StageSubMode = StageSubModeType.MainQuest_Normal,
                    StageId = questId,
                },
                StageData = stage,
                Speed = GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed,
            }
        );
}
