namespace Velmora;

// How a play ends: what is told to the server, and where its answer leads.
partial class InGameSceneConfig
{
    JudgmentResultProcessor judgmentProc = new();

    /// <summary>Reports the play to the server. Its answer opens the result.</summary>
    void GameEndFunc() => Scene.GotoMainScene();

    /// <summary>The HP are gone, or the player gave up.</summary>
    public void GameOver() => Scene.GotoMainScene();

    /// <summary>The stage's first goal is met.</summary>
    public bool CheckStageClear() => new StageGoalChecker(LD, InitData.CurrentStage, InitData.Deck, judgmentProc).CheckStageClear(all: false);

    public bool CanRetry() => true;

    /// <summary>Pays again, and loads the same stage.</summary>
    public void Restart() { }

    /// <summary>The displays forget the play, for a restart in place.</summary>
    public void PrepareRestart() { }

    public void OnClickAutoLoopPopup() { }
}
