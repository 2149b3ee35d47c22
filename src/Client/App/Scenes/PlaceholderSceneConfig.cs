using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What a placeholder shows.</summary>
public sealed partial class PlaceholderSceneConfig : SceneVL2Config
{
    public override void OnStart()
    {
        var scene = m_Scene!;
        nameLabel.Text = $"{PlaceholderScene.NameOf(scene.SceneId)}  {scene.SceneId}";
        dataLabel.Text = (SceneVL2?.InitData as PlaceholderInitData)?.OpenedWith ?? "";
        sceneGrid.Object.DestroyAllChildren();
        foreach (var other in SceneManager.Scenes) sceneGrid.With(SmallButton(PlaceholderScene.NameOf(other.SceneId), () => Open(other.SceneId)));
        bool isLobby = scene.SceneId == GameDefine.ENUM_SCENE_MAIN;
        settingButton.SetActive(isLobby);
        if (isLobby) VL2AudioPlayer.PlayBGM(eSoundList.BGM_MainMenu, VL2MusicChannelType.OutgameBgm1);
    }

    protected override void Created()
    {
        base.Created();
        oneButton.Clicked.Add(() => ScenePopupTrack.Show(Message("One message")));
        threeButton.Clicked.Add(ShowThree);
        nestedButton.Clicked.Add(() => ScenePopupTrack.Show(MessageWithAnother("A message that opens another")));
        failButton.Clicked.Add(() => m_Scene!.OpenScene(m_Scene.SceneId, [new PlaceholderSceneParam { Fails = true }]));
        restartButton.Clicked.Add(() => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: false));
        settingButton.Clicked.Add(() => ScenePopupTrack.Show(SettingPopup.Create()));
        backButton.Clicked.Add(() => m_Scene!.OnEvent(Scene.EVENT_BACK));
    }

    void Open(int sceneId)
    {
        if (sceneId == GameDefine.ENUM_SCENE_STAR_DECK_SETTING && VL2Util.tableDataManager is { } tables) OpenDeck(tables);
        else m_Scene!.OpenScene(sceneId);
    }

    /// <summary>As the list of songs does it.</summary>
    void OpenDeck(VL2DataManager tables)
    {
        var stage = tables.QuickPlayManager.GetAllStageList().First(static stage => stage.Difficulty == StageDifficulty.SD_NORMAL);
        var key = new StageKey { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal, StageId = stage.StageId };
        new WebRequest2().getCharacterDeckInfo("tour", 1).LoadingRequest(_ =>
            m_Scene!.OpenScene(GameDefine.ENUM_SCENE_STAR_DECK_SETTING, [new StarDeckSettingSceneParam { StageKey = key }]));
    }

    void ShowThree()
    {
        ScenePopupTrack.Show(Message("The first of three"));
        ScenePopupTrack.Show(MessageWithAnother("The second, which opens one more"));
        ScenePopupTrack.Show(Message("The third, which waited"));
    }

    static NewCommonPopup Message(string text) => NewCommonPopup.CreateOneEx("Message", text, "", enableCloseButton: false);

    static NewCommonPopup MessageWithAnother(string text)
    {
        var outer = Message(text);
        outer.SetOpenListener(() => outer.NestedTrack.Show(Message("The inner one")));
        return outer;
    }
}
