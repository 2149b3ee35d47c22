using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Starts a play of the song that belongs to the quest.
partial class ScenarioPlayer
{
    const string JudgmentMode = "STORY";
    const string InitialLevel = "INITIAL";

    /// <summary>IDs of the four stars with whom stories play unless the script selects others.</summary>
    static readonly int[] defaultDeck = [5, 1, 135, 107];

    /// <summary>Replaces the player's deck by four stars at their initial level.</summary>
    /// <param name="ids">IDs of the stars.</param>
    public void SetupDummyDeck(int[] ids) =>
        VL2Util.User.DeckManager.SetDummyCharacter(ids, StatType.TapNote, useOriginalDeck: false, useMaxLevel: false);

    /// <summary>
    /// Starts the play. The script continues meanwhile. Also called by the screen on which the player chooses a deck
    /// for the story.
    /// </summary>
    [SequenceAction("PLAY_INGAME")]
    public void ExternalEnterIngame()
    {
        int questId = MainQuestData?.MainQuestBase.MainQuestID ?? 0;
        var stage = MainQuestData == null ? null : VL2Util.User.MainQuestManager.GetStageData(questId);
        if (stage?.StageBase is not { Song: { } song } chart)
        {
            LogWarning("The quest of this story has no song that could be played");
            // Otherwise, the next rows would wait for the play forever.
            CancelSequence();
            return;
        }
        DownloadManager.Inst?.SavePatternLoadInfo(chart.SongId, chart.Difficulty);
        IngameBridgeData.m_FolderName = song.SpriteName;
        new WebRequest2()
            .mainQuestPreview(questId)
            .getJudgment(JudgmentMode, (int)StageDifficulty.SD_EASY)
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

    /// <summary>Replaces the player's deck by other stars.</summary>
    /// <param name="stars">
    /// Four IDs, separated by commas, with 0 for an empty slot. If empty, the story uses its default deck.
    /// </param>
    /// <param name="level">
    /// "INITIAL" for stars as players first get them. Otherwise, they are awakened and have their highest level.
    /// </param>
    [SequenceAction("SETUP_DUMMY_DECK")]
    void SetupDummyDeck(string stars, string leader, string level)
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
        VL2Util.User.DeckManager.SetDummyCharacter(
            ids,
            leaderType,
            useOriginalDeck: false,
            useMaxLevel: level != InitialLevel
        );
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
