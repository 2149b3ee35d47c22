using Orrik.Host;

namespace Velmora.Tests;

public sealed class TutorialFlowTests
{
    [Fact]
    public void Steps_run_in_order_once_their_conditions_are_met()
    {
        using var game = new PopupGame();
        var flows = new TutorialFlowManager();
        var targets = new DisableTarget();
        var sign = new SceneObject();
        targets.Register("sign", sign);
        var openCondition = new FlowCondition();
        flows.RegisterScript(
            "start",
            [
                new(openCondition, new PopupAction()),
                new(new() { cleared = true }, new EnableAction("sign")),
                new(new() { cleared = true }, new EnableAction("nobody", true)),
                new(new() { cleared = true }, new NoAction()),
            ]
        );
        Assert.Equal(
            (false, true, false),
            (flows.ProcessScript(targets, "start"), flows.CheckConditionForFlow("start"), sign.Active)
        );
        openCondition.cleared = true;
        Assert.True(flows.ProcessScript(targets, "start"));

        flows.PushScriptStack();
        Assert.False(flows.ProcessScript(targets, "start") || flows.CheckConditionForFlow("start"));
        flows.PopScriptStack();
        flows.PopScriptStack(); // Has no effect, because no other flows were put aside.
        Assert.True(flows.CheckConditionForFlow("start"));
    }
}
