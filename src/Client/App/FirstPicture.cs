using Orrik.Host;

namespace Velmora;

/// <summary>The first thing that a player sees: the game's name, and whether the server answers.</summary>
public sealed partial class FirstPicture : Component
{
    LeaveQuestion? question;

    /// <summary>Opens it and asks the server at this address whether it is alive.</summary>
    public static void Open(Uri server)
    {
        var picture = Template.Create<FirstPicture>(GameHost.Current!.Ui);
        picture.Run(picture.Ask(server));
    }

    protected override void Created() => leaveButton.Clicked.Add(AskToLeave);

    protected override void Frame()
    {
        if (Keys.Back && question is not { Alive: true }) AskToLeave();
    }

    IEnumerator<object?> Ask(Uri server)
    {
        var reply = Machine.Http.Send(new(new Uri(server, "alive").AbsoluteUri));
        yield return reply;
        if (reply.Status == 200) ShowAnswer("The server answers", "check", Theme.Good);
        else ShowAnswer("The server doesn't answer", "close", Theme.Bad);
    }

    void AskToLeave() => question = Template.Create<LeaveQuestion>(Object);
}
