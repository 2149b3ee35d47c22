using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Until songs have their list: the first one that is open, with the player's own stars.
partial class PlaceholderSceneConfig
{
    void ShowPlayButton() => Object.With(Button("Play", Look.Go, 300).Then(AskForPlay).At(-620, 470));

    void AskForPlay()
    {
        if (VL2Util.userDataManager is not { } player || VL2Util.tableDataManager is not { } tables) return;
        var open = player.QuickPlayManager.GetQuickPlaySongDataList().First(static song => song.IsUnlocked).UserSong.SongId;
        var stage = tables.QuickPlayManager.GetAllStageList().First(stage => stage.SongId == open);
        new WebRequest2().getCharacterDeckInfo("tour", 1).getJudgment("QUICK", (int)stage.Difficulty).LoadingRequest(_ => Play(player, tables, stage.StageId));
    }

    static void Play(VL2UserManager player, VL2DataManager tables, int stageId)
    {
        var deck = player.DeckManager.GetDeck();
        var key = new StageKey { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal, StageId = stageId };
        var start = new PlayProcessor(key, deck, deck.LeaderIndex, player.User, player.CharacterManager, tables.ShopManager, player.AdventureManager, player.QuickPlayManager.GetStageData(stageId)!);
        start.SetSpeed(GameStateManager.Instance.GetState<PersistentInGameSettings>().NoteSpeed);
        start.PlayGame(restart: false, auto: false, () => player.QuestManager.CheckQuest(GoalType.GT_PLAY_QUICK_NOAUTO, 1), null, null);
    }
}
