namespace Velmora;

// The course of a play, and the ways out of it.
partial class InGameScene
{
    /// <summary>The gear has unfolded.</summary>
    public void WhenIntroAnimationEnd() { }

    /// <summary>Rests the song behind the pause card.</summary>
    public void OnPause() { }

    /// <summary>The countdown of a card has ended: the song goes on.</summary>
    public void OnContinue() { }

    /// <summary>The player has paid for full HP.</summary>
    public void Resurrect() { }

    public void OpenGameOverPopup() { }

    /// <summary>Every way out leads through here.</summary>
    public void GoNextScene(int nextsceneId, params object?[] param) { }

    public void GotoMainScene() { }
    public void GotoSelectStageScene() { }
    public void CloseIngamePopup() { }

    /// <summary>Told by the card when it closes.</summary>
    public void OnPopupClose() { }

    /// <summary>Begins the same song again where it stands.</summary>
    public void PrepareRestart() { }
    public void OnRestartReady() { }
}
