using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Base class of pages that show a screen of the game with the sample account. In the window, it leads to all other
/// screens, too.
/// </summary>
/// <example><code>sealed class ShopPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP);</code></example>
public abstract class ScenePage(int scene, params object?[] param) : Page
{
    const double DefaultFrameRate = 60;

    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Started() =>
        SceneManager.Open([.. Startup.CreateScenes(), new BackdropScene(), new ConnectionsScene()], scene, param);

    protected override void Destroyed()
    {
        game.Dispose();
        GameHost.Current?.FrameRate = DefaultFrameRate; // Screens may have lowered it.
    }
}

/// <summary>
/// Base class of pages that show a popup in front of a simple scene. The popup is created as in the game: from the name
/// of its class and its param, or by its own method.
/// </summary>
/// <example><code>sealed class MusicPreviewPage() : PopupPage(nameof(MusicPreviewPopup), new MusicPreviewPopupParam { SongId = 1 });</code></example>
public abstract class PopupPage : ScenePage
{
    string buttonText = "";

    protected PopupPage(string popupClass, PopupParam? param = null)
        : this(() => WebRequest2.UI.OpenPopup(popupClass, param)) { }

    /// <param name="param">Creates the param of the popup. Called after the login to the sample account.</param>
    protected PopupPage(string popupClass, Func<PopupParam?> param)
        : this(() => WebRequest2.UI.OpenPopup(popupClass, param())) { }

    /// <param name="buttonText">Text of a button of the popup. It is clicked as soon as it exists.</param>
    protected PopupPage(Func<Popup> create, string buttonText = "")
        : this(() => create().Open()) => this.buttonText = buttonText;

    /// <param name="open">Opens the popup. Called when the scene behind it is visible.</param>
    protected PopupPage(Action open)
        : base(BackdropScene.Id, new BackdropSceneParam(open)) { }

    protected override void Frame()
    {
        if (buttonText == "")
            return;
        var button = WidgetScreen
            .Inst.CameraTrans.FindAllInChildren<VL2ButtonDirection>()
            .FirstOrDefault(candidate => candidate.Text == buttonText);
        if (button == null)
            return;
        buttonText = "";
        button.OnClickTrigger();
    }

    /// <summary>Returns the star of the sample account with a character ID.</summary>
    protected static CharacterData GetStar(int id) =>
        VL2Util
            .userDataManager!.CharacterManager.GetCharacterList()
            .First(star => star.UserCharacter.CharacterId == id);
}

/// <summary>A simple scene that serves as the background of popups.</summary>
[Scene(Id)]
sealed class BackdropScene : SceneVL2<BackdropSceneConfig>
{
    public const int Id = 1000;
}

sealed class BackdropSceneParam(Action opened) : SceneParam
{
    public Action Opened => opened;
}

sealed class BackdropSceneConfig : SceneVL2Config
{
    public override void OnFadeOutComplete()
    {
        if (SceneManager.SceneParam is [BackdropSceneParam param])
            param.Opened();
    }

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            Card(500, 330).AtTopLeft(88, 216),
            Card(500, 236).WithBackground(new(0, 0, Theme.PrimaryGradient, Theme.Cards.Radius)).AtTopLeft(88, 570),
            Grid(2, Theme.Gap, [.. Enumerable.Range(0, 6).Select(static _ => Card(238, 144))]).AtTopLeft(1412, 388),
            new Icon("star", 460, Theme.Gold).At(0, 60)
        );
}
