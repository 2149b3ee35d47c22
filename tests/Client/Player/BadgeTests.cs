namespace Velmora.Tests;

public sealed class BadgeTests : IDisposable
{
    readonly List<string> heard = [];

    public BadgeTests() => BadgeTree.Build();

    static TickerManager Tree => TickerManager.Instance;

    public void Dispose() => TickerManager.Restart();

    sealed record Page(string TickerKey) : ITickerTerminal, ITickerBinder
    {
        public bool? Lit { get; private set; }

        public void SetTicker(bool lit) => Lit = lit;
    }

    TickerNode Watch(string key)
    {
        var node = Tree.FindNode(key);
        node.RegisterNodeObserver((lit, count) => heard.Add($"{key} {lit} {count}"));
        heard.Clear();
        return node;
    }

    [Fact]
    public void A_node_under_two_parents_lights_both_but_only_those_below_hear_of_it()
    {
        Watch("MAIN_LEFT_MENU_NEW");
        var social = Watch("SOCIAL_NEW");
        foreach (var key in (string[])["FRIEND_REQUEST_NEW", "FRIEND_RECEIVE_GIFT_NEW"])
        {
            Tree.FindNode(key).SetTerminalEvaluator(static (string _) => true);
            Tree.FindNode(key).Evaluate("");
        }

        social.UpdateNodeTicker();
        Assert.Equal(["SOCIAL_NEW True 2"], heard);
        heard.Clear();
        Tree.FindNode("MAIN_LEFT_MENU_NEW").UpdateNodeTicker();
        Assert.Equal(["MAIN_LEFT_MENU_NEW True 2", "SOCIAL_NEW True 2"], heard);
    }

    [Fact]
    public void A_change_far_below_can_be_told_from_the_top()
    {
        Watch("GRANDPRIX_NEW");
        var match = Tree.FindNode("GO_GHOSTPVP_MATCH_NEW");
        match.SetTerminalEvaluator(static (string _) => true);
        match.Refresh();
        match.SetTerminalEvaluator(static (string _) => false);
        match.Refresh();
        Assert.Equal(["GRANDPRIX_NEW True 1", "GRANDPRIX_NEW False 0"], heard);
    }

    [Fact]
    public void A_list_may_be_judged_by_its_things_but_a_map_only_by_their_keys()
    {
        Page[] pages = [new("a"), new("b"), new("c")];
        var map = pages.ToDictionary(static page => page.TickerKey);
        var node = Tree.FindNode("MAIL_GIFT_PAGE");
        (int List, int Map) Counts()
        {
            node.Evaluate(pages);
            var list = node.CalculateIncrmTickerCount();
            node.Evaluate(map);
            return (list, node.CalculateIncrmTickerCount());
        }

        Assert.Equal((0, 0), Counts());
        node.SetTerminalEvaluator(static (ITickerTerminal page) => page.TickerKey != "b");
        Assert.Equal((2, 0), Counts());
        node.SetTerminalEvaluator(static (string key) => key == "b");
        Assert.Equal((1, 1), Counts());

        node.Evaluate((ITickerTerminal[]?)null);
        Assert.Equal(1, node.CalculateIncrmTickerCount());
        node.UpdateTerminalTicker(pages);
        Assert.Equal([false, true, false], pages.Select(static page => page.Lit));
    }

    [Fact]
    public void A_new_observer_hears_at_once_and_may_leave_while_it_is_told()
    {
        var node = Tree.FindNode("LUCKYBOX");
        node.SetTerminalCount(3);
        var calls = 0;
        void Once(bool lit, int count)
        {
            calls += lit ? count : 0;
            node.RemoveNodeObserver(Once);
        }
        node.RegisterNodeObserver(Once);
        node.RegisterNodeObserver((_, _) => heard.Add("other"));
        node.UpdateNodeTicker();
        Assert.Equal((3, 2), (calls, heard.Count));
    }

    [Fact]
    public void A_key_that_is_not_in_the_tree_has_a_badge_that_stays_dark()
    {
        var missing = Watch("NO_SUCH_KEY");
        missing.SetTerminalCount(5);
        missing.SetTerminalEvaluator(static (string _) => true);
        missing.EvaluateOnce();
        missing.UpdateNodeTicker();
        Assert.Equal(["NO_SUCH_KEY False 0"], heard);
        Assert.Same(missing, Tree.FindNode("MAIN"));
        Assert.Throws<NotSupportedException>(static () => Tree.FindNode("CHARACTER_BOOK").SetTerminalCount(1));
        Assert.Throws<ArgumentException>(static () => Tree.AddChildNode("LUCKYBOX"));
    }
}
