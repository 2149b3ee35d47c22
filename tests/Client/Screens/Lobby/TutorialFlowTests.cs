using Orrik.Host;

namespace Velmora.Tests;

public sealed class TutorialFlowTests
{
    [Fact]
    public void Steps_that_are_due_run_in_their_order()
    {
        using var game = new PopupGame();
        var (flows, targets, sign) = (new TutorialFlowManager(), new DisableTarget(), new SceneObject());
        targets.Register("sign", sign);
        var waiting = new FlowCondition();
        flows.RegisterScript(
            "start",
            [
                new(waiting, new PopupAction()),
                new(new() { cleared = true }, new EnableAction("sign")),
                new(new() { cleared = true }, new EnableAction("nobody", true)),
                new(new() { cleared = true }, new NoAction()),
            ]
        );
        Assert.Equal(
            (false, true, false),
            (flows.ProcessScript(targets, "start"), flows.CheckConditionForFlow("start"), sign.Active)
        );
        waiting.cleared = true;
        Assert.True(flows.ProcessScript(targets, "start"));

        flows.PushScriptStack();
        Assert.False(flows.ProcessScript(targets, "start") || flows.CheckConditionForFlow("start"));
        flows.PopScriptStack();
        flows.PopScriptStack();
        Assert.True(flows.CheckConditionForFlow("start"));
    }
}
