using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>A whole screen of the game with the sample account. All other screens can be reached from it.</summary>
/// <example><code>sealed class ShopPage() : ScenePage(GameDefine.ENUM_SCENE_SHOP);</code></example>
public abstract class ScenePage(int scene, params object?[] param) : Page
{
    const double UsualRate = 60;

    readonly SampleWorld world = new();

    protected internal override double Seconds => 2;

    protected override void Started() =>
        SceneManager.Open([.. Startup.CreateScenes(), new StillScene(), new LinksScene()], scene, param);

    protected override void Destroyed()
    {
        world.Dispose();
        GameHost.Current?.FrameRate = UsualRate; // screens lower it
    }
}

/// <summary>
/// A popup over a screen, made as the game makes it: by its class and its param, or by its own method.
/// </summary>
/// <example><code>sealed class MusicPreviewPage() : PopupPage(nameof(MusicPreviewPopup), new MusicPreviewPopupParam { SongId = 1 });</code></example>
public abstract class PopupPage : ScenePage
{
    string pressed = "";

    protected PopupPage(string popupClass, PopupParam? param = null)
        : this(() => WebRequest2.Front.OpenPopup(popupClass, param)) { }

    /// <param name="param">Made once the account is there.</param>
    protected PopupPage(string popupClass, Func<PopupParam?> param)
        : this(() => WebRequest2.Front.OpenPopup(popupClass, param())) { }

    /// <param name="pressed">The words on a button that is pressed once it is there.</param>
    protected PopupPage(Func<Popup> create, string pressed = "")
        : this(() => create().Open()) => this.pressed = pressed;

    protected PopupPage(Action open)
        : base(StillScene.Id, new StillParam(open)) { }

    protected override void Frame()
    {
        if (
            pressed == ""
            || WidgetScreen
                .Inst.CameraTrans.AllBelow<VL2ButtonDirection>()
                .FirstOrDefault(button => button.Text == pressed)
                is not { } wanted
        )
            return;
        pressed = "";
        wanted.OnClickTrigger();
    }

    /// <summary>One of the stars of the account, for popups that tell about her.</summary>
    protected static CharacterData Star(int id) =>
        VL2Util
            .userDataManager!.CharacterManager.GetCharacterList()
            .First(star => star.UserCharacter.CharacterId == id);
}

/// <summary>What a popup stands over, and blurs.</summary>
[Scene(Id)]
sealed class StillScene : SceneVL2<StillConfig>
{
    public const int Id = 1000;
}

sealed class StillParam(Action opened) : SceneParam
{
    public Action Opened => opened;
}

sealed class StillConfig : SceneVL2Config
{
    public override void OnFadeOutComplete() =>
        (SceneManager.SceneParam is [StillParam param] ? param.Opened : null)?.Invoke();

    protected override void Build() =>
        Object.With(
            new NightSky(),
            new Mountains(),
            Card(500, 330).From(88, 216),
            Card(500, 236).On(new(0, 0, Theme.Go, Theme.Cards.Radius)).From(88, 570),
            Grid(2, Theme.Gap, [.. Enumerable.Range(0, 6).Select(static _ => Card(238, 144))]).From(1412, 388),
            new Icon("star", 460, Theme.Gold).At(0, 60)
        );
}
