using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>A short animated scene. It is followed by one on the older stage, which no screen uses.</summary>
sealed class TheaterPage() : ScenePage(BackdropScene.Id, new BackdropSceneParam(Open))
{
    static void Open() =>
        WebRequest2.UI.OpenPopup(
            nameof(TheaterPlayer),
            new TheaterPlayerParam { TheaterId = 1, GroupName = "The Gondola Four" },
            ShowOlderStage
        );

    static void ShowOlderStage()
    {
        if (SceneManager.GetCurrentScene() is not BackdropScene)
            return; // The scene was interrupted because the page closes.
        var stage = Template.Create<ZQ2_TheaterPlayer>(GameHost.Current!.UiRoot, active: false);
        stage.Characters = [(1, "Mira"), (2, "Noa"), (0, ""), (5, "Suni")];
        stage.theaterScript =
        [
            new(0, "Was this stage always here?", [4, 5, 6, 7], [0, 0, 0, 0]),
            new(1, "It remembers every line by itself.", [0, 2, 6, 7], [180, 0, 0, 0], new(Shake: true)),
            new(99, "And then it went dark again.", [0, 1, 2, 3], [0, 0, 0, 0], new(BlackOut: true)),
        ];
        stage.Object.Active = true;
    }
}
