using Orrik.Host;

namespace Velmora;

/// <summary>Leaves any scene after some time: each action either presses the back button or does nothing.</summary>
public sealed class BotDefaultScene : BotScene
{
    public override void OnEnter(SceneHostConfig? sceneConfig)
    {
        Actions.Add(new(0.1f, () => sceneConfig?.OnPressedBackButton()));
        Actions.Add(new(0.1f, static () => { }));
    }
}

/// <summary>Does nothing on the title screen. The player can still use it.</summary>
public sealed class BotTitleScene : BotScene
{
    public BotTitleScene() => SetLockInput(false);

    public NewTitleSceneConfig? Title { get; private set; }

    public override void OnEnter(SceneHostConfig? sceneConfig)
    {
        Title = sceneConfig as NewTitleSceneConfig;
        Actions.Add(new(1, GotoMainScene));
    }

    public void GotoMainScene() { }
}

/// <summary>Does nothing while a song is being played.</summary>
public sealed class BotIngameScene : BotScene
{
    public InGameSceneConfig? Play { get; private set; }

    public override void OnEnter(SceneHostConfig? sceneConfig)
    {
        Play = (InGameSceneConfig)sceneConfig!;
        Play.m_Config.SetAutoPlayModeDebug(false);
        ToggleAutoplay();
    }

    /// <summary>Does nothing, like the button that the bot would press.</summary>
    public void ToggleAutoplay() { }

    public void OnPopupOpen() { }
}

/// <summary>
/// Chooses a destination in the lobby at random, and stops there, because opening the destinations is not implemented.
/// </summary>
public sealed class BotMainScene : BotScene
{
    const double TrainingSeconds = 2;
    const double PopupSeconds = 2;
    const double ClosedSeconds = 0.5;

    public override void OnEnter(SceneHostConfig? sceneConfig)
    {
        Actions.AddRange([
            new(0.1f, GotoStageSelectScene),
            new(0.1f, GotoCharacterScene),
            new(0.1f, GotoFriendScene),
            new(0.1f, GotoStoreScene),
            new(0.05f, GotoTrainingScene),
            new(0.05f, GotoTrainingAwakeScene),
            new(0.1f, GotoPickUpScene),
            new(0.1f, GotoRouletteScene),
            new(0.1f, GotoStaffTradeScene),
            new(0.1f, GotoAchievementScene),
            new(0.1f, GotoPvpScene),
            new(0.1f, DoMailBox),
            new(0.1f, DoMonthProductPopup),
            new(0.1f, DoMyCompany),
        ]);
    }

    public void GotoStageSelectScene() => BlockUpdate = true;

    public void GotoCharacterScene() => BlockUpdate = true;

    public void GotoFriendScene() => BlockUpdate = true;

    public void GotoStoreScene() => BlockUpdate = true;

    public void GotoPickUpScene() => BlockUpdate = true;

    public void GotoRouletteScene() => BlockUpdate = true;

    public void GotoStaffTradeScene() => BlockUpdate = true;

    public void GotoAchievementScene() => BlockUpdate = true;

    public void DoMailBox() => BlockUpdate = true;

    public void DoMonthProductPopup() => BlockUpdate = true;

    public void DoMyCompany() => BlockUpdate = true;

    public void GotoPvpScene() { }

    public void GotoTrainingScene() => Train();

    public void GotoTrainingAwakeScene() => Train();

    /// <summary>Opens a popup and closes it after a while. Meanwhile, the bot performs no other action.</summary>
    public IEnumerator<object?> CoGenericPopup(Action open, Action close)
    {
        BlockUpdate = true;
        open();
        yield return Wait.Seconds(PopupSeconds);
        close();
        yield return Wait.Seconds(ClosedSeconds);
        BlockUpdate = false;
    }

    void Train()
    {
        Run(WaitForTraining());
        BlockUpdate = true;
    }

    static IEnumerator<object?> WaitForTraining()
    {
        yield return Wait.Seconds(TrainingSeconds);
    }
}
