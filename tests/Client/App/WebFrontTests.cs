using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>How the link to the server looks on the game's own screens.</summary>
public sealed class WebFrontTests : IDisposable
{
    readonly PopupWorld world = new();
    readonly ScriptedHttp http = new();

    public WebFrontTests()
    {
        Template.Create<RoutineTaskManager>();
        WebTaskManager.ClearTasks();
        (Machine.Http, WebRequest2.Front) = (http, new WebFront());
    }

    public void Dispose()
    {
        WebTaskManager.ClearTasks();
        (Machine.Http, WebRequest2.Front) = (new ScriptedHttp(), new HeadlessFront());
        world.Dispose();
    }

    [Fact]
    public void ThePlayerWaitsAndTriesAgain()
    {
        var first = new HttpReply();
        http.Reply = _ => http.Sent.Count == 1 ? first : new HttpReply().Answer(200, """{"id":2,"result":{}}"""u8.ToArray());
        var replies = 0;

        new WebRequest2().getInspectionStatus().LoadingRequest(_ => replies++);
        world.Pass();
        Assert.True(InputLock.LockInputState && LoadingIndicator.IsOpen);

        first.Fail("The cable is out.");
        world.Pass();
        Assert.False(InputLock.LockInputState || LoadingIndicator.IsOpen);
        Assert.True(NewCommonPopup.IsActivePopups);

        world.Scenes.Host.Ui.AllBelow<VL2ButtonDirection>().Single(static button => button.Text == "OK").OnClickTrigger();
        world.Pass();
        Assert.Equal((1, 2, false), (replies, http.Sent.Count, InputLock.LockInputState || LoadingIndicator.IsOpen || NewCommonPopup.IsActivePopups));
        Assert.Empty(world.Errors);
    }
}
