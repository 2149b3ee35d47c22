using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Announces that another episode of the story is open, and closes by itself after a few seconds.</summary>
[LoadingBlockDefinition(typeof(MainQuestEpisodeUnlockPopupLoadingBlock))]
public sealed class MainQuestEpisodeUnlockPopup : DataPopup
{
    const string AutoCloseStart = nameof(AutoCloseStart);
    const double SecondsToClose = 3;
    const float PlanetSize = 560;

    readonly Image planet = Sprite("", PlanetSize, PlanetSize);
    readonly Label messageLabel = Text("", Theme.FontSizes.Title, SKColors.White);
    readonly VL2ButtonDirection nextEpisodeButton = Button(
        "MAINQUEST_TO_EPISODE".UiLocalize(),
        ButtonStyles.Primary,
        Theme.Popups.ButtonWidth
    );
    bool canClose;

    MainQuestEpisodeUnlockPopupInitData Init => (MainQuestEpisodeUnlockPopupInitData)InitData!;

    public override void OnAnimationEventImpl(string text)
    {
        base.OnAnimationEventImpl(text);
        if (text == AutoCloseStart)
            Run(CR_DelayedClose());
    }

    protected override void Build()
    {
        var sky = new Sparkles { Color = Theme.Gold };
        sky.Object.Add<Trigger>().Clicked.Add(CloseWithSkipSound);
        SetContent(
            new Widget().With(
                sky,
                Column(Theme.Gap, planet, messageLabel, nextEpisodeButton.OnClick(OnClickOpenMainQuestScene))
            )
        );
        SuspendToasts();
        Object.Get<AnimationPlayer>()!.Find(OpenClip)!.AtEnd(AutoCloseStart);
    }

    /// <summary>Shows the new episode. The button that leads to it is hidden while a story is running.</summary>
    protected override void OnOpen()
    {
        canClose = true;
        var quest = Init.UnlockedData.MainQuestBase;
        planet.SpriteName = MainQuestBase.GetPlanetSpriteName(
            Init.Tables.MainQuestManager.GetMainQuestBaseListByEpisodeID(quest.EpisodeID) ?? []
        );
        messageLabel.Text = "MAINQUEST_UNLOCK_DESC".UiLocalize(quest.EpisodeID);
        nextEpisodeButton.Object.Active = ScenarioPlayer.Inst?.MainQuestData == null;
        VL2AudioPlayer.Play(eSoundList.SFX_Story_Unlock);
    }

    protected override void OnClose() => VL2AudioPlayer.Stop(eSoundList.SFX_Story_Unlock);

    IEnumerator<object?> CR_DelayedClose()
    {
        yield return Wait.Seconds(SecondsToClose);
        CloseWithSkipSound();
    }

    void CloseWithSkipSound()
    {
        if (!canClose)
            return;
        canClose = false;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        Close();
    }

    /// <summary>
    /// Opens the map of the story. The popup remains open until the scene changes, so that the player can't start
    /// anything else meanwhile.
    /// </summary>
    void OnClickOpenMainQuestScene()
    {
        canClose = false;
        ScenarioPlayer.DestroyInstance();
        WebRequest2.UI.OpenScene(
            GameDefine.ENUM_SCENE_MAIN_QUEST,
            removedSceneCount: int.MaxValue,
            new MainQuestSceneParam
            {
                InitialQuestCursor = Init.UnlockedData.MainQuestBase.MainQuestID,
                UnlockScenario = true,
            }
        );
    }
}

public sealed class MainQuestEpisodeUnlockPopupInitData : PopupInitData
{
    public required MainQuestData UnlockedData { get; init; }
}

public sealed class MainQuestEpisodeUnlockPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new MainQuestEpisodeUnlockPopupInitData
        {
            UnlockedData = ((MainQuestEpisodeUnlockPopupParam)param!).UnlockedData,
        };
}

/// <summary>Names the episode that <see cref="MainQuestEpisodeUnlockPopup"/> announces.</summary>
public sealed class MainQuestEpisodeUnlockPopupParam : PopupParam
{
    /// <summary>The first quest of the new episode.</summary>
    public required MainQuestData UnlockedData { get; init; }
}
