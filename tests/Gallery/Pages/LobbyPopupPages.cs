namespace Velmora.Gallery;

/// <summary>The popup for a higher level of the player.</summary>
sealed class LevelUpPage() : PopupPage(nameof(LevelUpPopup), new LevelUpPopupParam { Level = 12 })
{
    protected internal override double SecondsBeforeScreenshot => 4;
}

/// <summary>The popup that announces an unlocked feature.</summary>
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

/// <summary>The popup with the numbers of bought and free gems.</summary>
sealed class GemsPage() : PopupPage(nameof(GameAssetCashPopup));

/// <summary>The popup that asks some players how well they play.</summary>
sealed class SurveyPage() : PopupPage(nameof(RhythmGamePlayExpPopup));
