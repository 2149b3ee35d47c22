/*
 * Runs the first screen: OnStart begins Ask, which calls the server once and shows the result in
 * the pill. The buttons don't wait for that reply, so Start works whatever it says. The back key
 * and the Leave button both end in AskToLeave.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The first thing that a player sees: the game's name, and whether the server answers.</summary>
public sealed partial class FirstPicture : SceneVL2Config
{
    public override void OnStart() => Run(Ask());

    public override void OnUpdate()
    {
        // OnBack comes last, so it isn't called under an input lock; the question appears only if
        // it returns false.
        if (Keys.Back && !InputLock.LockInputState && !ScenePopupTrack.OnBack()) AskToLeave();
    }

    protected override void Created()
    {
        base.Created();
        BackBtnEnabled = false; // it would lead into the lobby
        startButton.Clicked.Add(() => m_Scene!.OpenScene(GameDefine.ENUM_SCENE_MAIN));
        leaveButton.Clicked.Add(AskToLeave);
    }

    IEnumerator<object?> Ask()
    {
        // The leading slash drops a path in ServerURL: from /game the request goes to /alive, not
        // /game/alive.
        var reply = Machine.Http.Send(new(new Uri(new(VL2Settings.ServerURL), "/alive").AbsoluteUri));
        yield return reply;
        if (reply.Status == 200) ShowAnswer("The server answers", "check", Theme.Good);
        else ShowAnswer("The server doesn't answer", "close", Theme.Bad);
    }

    void AskToLeave() => ScenePopupTrack.Show(NewCommonPopup.CreateTwoEx("LEAVE_GAME", static answer =>
    {
        if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK) GameHost.Current!.Quit();
    }));
}
