namespace Velmora.Gallery;

/// <summary>A new level.</summary>
sealed class LevelUpPage() : PopupPage(nameof(LevelUpPopup), new LevelUpPopupParam { Level = 12 })
{
    protected internal override double SecondsBeforeScreenshot => 4;
}

/// <summary>A part of the game that has just opened.</summary>
sealed class UnlockPage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
            UnlockPopup.Open(
                "Grand Prix is open!",
                "Rank play and duels wait for you.\\nShall we have a look?",
                "crown",
                static () => { },
                static () => { },
                "Let's go",
                "Later"
            )
        )
    );

/// <summary>How many gems were bought.</summary>
sealed class GemsPage() : PopupPage(nameof(GameAssetCashPopup));

/// <summary>What some players are asked.</summary>
sealed class SurveyPage() : PopupPage(nameof(RhythmGamePlayExpPopup));
